/*
 * Takes a story from its start to the change of scene after it. Process plays the story, or goes
 * straight to the finish if a stored preference tells that it was read and its reward is still
 * owed. While the story runs, the controller's film and fade values show or hide the back button,
 * and a press leads through a question to LeaveStory. The controller reports the end or the giving
 * up to OnScenarioFinish, which starts Finish unless it is under way. Finish requests the reward,
 * reloads the chapter and changes the scene, with isFinishing holding the back button hidden.
 */
#include "engine/data/preferences.h"
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/assets/asset_service.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/scenario/scenario_controller.h"
#include "game/scenario/scenario_director.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/scenario/story_number.h"
#include "game/settings/mobile_notifications_wait.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(ScenarioSceneCanvasManager, Component);

static bool IsFirstTutorialStory() {
    constexpr long FirstChapter = 101140001;
    std::shared_ptr<const ChapterData> chapter = MissionManager::GetCurrentChapter();
    return chapter && chapter->Index == FirstChapter && TutorialManager::Instance().CurrentStep < TutorialSteps::FirstStory;
}

// Another_Two returns before the log entry, so its reward step is not logged here. A kind that is
// neither this nor Event_Stage is paid by MissionManager and logged as "MainOrMember".
static Async<> RequestReward(MAIN_STREAM_TYPE kind) {
    PlayStory(kind);
    if (kind == MAIN_STREAM_TYPE::Another_Two) return AnotherTwoMissionManager::Mission_Reward();
    bool isEvent = kind == MAIN_STREAM_TYPE::Event_Stage;
    CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::RewardChosen, isEvent ? "EventStage" : "MainOrMember");
    return isEvent ? EventStageMissionManager::EventStageMission_Reward() : MissionManager::Mission_Reward();
}

// After a refusal it waits until the player has closed its message, which the next request or scene would take away.
static Async<bool> Succeeds(Async<> request) {
    // Both handlers fall through to the wait and to false, so a caller cannot tell a refusal from
    // another error. The wait stands behind them because C++ allows no co_await inside a catch
    // block.
    try {
        co_await request;
        co_return true;
    } catch (const PacketException&) { // The player is told.
    } catch (const std::exception& error) {
        Log(LogLevel::Error, std::string("at the end of a story: ") + error.what()); // The player must still get out of it.
    }
    while (CPopupManager::HasSomePopup() || CPopupManager::HasErrorPopup()) co_await NextFrame();
    co_return false;
}

// This preference is set from the end of a story until the player has its reward.
static std::string ReadStoryKey() {
    // User 42 and scene "S1" give "42_read_S1", so accounts on one device keep separate marks. The
    // key needs the scene's name, which ScenarioDirector::Leave empties, so it must be built
    // before that.
    return Format("{0}_read_{1}", CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID), ScenarioDirector::WillPlaySceneName());
}

static void ForgetReadStory() {
    Preferences::Delete(ReadStoryKey());
    Preferences::Save();
}

// The event may end while its story is read. The message that tells of it has then led to the lobby.
static bool HasLeftEvent(MAIN_STREAM_TYPE kind) { return kind == MAIN_STREAM_TYPE::Event_Stage && !IsEventStage(); }

void ScenarioSceneCanvasManager::OnWake() { GetObject().GetOrAdd<MobileNotificationsWait>(); }

void ScenarioSceneCanvasManager::SetBackButton(Ref<Button> button) {
    back = button;
    back->Bind(this, &Self::OnClickBack);
    ShowBackButton(false);
}

// isFinishing outweighs the argument. A fade that ends during Finish, or its timeout, therefore
// cannot bring the button back.
void ScenarioSceneCanvasManager::ShowBackButton(bool shown) {
    if (back) back->SetActive(shown && !isFinishing);
}

// Call this after SetBackButton, as the button is used without a check. A story without a number
// keeps the label's old text, but the label is disabled.
void ScenarioSceneCanvasManager::SetTitleNumber() {
    Ref<Object> child = back->GetObject().Find("Text");
    Ref<Text> label = child ? child->Get<Text>() : nullptr;
    if (!label) return;
    std::optional<StoryNumber> number = StoryNumber::Current();
    if (number) label->SetText(number->text);
    label->SetEnabled(number.has_value());
}

// From here on LeaveStory counts as completing the story, not as giving it up. A story that is
// already paid leaves no mark, because no reward is owed. Finish calls this again, which just
// repeats the same write.
void ScenarioSceneCanvasManager::SetStoryOver() {
    isStoryOver = true;
    if (HasStoryPaid()) return;
    Preferences::Set(ReadStoryKey(), 1);
    Preferences::Save();
}

Async<> ScenarioSceneCanvasManager::SaveTutorialStep() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    if (!tutorial.IsTutorial) return {};
    std::optional<StoryNumber> number = StoryNumber::Current();
    bool startsPhotoAlbumTutorial = number && number->startsPhotoAlbumTutorial;
    if (tutorial.CurrentStep == TutorialSteps::MemberSelect && startsPhotoAlbumTutorial)
        return TutorialManager::SaveTutorialStep(TutorialSteps::MemberStoryScene, false, true);
    if (tutorial.CurrentStep == TutorialSteps::NewPlayer) return TutorialManager::SaveTutorialStep(TutorialSteps::FirstStory, false, true);
    return {};
}

void ScenarioSceneCanvasManager::Process() {
    // Finish reads this flag later to decide whether a refused reward still keeps the mark. A mark
    // left on a story that has been paid is ignored, and the story plays normally.
    isOnlyRewardLeft = Preferences::Has(ReadStoryKey()) && !HasStoryPaid();
    if (isOnlyRewardLeft) RunWhileAlive(FinishReadStory());
    else StartStory();
}

Async<> ScenarioSceneCanvasManager::FinishReadStory() {
    bool isStepSaved = false;
    try {
        co_await SaveTutorialStep();
        isStepSaved = true;
    } catch (const Cancelled&) { // The save was refused. The story plays again, up to the button that repeats it.
    }
    if (isStepSaved) OnScenarioFinish(true);
    else StartStory();
}

void ScenarioSceneCanvasManager::StartStory() {
    Ref<ScenarioController> story = ScenarioController::Instance();
    story->StartScenario({this, &Self::OnBackPress}, [canvas = Ref(this)](bool isFinish) { canvas->OnScenarioFinish(isFinish); });
    // This return leaves the film and fade values unbound, so neither can show the button during
    // the first tutorial story.
    if ((Scenes::ActiveName() == "ScenarioUI" || Scenes::ActiveName() == "void") && IsFirstTutorialStory()) return ShowBackButton(false);
    story->IsPlayVideoCommand().Bind(this, [this](bool isVideo) { ShowBackButton(!isVideo); });
    story->IsFadeScreen().Bind(this, &Self::OnFadeChanged);
}

void ScenarioSceneCanvasManager::OnFadeChanged(bool isFading) {
    AllowBack(!isFading);
    // The old timeout must stop at every change. If one fade starts at 0 s and ends at 3 s, and
    // another starts at 8 s, the first timer would otherwise allow the back button at 10 s, in the
    // middle of the second fade.
    fadeTimeout.Stop();
    if (isFading) fadeTimeout = AllowBackAfterTimeout();
}

void ScenarioSceneCanvasManager::AllowBack(bool isAllowed) {
    ShowBackButton(isAllowed);
    canBackPress = isAllowed;
}

// A faulty story that stops behind its fade would otherwise hold the player on a black screen.
Async<> ScenarioSceneCanvasManager::AllowBackAfterTimeout() {
    constexpr double LongestFadeSeconds = 10;
    co_await Seconds(LongestFadeSeconds);
    AllowBack(true);
}

Async<> ScenarioSceneCanvasManager::OnClickBack() {
    if (isFinishing || isActiveEndPopup) return {};
    if (!canBackPress) {
        if (IsFirstTutorialStory()) CommonPopups::ShowExitPopup();
        return {};
    }
    // With a scene-clear callback set there is nothing to give up, so the press goes on without a
    // question.
    if (!_sceneClearBtn) return AskToLeave();
    LeaveStory();
    return {};
}

Async<> ScenarioSceneCanvasManager::AskToLeave() {
    Ref<ScenarioController> story = ScenarioController::Instance();
    CSoundManager::PlayEffect(SE_BTN_Touch);
    story->Pause();
    bool leaves = false;
    try {
        // The flag falls back to false at the end of this block, even if the question is
        // cancelled. It is thus already down when LeaveStory runs, and Finish does not try to
        // remove a question that has been answered.
        ScopedValue asking(isActiveEndPopup, true, false);
        const char* question = HasStoryPaid() ? "Common_Story_End_Again" : "Common_Story_End_Desc";
        leaves = co_await CPopupManager::AskToGiveUp(question, "Common_Story_End")->Confirmed();
    } catch (const Cancelled&) { // Something else has removed the question, and the story must take taps again.
    }
    if (leaves) LeaveStory();
    else story->Resume();
}

// The scene-clear callback takes precedence over ending the story. Otherwise a story that is over
// ends as Completed and gets its reward, while one left earlier ends as GivenUp and Finish
// requests none.
void ScenarioSceneCanvasManager::LeaveStory() {
    if (Callback next = _sceneClearBtn) return next();
    ScenarioController::Instance()->EndScenario(isStoryOver ? ScenarioController::Completed : ScenarioController::GivenUp);
}

void ScenarioSceneCanvasManager::OnScenarioFinish(bool isFinish) {
    if (!isFinishing) RunWhileAlive(Finish(isFinish));
}

Async<> ScenarioSceneCanvasManager::Finish(bool isFinish) {
    isFinishing = true;
    EndTodayCondition();
    // Pausing does not stop the flowchart, so the story can end while the question is still open.
    if (isActiveEndPopup) CPopupManager::RemovePopupType(POPUP_TYPE::BASE_POPUP);
    CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::SceneFinished, isFinish ? "True" : "False");
    // The kind is taken before the requests, so that HasLeftEvent can later compare it with the
    // state they leave behind.
    MAIN_STREAM_TYPE kind = StoryInPlay();
    if (isFinish) {
        // The mark is stored before the request. If the app dies in between, or the reward is
        // refused, the next visit skips the story and asks for the reward again.
        SetStoryOver();
        CorvaneLog::SendCorvaneLog_StageEnd_Flow(LogStageEndStep::RewardWanted);
    }
    bool isRewarded = isFinish && co_await Succeeds(RequestReward(kind));
    if (isRewarded || isOnlyRewardLeft) ForgetReadStory(); // After a second refusal the player can read the story again.
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    if (isRewarded) co_await TellOfNewLevel(); // A tutorial may lead away from the map before the player could see it there.

    MEMBER_TYPE& clearedMember = MissionManager::Instance()._clearMemberScenario;
    // This is a reference into MissionManager, so the reset lasts. Without it, a member left there
    // would send an unrewarded main story to the main page below.
    if (!isRewarded) clearedMember = MEMBER_TYPE::MEMBER_NONE;
    if (kind == MAIN_STREAM_TYPE::Main_Stream && clearedMember != MEMBER_TYPE::MEMBER_NONE) {
        MissionManager::GetCurrentChapterPlayData().isLastMissionClear = false;
        CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
        co_return;
    }
    if (isRewarded) KeepSceneReward();
    // The result is ignored, because a failed reload must not keep the player here. The event is
    // checked again afterwards, since the reload itself may reveal that it has ended.
    if (!HasLeftEvent(kind)) co_await Succeeds(ReloadChapter(kind));
    if (!HasLeftEvent(kind)) CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
}

} // namespace game
