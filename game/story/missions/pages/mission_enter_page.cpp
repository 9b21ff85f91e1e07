/*
 * Runs the entry page of a mission, from the choice of a concept to a granted start or sweep. Init
 * prepares the play state and shows one of two faces; the info face draws its buttons and counter
 * in Refresh, from Terms that are read afresh each time. A start or a sweep first plays its
 * payment, then awaits the server through Succeeds, and on success closes the information and
 * hands over to the next page. While one is under way, isPacketResult holds off a second one and
 * the back key. Changes of the action points call Refresh, except during a payment and its
 * request.
 */
#include "game/story/missions/pages/mission_enter_page.h"
#include "engine/core/async.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/time_stream.h"
#include "game/common/types/ids.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/shared_parameter.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/mission_play_log.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/pages/mission_buy_count_control.h"
#include "game/story/missions/pages/mission_reward_page_navigation_control.h"
#include "game/story/missions/pages/sotang_preview_page.h"
#include "game/story/missions/result/mission_sotang_page.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/missions/widgets/mission_staff_dialogue_control.h"
#include "game/story/missions/widgets/mission_start_button_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/story/missions/widgets/star_score_control.h"
#include "game/ui/common_popups/popup_show_as_popup.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

// SafeArea/Intro is bound twice, as the object that is switched on and off and as the control that
// sits on it. PreventTouch lies inside MissionInfo, so it can cover the page only while the
// information is shown.
DESCRIBE(MissionEnterPage, BaseMissionSubPage, FIELD(ChapterNumText, "SafeArea/Heading/Number/Text"),
         FIELD(TitleText, "SafeArea/Heading/Title"), FIELD(StarScorePanel, "SafeArea/Heading/Best/StarScore"),
         FIELD(ScoreText, "SafeArea/Heading/Best/Score"), FIELD(IntroGameObject, "SafeArea/Intro"), FIELD(StaffPanel, "SafeArea/Intro"),
         FIELD(MissionInfoGameObject, "MissionInfo"), FIELD(PreventTouch, "MissionInfo/PreventTouch"),
         FIELD(ConceptSelectPanel, "MissionInfo/CenterInfoBox"), FIELD(KeywordPanel, "MissionInfo/CenterInfoBox/ConceptArea/Row/Keywords"),
         FIELD(CountBuyControl, "MissionInfo/CenterInfoBox/PlaysLeft"),
         FIELD(m_Text_ResetTime, "MissionInfo/CenterInfoBox/PlaysLeft/ResetTime/Text"),
         FIELD(SotangButton, "MissionInfo/CenterInfoBox/Buttons/SotangButton"),
         FIELD(StartButton, "MissionInfo/CenterInfoBox/Buttons/StartButton"),
         FIELD(StartButton_OnlyOne, "MissionInfo/CenterInfoBox/Buttons/StartButton_OnlyOne"),
         FIELD(Closebutton, "MissionInfo/CenterInfoBox/CloseBtn"), FIELD(BackButton), FIELD(SotangPreviewPage), FIELD(MemberSelectPage));

static MissionPlayData& Play() { return MissionManager::Instance().Current; }

void MissionEnterPage::AddListener() {
    SotangButton->GetButton()->Bind(this, &Self::Sweep);
    StartButton->GetButton()->Bind(this, [this] { return PayAndStart(StartButton); });
    StartButton_OnlyOne->GetButton()->Bind(this, [this] { return PayAndStart(StartButton_OnlyOne); });
    // Touches on a disabled button are followed too, since a lack of action points is one of the
    // things that disable it.
    for (Ref<MissionStartButtonControl> button : {SotangButton, StartButton, StartButton_OnlyOne})
        button->GetDisabledTouches()->clicked.Bind(this, [this](Touch) { OfferActionPoints(); });
    Closebutton->Bind(this, &Self::Leave);
    if (BackButton) BackButton->Bind(this, &Self::Leave);
    ConceptSelectPanel->ValueChangeFunction = {this, &Self::SetSotangButton};
    CountBuyControl->RefreshFunc = {this, &Self::Refresh};
}

void MissionEnterPage::Init(int subPage) {
    CloseTooltips();
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->ForceSetCurrency();
        hud->Show(HUD_TYPE::SUB);
        hud->HideContentTitle(); // The page has a heading of its own.
    }
    // The play state must be ready before the title and the faces, which read the mission and its
    // log from it.
    BeginPlay();
    FollowActionPoints(true);
    SetTitle();
    isPacketResult = false;
    if (subPage == IntroFace) ShowIntro();
    else ShowMissionInfo();
    LogEntry();
}

void MissionEnterPage::BeginPlay() {
    Play().Init();
    // This is the mission's own concept. PlayPayment replaces it with the one that the panel
    // shows.
    Play().SetConcept(Play().Data->Mission_Concept);
    // Branch 3 sets the index to 2, while a branch of 0 or 1 leaves the index as it was.
    if (Play().Data->Mission_Branch > 1) MissionManager::Instance().CurrentMapStageIndex = Play().Data->Mission_Branch - 1;
}

void MissionEnterPage::SelectShownConcept() { Play().SetConcept(ConceptSelectPanel->GetSelectedConceptCode()); }

// Takes a fresh snapshot, so callers must not keep one across a wait. A limit of 0 means unlimited
// outside the member scenario scene; inside it the mission still counts as limited, and
// HasPlaysLeft is then false. Sweeping needs both the cleared first tutorial and a result of 1 for
// concept 1.
MissionEnterPage::Terms MissionEnterPage::CurrentTerms() const {
    const MissionData& mission = *Play().Data;
    const MissionPlayLog& log = MissionManager::GetCurrentPlayData();
    return {.playCost = mission.Mission_Feather,
            .startCost = mission.Mission_Feather,
            .dailyLimit = mission.Mission_Limit,
            .playsToday = log.cnt,
            .secondsToReset = MissionManager::GetCurrentChapterPlayData().ReSetTime,
            .isLimited = MissionManager::Mission_SceneType() == SCENE_MISSION_MEMBERSCENARIO || mission.Mission_Limit != 0,
            .showsPlaysLeft = mission.IsMemberScenario(),
            .offersSweep = MissionManager::CheckTutorialClear(TutorialSteps::FirstMission) && log.conceptResultValue(1) == 1,
            .isOutOfDate = MissionManager::GetCurrentChapterPlayData().ReSetTime.HasRunOut()};
}

void MissionEnterPage::LogEntry() { BeginAttempt(*Play().Data); }

void MissionEnterPage::CountSweeps() { Play().InitSotangNumber(); }

Async<> MissionEnterPage::RequestStart() { return MissionManager::Mission_Start(); }

Async<> MissionEnterPage::RequestSweep(int plays) { return MissionManager::Mission_Auto(plays); }

Async<> MissionEnterPage::RequestPlayCounts() { return MissionManager::Send_ReSetUI(); }

void MissionEnterPage::SetTitle() {
    const MissionPlayLog& log = MissionManager::GetCurrentPlayData();
    ChapterNumText->SetText(Play().Data->GetMissionNumberTitle());
    TitleText->SetText(Play().Data->GetTitle());
    StarScorePanel->SetStarScore(log.stars_max);
    ScoreText->SetNumber(log.score_max);
}

// The two faces.

CONTENTS_TYPE MissionEnterPage::ContentsOf(SubPage face) const {
    return face == IntroFace ? CONTENTS_TYPE::MAINSTREAM_MISSION_ENTER : CONTENTS_TYPE::MAINSTREAM_MISSION_INFO;
}

void MissionEnterPage::ShowIntro() {
    // This class leaves GetContents at NONE, so HandOver does not set the content and each face
    // has to do it.
    CSharedParameter::Instance().CurrentContents = ContentsOf(IntroFace);
    IntroGameObject->SetActive(true);
    MissionInfoGameObject->SetActive(false);
    InitConcept();
    StaffPanel->SetData();
    // The faces change places without another Init, so BeginPlay and LogEntry do not run again
    // when the player goes back and forth.
    StaffPanel->NextButtonFunc = {this, &Self::ShowMissionInfo};
    TutorialCheck1();
}

void MissionEnterPage::ShowMissionInfo() {
    CSharedParameter::Instance().CurrentContents = ContentsOf(InfoFace);
    PreventTouch->SetActive(false);
    IntroGameObject->SetActive(false);
    MissionInfoGameObject->SetActive(true);
    pMissionInfoPopup = CommonPopups::ShowGameObjectAsPopup(MissionInfoGameObject);
    // The information is a popup with a back key of its own, which leads back to the intro instead
    // of leaving the page.
    pMissionInfoPopup->BackKey.Bind(this, &Self::OnInfoBackKey);
    InitConcept();
    Refresh();
    Terms terms = CurrentTerms();
    // The known counts are already drawn, and the server is asked only if they can be stale. A
    // limited mission with 2 plays from yesterday needs it; one with 0 plays would look the same
    // after the reset.
    if (terms.isOutOfDate && terms.isLimited && terms.playsToday > 0) RunWhileAlive(Send_ReSetUI());
    TutorialCheck2();
}

void MissionEnterPage::OnInfoBackKey() {
    // A request in flight will close the information itself if it succeeds, so the face must not
    // change beneath it.
    if (isPacketResult) return;
    CloseInfo();
    ShowIntro();
}

// Has to run before the page turns to the intro or hands over, so that neither the popup nor the
// countdown's ticks stay behind.
void MissionEnterPage::CloseInfo() {
    CloseTooltips();
    CPopupManager::RemovePopupType(POPUP_TYPE::CONTAINER_POPUP);
    MissionInfoGameObject->SetActive(false);
    Remove();
}

void MissionEnterPage::Leave() {
    Remove();
    NavigationManager::BackEventProcess();
}

void MissionEnterPage::InitConcept() {
    ConceptSelectPanel->SetData(Play().Data);
    KeywordPanel->ShowConcept(CurrentConcept());
}

// The buttons.

void MissionEnterPage::Refresh() {
    // The sweeps are counted first, because SetSotangButton reads Sotang_Numbers.
    CountSweeps();
    SetSotangButton();
    SetStartButton();
    InitBuyCount();
}

void MissionEnterPage::SetSotangButton() {
    Terms terms = CurrentTerms();
    // A negative count is treated as 0, which disables the button and keeps the label and the
    // price from going below zero.
    int plays = std::max(CurrentPlayState().Sotang_Numbers, 0);
    SotangButton->SetActive(terms.offersSweep);
    SotangButton->SetAble(plays > 0 && (terms.dailyLimit == 0 || terms.HasPlaysLeft()));
    SotangButton->SetLabel("Common_Challenge_Count", plays);
    // The price is for the whole sweep: 4 plays at 6 points show 24.
    SotangButton->SetFeather(plays * terms.playCost);
}

void MissionEnterPage::SetStartButton() {
    Terms terms = CurrentTerms();
    StartButton->SetActive(terms.offersSweep);
    // Exactly one of the two start buttons is shown: StartButton beside the sweep button, the
    // other one where no sweep is offered.
    StartButton_OnlyOne->SetActive(!terms.offersSweep);
    Ref<MissionStartButtonControl> button = terms.offersSweep ? StartButton : StartButton_OnlyOne;
    // Points equal to the cost are enough. With a limit of 3, a third play today disables the
    // button however many points there are.
    button->SetAble(CPlayer::Instance().AP >= terms.startCost && (!terms.isLimited || terms.HasPlaysLeft()));
    button->SetLabel("Common_Start");
    button->SetFeather(terms.startCost);
}

// The information covers the header, whose button opens the same shop.
void MissionEnterPage::OfferActionPoints() {
    Terms terms = CurrentTerms();
    // With enough points for a start, the button is disabled for another reason, such as used-up
    // plays, and the shop would not help. The sweep button is judged by the cost of one start too.
    if (!terms.costsActionPoints || CPlayer::Instance().AP >= terms.startCost) return;
    CSoundManager::PlayTouchSound();
    ShopPopups::BuyMoney(CURRENCY_TYPE::AP);
}

void MissionEnterPage::InitBuyCount() {
    // Drops the countdown that an earlier call followed, since the new terms may not need one.
    Remove();
    Terms terms = CurrentTerms();
    // With a limit of 3 and 3 plays made, the counter shows 0/3 with the buy button, and the time
    // runs if any is left. With 2 plays it shows 1/3 and neither of them.
    bool countsDown = terms.showsPlaysLeft && !terms.HasPlaysLeft() && terms.secondsToReset > 0;
    CountBuyControl->SetActive(terms.showsPlaysLeft);
    m_Text_ResetTime->GetObject().Parent().SetActive(countsDown);
    if (!terms.showsPlaysLeft) return;
    CountBuyControl->SetRemainCount(terms.playsToday, terms.dailyLimit);
    CountBuyControl->VisibleButton(!terms.HasPlaysLeft());
    if (countsDown) GetTimeStream(terms.secondsToReset);
}

// The countdown to the daily reset. It outlives the page, so a later visit takes it up where it stands.

void MissionEnterPage::GetTimeStream(long seconds) { OnTimeStream.Follow(ResetTimerName(), seconds, this, &Self::OnResetTick); }

void MissionEnterPage::OnResetTick(const TimeStreamData& time) {
    m_Text_ResetTime->SetText(TimeTexts::GetHHMMSSTime(time.CurrentTime));
    if (!time.IsEnd) return;
    m_Text_ResetTime->GetObject().Parent().SetActive(false);
    // The finished countdown is let go before the counts are requested; Refresh then decides from
    // the new counts whether to follow another.
    Remove();
    RunWhileAlive(Send_ReSetUI());
}

void MissionEnterPage::Remove() { OnTimeStream.Unfollow(); }

Async<> MissionEnterPage::Send_ReSetUI() {
    // After a refusal the old numbers stay on the screen.
    if (co_await IsGranted(RequestPlayCounts())) Refresh();
}

// Starting and sweeping.

void MissionEnterPage::FollowActionPoints(bool follow) {
    const Value<long>& points = CPlayer::Instance().AP;
    if (follow) points.BindChanges(this, &Self::Refresh);
    else points.Unbind(this);
}

Async<> MissionEnterPage::PlayPayment(Ref<MissionStartButtonControl> button, int cost) {
    // Otherwise a change of the points would redraw the buttons in the middle of the payment.
    // Succeeds follows them again after a refusal, and Init does so on the next visit.
    FollowActionPoints(false);
    CSoundManager::PlayTouchSound();
    CSoundManager::PlayEffect(SE_Use_Wings);
    // This must come before the request, so that the mission is played with the concept on the
    // screen.
    SelectShownConcept();
    co_await PlayConsumption(button, cost);
}

Async<> MissionEnterPage::PlayConsumption(Ref<MissionStartButtonControl> button, int cost) { return button->PlayConsumption(cost); }

Async<bool> MissionEnterPage::Succeeds(Async<> request) {
    // The code is kept for later because C++ allows no co_await inside a catch block. Exceptions
    // other than PacketException go on to the caller.
    std::optional<ERROR_CODE> refusal;
    try {
        co_await request;
    } catch (const PacketException& failure) {
        refusal = failure.ErrorCode;
    }
    if (!refusal) co_return true;
    FollowActionPoints(true);
    // Changes of the points were not followed during the payment, so the buttons are brought up to
    // date here.
    Refresh();
    // The page promised plays that are gone, and no message says so.
    if (refusal == ERROR_CODE::EXCEED_MAX_COUNT) co_await Send_ReSetUI();
    co_return false;
}

Async<> MissionEnterPage::PayAndStart(Ref<MissionStartButtonControl> button) {
    if (isPacketResult) co_return;
    // Both guards end with the coroutine, so a refusal also frees the buttons and the back key.
    ScopedValue busy(isPacketResult, true, false);
    Shown cover(PreventTouch);
    co_await PlayPayment(button, CurrentTerms().startCost);
    co_await MissionStart();
}

Async<> MissionEnterPage::MissionStart() {
    // The tutorial calls MissionStart directly, without PlayPayment, so following has to stop here
    // as well.
    FollowActionPoints(false);
    bool hasStarted = co_await Succeeds(RequestStart());
    if (!hasStarted) co_return;
    CloseInfo();
    // The page has two possible successors, so each path sets its own just before it hands over.
    SetNextPage(MemberSelectPage);
    NextPage(0);
}

Async<> MissionEnterPage::Sweep() {
    // The number is read once, before the waits, so that the price paid on the screen and the
    // request speak of the same plays.
    int plays = CurrentPlayState().Sotang_Numbers, cost = plays * CurrentTerms().playCost;
    // The price is checked last, so no notice appears while another request is under way.
    if (isPacketResult || !CheckSweepPrice(cost)) co_return;
    ScopedValue busy(isPacketResult, true, false);
    Shown cover(PreventTouch);
    co_await PlayPayment(SotangButton, cost);
    bool hasSwept = co_await Succeeds(RequestSweep(plays));
    if (!hasSwept) co_return;
    CloseInfo();
    // The type is set first, because NextPage runs the preview's Init at once.
    SotangPreviewPage->SetType(MissionSotangPage::SOTANG_TYPE::RESULT);
    SetNextPage(SotangPreviewPage);
    NextPage(0);
}

// The tutorial. The numbers are its sub-steps.

void MissionEnterPage::TutorialCheck1() {
    auto prepare = [this] {
        MissionManager::AddTutorialObject(MissionTutorialWidget::NextButton, StaffPanel->GetButtonObject());
        MissionManager::AddTutorialFunction(MissionTutorialAction::StartMission, {this, &Self::MissionStart});
    };
    MissionManager::TutorialCheckAndShow(MissionManager::MISSION_TUTORIAL_300, {this, prepare});
}

void MissionEnterPage::TutorialCheck2() {
    auto prepare = [this] {
        // A concept may have no active keywords, and then the tutorial gets no keyword object.
        if (auto keywords = KeywordPanel->GetActiveObject(); !keywords.empty())
            MissionManager::AddTutorialObject(MissionTutorialWidget::Keyword, keywords.front());
        MissionManager::AddTutorialObject(MissionTutorialWidget::Rewards,
                                          MissionInfoGameObject->Find("CenterInfoBox/RewardArea/RewardList"));
        // Sweeping is not offered before the first mission's tutorial is cleared, so until then
        // this is the start button on the screen.
        MissionManager::AddTutorialObject(MissionTutorialWidget::StartButton, StartButton_OnlyOne->ObjectRef());
    };
    MissionManager::TutorialCheckAndShow(MissionTutorialEntry::Rewards, {this, prepare});
}

} // namespace game
