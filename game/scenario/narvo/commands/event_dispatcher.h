#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/scenario/narvo/core/constants.h"
#include <map>
#include <memory>
#include <typeindex>

namespace game::Narvo {

// Hands each event to the listeners of its type, in the order in which they registered.
class EventDispatcher : public Component {
    COMPONENT(EventDispatcher)
  public:
    template <class E, class C, class F> void AddListener(C* owner, F listener) { ListenersOf<E>()->Bind(owner, listener); }

    template <class E> void RemoveListener(const Host* owner) { ListenersOf<E>()->Unbind(owner); }

    template <class E> void Raise(E event) {
        onLog(std::type_index(typeid(E)));
        (*ListenersOf<E>())(event);
    }

    void UnregisterAll() { delegates.clear(); }

    // Tells a logger the type of each event that is raised, before the listeners get it.
    Event<std::type_index> onLog;

  private:
    // The caller's share keeps the listeners alive while one of them unregisters all.
    template <class E> std::shared_ptr<Event<E>> ListenersOf() {
        std::shared_ptr<Signal>& listeners = delegates[typeid(E)];
        if (!listeners) listeners = std::make_shared<Event<E>>();
        return std::static_pointer_cast<Event<E>>(listeners);
    }

    std::map<std::type_index, std::shared_ptr<Signal>> delegates;
};

} // namespace game::Narvo
