// A component of which there is one: found in the loaded scenes, or else made on an object of its own. It stays alive
// when scenes change. Like every manager it says what it forgets when the player's session ends.
#pragma once
#include "engine/core/stage.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

template <class T, Forgets what> class SingletonMono : public Component {
  public:
    // A manager that ends with each visit of a scene sets this to true, and the next visit gets a new one.
    static constexpr bool IsMadeAgain = false;

    // Returns null once the game quits, and once the instance has been destroyed unless it is made again.
    static Ref<T> Instance() {
        if (Stage::IsQuitting()) return {};
        Known& known = Known::Instance();
        if (known.instance) return known.instance;
        if (known.hasWoken && !T::IsMadeAgain) return {};
        known.instance = Stage::Find<T>(true);
        if (!known.instance) known.instance = Object::Create(FullName(typeid(T)))->template Add<T>();
        return known.instance;
    }

  protected:
    // A class that overrides this calls it first.
    void OnWake() override {
        Known& known = Known::Instance();
        if (!known.instance) known.instance = static_cast<T*>(this);
        if (IsInstance()) {
            known.hasWoken = true;
            ForgetWithSession<T, what>(this);
            GetObject().KeepAlive();
        } else GetObject().Destroy();
    }

    // Returns false for a later copy, which destroys itself.
    bool IsInstance() const { return Known::Instance().instance.Get() == this; }

  private:
    struct Known : Singleton<Known, Forgets::Nothing> {
        Ref<T> instance;
        bool hasWoken = false;
    };
};

} // namespace game
