// Things and the weak handles to them. A handle may be kept as long as you like: what has been destroyed reads as none.
#pragma once
#include <stdexcept>
#include <string>
#include <typeinfo>

namespace engine {

std::string FullName(const std::type_info& type); // as it is written in the code

class Thing { // what a handle can point to
  public:
    Thing();
    Thing(const Thing&) = delete;
    virtual ~Thing();

  private:
    friend class Handle;
    unsigned slot, generation;
};

struct Missing : std::runtime_error {             // a handle that is none was used: ends that handler, never the game
    explicit Missing(const std::type_info& type); // the log adds the place
};

class Handle {
  public:
    Handle() = default;
    Handle(const Thing* thing) {
        if (thing) slot = thing->slot, generation = thing->generation;
    }
    explicit operator bool() const { return Look(); }
    bool operator==(const Handle& other) const { return Look() == other.Look(); }

  protected:
    Thing* Look() const;                           // none: nullptr
    Thing* Need(const std::type_info& type) const; // none: throws Missing
    unsigned slot = 0, generation = 0;
};

template <class T> class Ref : public Handle {
  public:
    Ref() = default;
    Ref(T* thing) : Handle(thing) {}
    template <class U>
        requires __is_base_of
    (T, U) Ref(const Ref<U>& other) : Handle(other) {}
    T* Get() const { return static_cast<T*>(Look()); }
    T* operator->() const { return static_cast<T*>(Need(typeid(T))); }
    T& operator*() const { return *operator->(); }
};

} // namespace engine
