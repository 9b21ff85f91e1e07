// The dots that show that a member is typing.
#pragma once
#include "engine/core/object.h"
#include <vector>

namespace engine {
class StoredTween;
} // namespace engine

namespace game {
using namespace engine;

class MobileDotEffect : public Component {
    COMPONENT(MobileDotEffect)
  public:
    // Starts the loop.
    void Init() { PlayAnimation(); }

    // Restarts the tween of every dot.
    void PlayAnimation();
    // Plays the next round after a pause, unless the dots are hidden by then.
    void EndAnimation();

  private:
    Async<> RestartAnimation();
    Async<> AwaitRound();

    std::vector<Ref<StoredTween>> _arrDot;
    float _fRestartDelay = 0.3f;
    Routine round, pause;
};

} // namespace game
