// A component gives its object something to do or to show. A frame callback costs nothing unless it is overridden:
// this class's own version takes the component off the list of those to call.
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

    // Returns a handle to the component's object, for whoever may outlive it.
    Ref<Object> ObjectRef() const;

    // Shows or hides the component's object.
    void SetActive(bool active) const;

    bool IsEnabled() const { return enabled; }

    // A disabled component is neither updated nor drawn. Its routines go on.
    void SetEnabled(bool enabled);

    bool IsAwake() const { return awake; }

    // Removes the component from its object, which stays.
    void Detach();

    // Returns the component of this class at a path such as "A/B/C" below this object, or null.
    template <class T> Ref<T> Find(const char* path) const { return static_cast<T*>(Find(path, T::Type())); }

  protected:
    // Called once, inside the call that adds or first shows the component. Its fields are filled by then.
    virtual void OnWake() {}

    virtual void OnEnable() {}

    // Called once before the component's first frame, so after the calls of whoever created it.
    virtual void OnStart() {}

    virtual void OnFrame();
    // Called every Time::Fixed seconds of the stage's clock.
    virtual void OnFixed();
    // Called after every component's OnFrame and the tweens.
    virtual void OnLate();

    virtual void OnDisable() {}

    // Called only if the component has woken.
    virtual void OnDestroy() {}

    virtual void OnPause(bool) {}

    virtual void OnFocus(bool) {}

    virtual void OnQuit() {}

    // Called when a list takes its row back, to end what the last filling started.
    virtual void OnRecycle() {}

    // Returns the component as a widget if it takes part in layout and drawing, else null.
    virtual class Widget* AsWidget() { return nullptr; }

  private:
    friend class Object;
    friend class Stage;
    friend struct World;
    friend class Layout;
    friend class Screen;
    friend class RowPool;
    friend class Tweens;
    friend class ObjectCopier;
    Component* Find(const char* path, const TypeInfo& type) const;
    // Calls one of the callbacks above, and logs what it throws.
    void Call(void (Component::*callback)());
    void Wake();
    void Disable();

    Object* object = nullptr;
    bool enabled = true, awake = false, running = false, started = false;
    // Each is true until the component turns out not to override that callback.
    bool wantsFrame = true, wantsFixed = true, wantsLate = true;
    // Says whether the component is in the world's list of those to step.
    bool isStepped = false;
};

} // namespace engine

// COMPONENT is the first line of a component class, and RECORD that of a record. The .cpp file has the matching DESCRIBE or FIELDS.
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
