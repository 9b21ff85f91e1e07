// A component gives its object something to do or to show. Only what is overridden is ever called twice:
// the callbacks of this class take the component off their list.
#pragma once
#include "engine/core/host.h"

namespace engine {

struct TypeInfo;
class Object;

class Component : public Host {
  public:
    static const TypeInfo& Type();
    virtual const TypeInfo& GetType() const = 0;

    Object& GetObject() const { return *object; }

    void SetActive(bool active) const; // the object, not the component

    bool IsEnabled() const { return enabled; }

    void SetEnabled(bool enabled); // stops its steps and its drawing; its routines go on

    bool IsAwake() const { return awake; }

    void Remove(); // the component alone; its object stays

    template <class T> Ref<T> Find(const char* path) const { return static_cast<T*>(Find(path, T::Type())); } // "A/B/C", from here

  protected:
    virtual void OnWake() {} // once, inside the call that adds or first shows it; its fields are filled by then

    virtual void OnEnable() {}

    virtual void OnStart() {} // once, before its first frame: after its creator's own calls

    virtual void OnFrame();
    virtual void OnFixed(); // each 0.02 s
    virtual void OnLate();

    virtual void OnDisable() {}

    virtual void OnDestroy() {} // only if it has woken

    virtual void OnPause(bool) {}

    virtual void OnFocus(bool) {}

    virtual void OnQuit() {}

    virtual void OnRecycle() {} // its list takes the row back: what the last filling started ends here

    virtual class Widget* AsWidget() { return nullptr; } // those take part in layout and drawing

  private:
    friend class Object;
    friend class Stage;
    friend struct World;
    friend class Layout;
    friend class Screen;
    friend class RowPool;
    Component* Find(const char* path, const TypeInfo& type) const;
    void Call(void (Component::*callback)()); // what it throws is logged
    void Wake();
    void Disable();

    Object* object = nullptr;
    bool enabled = true, awake = false, running = false, started = false;
    bool wantsFrame = true, wantsFixed = true, wantsLate = true; // until its callback turns out to be this class's own
    bool isStepped = false;
};

} // namespace engine

// The first line of a component class, and of a record. The other half, DESCRIBE, stands in the .cpp file.
#define COMPONENT(T)                                                    \
  public:                                                               \
    using Self = T;                                                     \
    static const engine::TypeInfo& Type();                              \
    const engine::TypeInfo& GetType() const override { return Type(); } \
                                                                        \
  private:
#define RECORD(T)   \
    using Self = T; \
    static const engine::TypeInfo& Type();
