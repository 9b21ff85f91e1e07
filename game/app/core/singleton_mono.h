// A component of which there is one: found in the loaded scenes, or else made on an object of its own. It stays alive
// when scenes change.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

template <class T> class SingletonMono : public Component {
  public:
    static Ref<T> Instance() { // none once the game quits
        if (Stage::IsQuitting()) return {};
        Ref<T>& instance = Known::Instance().instance;
        if (!instance) instance = Stage::Find<T>(true);
        if (!instance) instance = Object::Create(FullName(typeid(T)))->template Add<T>();
        return instance;
    }

  protected:
    void OnWake() override { // a class that has its own calls this first
        Ref<T>& instance = Known::Instance().instance;
        if (!instance) instance = static_cast<T*>(this);
        if (IsInstance()) GetObject().KeepAlive();
        else GetObject().Destroy();
    }

    bool IsInstance() const { return Known::Instance().instance.Get() == this; } // not a later copy, which destroys itself

  private:
    struct Known : Singleton<Known> {
        Ref<T> instance;
    };
};

} // namespace game
