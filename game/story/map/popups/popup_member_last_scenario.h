// Tells the player that the last story of a member is still locked, and for how long.
#pragma once
#include "engine/core/object.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Animator;
class Button;
class Text;
} // namespace engine

namespace game {

class TimeStream;
struct MissionData;
struct TimeStreamData;

class PopupMemberLastScenario : public Popup {
    POPUP(PopupMemberLastScenario)
  public:
    // Watches the countdown that the mission's marker runs. Without one, the story is shown as open.
    void Init(const MissionData& missiondata);

  private:
    void OnCountdown(TimeStreamData time);
    void ShowUnlocked();

    Ref<Text> m_Text_UserName, m_Text_Time;
    Ref<Button> m_Button_OK;
    Ref<Animator> m_Ani;
    Ref<Object> m_LockObj, m_TimeObj;
    // One picture for each member, in the order of their types.
    std::vector<Ref<Object>> m_MemberLockStateList;
    Ref<TimeStream> OnTimeStream;
};

} // namespace game
