// A component of which there is one: the first that wakes. Others may stand beside it, but nobody finds them.
#pragma once
#include "engine/core/stage.h"

namespace game::Corvane::Utilities {
using namespace engine;

template <class T> class SingletonForGameObject : public Component {
  public:
    static Ref<T> Instance() { return Known::Instance().instance; } // none: it has not woken yet

  protected:
    virtual void Initialize() {}

    virtual void Terminate() {} // the game ends

    bool destroyOnLoad = false; // or it stays alive when scenes change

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

    struct Known : Singleton<Known> {
        Ref<T> instance;
    };
};

} // namespace game::Corvane::Utilities
