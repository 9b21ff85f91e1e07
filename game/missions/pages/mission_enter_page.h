// The first page of a card mission. Its intro face has the speaker's line; its info face, shown as a popup, has the concept, the
// rewards and the buttons that start or sweep the mission.
#pragma once
#include "game/app/system/time_stream.h"
#include "game/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class MissionBuyCountControl;
struct MissionData;
class MissionKeywordPanelControl;
class MissionRewardPageNavigationControl;
class MissionSotangPage;
class MissionStaffDialogueControl;
class MissionStartButtonControl;
class Popup_ShowAsPopup;
class StarScoreControl;

class MissionEnterPage : public BaseMissionSubPage {
    COMPONENT(MissionEnterPage)
  public:
    void Init(int subPage) override;
    // Follows a change of the action points or of today's plays.
    void Refresh();

  private:
    void OnWake() override { AddListener(); }

    void AddListener();
    void SetTitle();
    void ShowIntro();
    void ShowMissionInfo();
    void OnInfoBackKey();
    void CloseInfo();
    void InitConcept();
    void SetSotangButton();
    void SetStartButton();
    void InitBuyCount();
    bool HasPlaysLeft() const;

    void GetTimeStream(long seconds);
    void OnResetTick(TimeStreamData time);
    // Stops following the countdown, which itself runs on.
    void Remove();
    Async<> Send_ReSetUI();

    void FollowActionPoints(bool follow);
    Async<> PayAndStart(Ref<MissionStartButtonControl> button);
    Async<> MissionStart();
    Async<> Sweep();
    Async<> PlayPayment(Ref<MissionStartButtonControl> button, int cost);
    // Awaits the request. After a refusal it makes the page usable again, and returns false.
    Async<bool> Succeeds(Async<> request);
    void Leave();

    void TutorialCheck1();
    void TutorialCheck2();

    Ref<Text> ChapterNumText, TitleText, ScoreText, m_Text_ResetTime;
    Ref<StarScoreControl> StarScorePanel;
    Ref<Object> IntroGameObject, MissionInfoGameObject, PreventTouch;
    Ref<MissionStaffDialogueControl> StaffPanel;
    Ref<MissionRewardPageNavigationControl> ConceptSelectPanel;
    Ref<MissionBuyCountControl> CountBuyControl;
    Ref<MissionStartButtonControl> SotangButton, StartButton, StartButton_OnlyOne;
    Ref<Button> Closebutton, BackButton;
    Ref<MissionSotangPage> SotangPreviewPage;
    Ref<BaseMissionSubPage> MemberSelectPage;
    Ref<MissionKeywordPanelControl> KeywordPanel;

    std::shared_ptr<const MissionData> currentData;
    bool isPacketResult = false; // a start or a sweep is under way
    Ref<TimeStream> OnTimeStream;
    Ref<Popup_ShowAsPopup> pMissionInfoPopup;
};

} // namespace game
