// Weak handles. A Ref may be kept for any time: once its target has been destroyed, it reads as null.
#pragma once
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace engine {

// Returns the type's name as the code writes it.
std::string FullName(const std::type_info& type);

// The base of everything that a Ref can point to.
class RefTarget {
  public:
    RefTarget();
    RefTarget(const RefTarget&) = delete;
    virtual ~RefTarget();

  private:
    friend class Handle;
    // The index in the world's table of targets, and how often that slot had been used before.
    unsigned slot, generation;
};

// Thrown when a null Ref is used. It ends the handler that did so, never the game.
struct NullRefError : std::runtime_error {
    // The message names the type. The log adds the handler's owner.
    explicit NullRefError(const std::type_info& type);
};

// A weak handle to a target of any type. It stays valid while its slot still has the generation that the handle remembers.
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
    // Returns the target, or null.
    RefTarget* Resolve() const;
    // Returns the target. Throws NullRefError if there is none.
    RefTarget* Need(const std::type_info& type) const;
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
