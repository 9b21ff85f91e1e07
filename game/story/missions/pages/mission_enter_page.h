// The first page of a card mission. Its intro face has the speaker's line; its info face, shown as a popup, has the concept, the
// rewards and the buttons that start or sweep the mission.
#pragma once
#include "game/app/system/countdown.h"
#include "game/story/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class MissionBuyCountControl;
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

  protected:
    // What the buttons and the counter show of the mission in play. Costs are in action points.
    struct Terms {
        int playCost = 0, startCost = 0;
        int dailyLimit = 0, playsToday = 0;
        long secondsToReset = 0;
        bool isLimited = false, showsPlaysLeft = false, offersSweep = false;
        // The day has changed since the server counted today's plays.
        bool isOutOfDate = false;
        // An event's plays may cost items instead.
        bool costsActionPoints = true;

        bool HasPlaysLeft() const { return playsToday < dailyLimit; }
    };

    // The virtual functions read the story missions. The entry page of another kind of play overrides them.
    virtual Terms CurrentTerms() const;
    virtual void BeginPlay();
    // Plays the mission with the concept that the panel shows.
    virtual void SelectShownConcept();
    virtual void LogEntry();
    virtual void CountSweeps();
    virtual Async<> RequestStart();
    virtual Async<> RequestSweep(int plays);
    virtual Async<> RequestPlayCounts();

    // Returns whether the player can pay for a sweep, and shows a notice if not. The server itself tells of missing action points.
    virtual bool CheckSweepPrice(int) { return true; }

    void OnWake() override { AddListener(); }

    void AddListener();
    virtual void SetTitle();
    // Returns the content that a face is. A mission has begun only once its information is shown.
    virtual CONTENTS_TYPE ContentsOf(SubPage face) const;
    virtual void ShowIntro();
    virtual void ShowMissionInfo();
    void OnInfoBackKey();
    void CloseInfo();
    virtual void InitConcept();
    virtual void SetSotangButton();
    virtual void SetStartButton();
    // Opens the shop for action points, if these are what the disabled buttons wait for.
    void OfferActionPoints();
    void InitBuyCount();

    virtual const char* ResetTimerName() const { return "MissionResetTime"; }

    void GetTimeStream(long seconds);
    void OnResetTick(const TimeStreamData& time);
    // Stops following the countdown, which itself runs on.
    void Remove();
    Async<> Send_ReSetUI();

    void FollowActionPoints(bool follow);
    Async<> PayAndStart(Ref<MissionStartButtonControl> button);
    virtual Async<> MissionStart();
    Async<> Sweep();
    Async<> PlayPayment(Ref<MissionStartButtonControl> button, int cost);
    virtual Async<> PlayConsumption(Ref<MissionStartButtonControl> button, int cost);
    // Awaits the request. After a refusal it makes the page usable again, and returns false.
    Async<bool> Succeeds(Async<> request);
    void Leave();

    virtual void TutorialCheck1();
    virtual void TutorialCheck2();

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

    bool isPacketResult = false; // a start or a sweep is under way
    Countdown OnTimeStream;
    Ref<Popup_ShowAsPopup> pMissionInfoPopup;
};

} // namespace game
