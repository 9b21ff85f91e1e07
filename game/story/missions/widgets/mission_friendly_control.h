// A member's intimacy as a gauge that grows by a mission's gain, level by level.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/story/missions/mission_play_data.h"

namespace engine {
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMember;

class MissionFriendlyControl : public Component {
    COMPONENT(MissionFriendlyControl)
  public:
    // Shows the first intimacy gain of the play that has just ended, in the form that suits its story.
    void ShowGainOfPlay();
    // Counts in points, from `current` within `level`. Without `show` it only names the member.
    void SetIntimacy(bool show, MEMBER_TYPE member, int level, int current, int added);
    // Shows the gain, and moves the gauge as the first intimacy record of the mission in play says.
    void SetIntimacy(bool show, Ref<CMember> member, int added);
    void setMemeberImg(MEMBER_TYPE member);

    // Runs after the panel has closed its popup.
    Callback btnCallBack;

  private:
    void Init();
    Async<> CountLevels(int level, long current, long added);
    // Returns whether the gauge has become full.
    Async<bool> CountLevel(int level, long current, long added);
    Async<> CelebrateLevel();
    Async<> FlashFill();
    Async<> SetSlider(MissionIntimacyData change, long added);
    void ScaleGlow(float scale, float seconds);

    Ref<Object> objLevelUpBG, LevelUpObject, MovingEffectObject;
    Ref<Image> imgMember;
    Ref<Text> textFriendlyLevel, textMemberName, textFriendlyExpValue, textFriendlyExpTotal;
    Ref<Slider> IntimacySlider;
    bool bAutoClose = false, isInit = false;
    Routine filling;
};

} // namespace game
