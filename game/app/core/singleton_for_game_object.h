// A component of which there is one: the first that wakes. Others may stand beside it, but nobody finds them.
#pragma once
#include "game/common/singleton.h"

namespace game::Corvane::Utilities {
using namespace engine;

template <class T> class SingletonForGameObject : public Component {
  public:
    // Returns null before the first one has woken.
    static Ref<T> Instance() { return Known::Instance().instance; }

  protected:
    virtual void Initialize() {}

    // Called when the game ends.
    virtual void Terminate() {}

    // Unless this is set, the instance stays alive when scenes change.
    bool destroyOnLoad = false;

  private:
    void OnWake() override {
        Ref<T>& instance = Known::Instance().instance;
        if (instance || !IsEnabled()) return;
        instance = static_cast<T*>(this);
        Initialize();
        if (!destroyOnLoad) GetObject().KeepAlive();
    }

    void OnQuit() override {
        if (Instance().Get() == this) Terminate();
    }

    struct Known : Singleton<Known, Forgets::Nothing> {
        Ref<T> instance;
    };
};

} // namespace game::Corvane::Utilities
