// Weak handles. A Ref may be kept for any time: once its target has been destroyed, it reads as null.
#pragma once
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace engine {

std::string FullName(const std::type_info& type); // as it is written in the code

class RefTarget { // what a handle can point to
  public:
    RefTarget();
    RefTarget(const RefTarget&) = delete;
    virtual ~RefTarget();

  private:
    friend class Handle;
    unsigned slot, generation;
};

struct NullRefError : std::runtime_error { // a handle that is none was used: ends that handler, never the game
    explicit NullRefError(const std::type_info& type); // the log adds the place
};

class Handle {
  public:
    Handle() = default;

    Handle(const RefTarget* target) {
        if (target) {
            slot = target->slot;
            generation = target->generation;
        }
    }

    explicit operator bool() const { return Resolve(); }

    bool operator==(const Handle& other) const { return Resolve() == other.Resolve(); }

  protected:
    RefTarget* Resolve() const; // none: nullptr
    RefTarget* Need(const std::type_info& type) const; // none: throws NullRefError
    unsigned slot = 0, generation = 0;
};

template <class T> class Ref : public Handle {
  public:
    Ref() = default;

    Ref(T* target) : Handle(target) {}

    template <class U>
        requires std::is_base_of_v<T, U>
    Ref(const Ref<U>& other) : Handle(other) {}

    T* Get() const { return static_cast<T*>(Resolve()); }

    T* operator->() const { return static_cast<T*>(Need(typeid(T))); }

    T& operator*() const { return *operator->(); }
};

} // namespace engine
