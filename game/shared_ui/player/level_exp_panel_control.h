// A gauge that animates the player's level and experience from one point to another, level by level. After a level-up it opens
// the popup for that.
//     panel->FromLevel(levelBefore, expBefore);
//     panel->ToLevel(CPlayer::Instance().Level, CPlayer::Instance().EXP);
//     panel->Play();
#pragma once
#include "engine/core/component.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class LevelExpPanelControl : public Component {
    COMPONENT(LevelExpPanelControl)
  public:
    void FromLevel(long level, long exp);
    void ToLevel(long level, long exp);
    // The run goes on while the panel is hidden.
    void Play();
    // Jumps to the end of the run. If it gains a level, this tells of it, and waits until the player has closed the popup.
    Async<> Finish();
    void UpdateLevelExp(long level, long exp, long levelExp);

  private:
    void OnWake() override;
    void OnEnable() override;
    Async<> Run();
    // Fills the gauge within one level, which takes levelExp.
    Async<> FillTo(long exp, long levelExp);
    Async<> CelebrateLevel();
    void ShowExp(double exp);
    Ref<Text> UserNickNameText, LevelText, IncreaseExpText;
    Ref<Slider> slider;
    // The effect at the tip of the growing gauge.
    Ref<Object> SliderMovingEffect;
    // The effect of a new level. A panel without it never opens the popup.
    Ref<Object> LevelUpObject;
    long fromlevel = 0, fromexp = 0, tolevel = 0, toexp = 0;
    // The level at the start, and the experience gained since then by the finished steps.
    long preLevel = 0, gained = 0;
    // The experience that the level of the present step takes.
    long stepLevelExp = 0;
    int updates = 0;
    // Whether a level was gained on the way.
    bool isLevel = false;
    Routine playing;
};

} // namespace game
