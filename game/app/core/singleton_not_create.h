// A component of which there is one while its screen is loaded. It is only looked for, never made.
#pragma once
#include "engine/core/stage.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

template <class T> class SingletonNotCreate : public Component {
  public:
    static Ref<T> Instance() {
        Ref<T>& instance = Known::Instance().instance;
        if (!instance) instance = Stage::Find<T>(true);
        return instance;
    }

  private:
    struct Known : Singleton<Known, Forgets::Nothing> {
        Ref<T> instance;
    };
};

} // namespace game
