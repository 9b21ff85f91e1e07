// Small things that the mission pages have in common.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"

namespace game {
using namespace engine;

class LevelExpPanelControl;

// Closes both kinds of tooltip.
void CloseTooltips();

// Returns the colour of a part or a card type, which are numbered alike from 0 to 3.
Color PartColor(int part);

// Places the object along its parent's width, at most at the right end. A maximum of 0 counts as reached.
void PlaceOnGauge(Ref<Object> object, float value, float maximum);
// Puts the glow of a score gauge's head into its starting place, and hides it.
void ResetGaugeHead(Ref<Object> head);

// Plays the tweens of the object and its children on from where they stand.
void PlayTweensForward(Ref<Object> object);

// Lets the panel run from the level and experience before the play to the present ones.
void PlayExpGain(LevelExpPanelControl& panel);

// Ticks at every third step of a rising number, unless the game's time stands still.
class ScoreTicker {
  public:
    void Step();

  private:
    int steps = 0;
};

} // namespace game
