// A row of stars. Each star is a SelectItemControl of two layers: the filled star, then the empty one.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Animator;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class SelectItemControl;

class StarScoreControl : public Component {
    COMPONENT(StarScoreControl)
  public:
    // Shows the whole row at once.
    void SetStarScore(int stars);
    // Shows the earned stars one after another, each with its sound.
    void SetStarScoreCoroutine(int stars);
    void SetNumberScore(int score);
    // Stops the sequence.
    void Initialization();

  private:
    Async<> RevealStars(int stars);

    std::vector<Ref<SelectItemControl>> StarObjects;
    Ref<Text> NumberScoreText;
    Ref<Animator> StarAnimation;
};

} // namespace game
