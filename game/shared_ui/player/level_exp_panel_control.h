// The player's level and experience as a gauge, from where they stood to where they stand: level by level, and at the end
// the popup for a higher one.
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
    void Play();
    void UpdateLevelExp(long level, long exp, long levelExp);

  private:
    void OnWake() override;
    void OnEnable() override;
    Async<> Run();
    Async<> FillTo(long exp, long levelExp); // within a level that takes so much
    Async<> CelebrateLevel();
    void ShowExp(double exp);
    Ref<Text> UserNickNameText, LevelText, IncreaseExpText;
    Ref<Slider> slider;
    Ref<Object> SliderMovingEffect; // where the gauge grows
    Ref<Object> LevelUpObject; // none: this panel never opens the popup
    long fromlevel = 0, fromexp = 0, tolevel = 0, toexp = 0;
    long preLevel = 0, gained = 0; // since FromLevel; while the gauge fills, up to the step before
    long stepLevelExp = 0; // what the present level takes
    int steps = 0;
    bool isLevel = false; // a level was gained on the way
    Routine playing;
};

} // namespace game
