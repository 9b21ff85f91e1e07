// Several tweens of a layout as one set. The program does not use it.
#pragma once
#include "engine/anim/stored_tween.h"

namespace game {
using namespace engine;

class TweenAnimationArrayWrapper : public Component {
    COMPONENT(TweenAnimationArrayWrapper)
  public:
    Ref<StoredTween> GetAnimation(int index) const { return Animation_Array.at(index); }

    const std::vector<Ref<StoredTween>>& GetAnimationArray() const { return Animation_Array; }

  private:
    void OnEnable() override;
    std::vector<Ref<StoredTween>> Animation_Array;
    // Restarts all tweens whenever the object is shown.
    bool PlayOnEnableed = false;
};

} // namespace game
