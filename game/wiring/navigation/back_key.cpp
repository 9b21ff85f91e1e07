// Who answers the back key: nobody while something is under way, else an open popup, the lobby's menu, or the content.
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/app/core/director.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/shared_parameter.h"
#include "game/events/packets.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/publisher/corvane_log.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/sdk/desktop/panel.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/chapters/chapter_header_base.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/map/tutorial/tutorial_map.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/map/another_two_map_canvas_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

static bool IsBusy() {
    if (CorvaneS::Desktop::Panel::IsOpen()) return true;
    if (NavigationManager::IsOnTheWay() || CStaticCanvas::IsNetworkLoading()) return true;
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    return canvas && canvas->Fade->IsProgress();
}

// Returns whether this is a screen that opens over the lobby or the map, and is left for it again.
static bool IsContentScreen(CONTENTS_TYPE contents) {
    switch (contents) {
        using enum CONTENTS_TYPE;
        case AGENCY:
        case COSMETIC:
        case FRIEND:
        case COLLECTIONS:
        case GACHA:
        case CARD_MANAGERMENT:
        case MOBILE:
        case MUSIC_PLAYER:
        case SHOP:
        case QUEST:
        case OPTION:
        case PHOTO_ALBUM:
        case EVENT_STAGE:
        case EVENT_GACHA:
        case AGENCY_ROOMS:
        case ARCHIVE:
        case SHOP_MAGIC: return true;
        default: return false;
    }
}

// Does on the result page of a finished mission what its own button does, once that is shown.
// Returns false on any other page, where the mission can still be given up.
static bool LeaveResultPage() {
    Ref<BaseMissionSubPage> page = Stage::Find<BaseMissionSubPage>();
    Ref<Button> leave = page ? page->LeaveResultButton() : Ref<Button>();
    if (leave && leave->CanBeTapped()) leave->Click();
    return bool(leave);
}

static const char* EventQuestion() {
    bool costsActionPoints = EventStageMissionManager::GetEventStageCurrentData().coin_type == int(REWARD_TYPE::AP);
    return costsActionPoints ? "Event_Stage_Popup_Giveup2" : "Event_Stage_Popup_Giveup";
}

void NavigationManager::BackEventProcess() {
    if (IsBusy() || CPopupManager::BackKeyEvent() || LeaveResultPage()) return;
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    // A phone event that was answered leaves the menu open beneath the phone.
    if (Value<bool>& menuIsOpen = MainPageMenuBottom::FoldingState(); contents == CONTENTS_TYPE::MAIN_LOBBY && menuIsOpen) {
        menuIsOpen = false;
        return;
    }
    // The header's back button, which also comes here, has a sound of its own.
    if (IsContentScreen(contents) && Input::IsPressed(Key::Back)) CSoundManager::PlayTouchSound();
    NavigationManager& self = Instance();
    switch (contents) {
        using enum CONTENTS_TYPE;
        case MAIN_LOBBY: Utility::ShowExitPopup(); return;
        case MAINSTREAM_MAP:
        case ANOTHER_TWO: return self.LeaveStoryMap(contents);
        case MAINSTREAM_MISSION_ENTER: return CMainStreamManager::EnableMapUI();
        case MAINSTREAM_MISSION_INFO:
        case MAINSTREAM_MISSION: return self.RunWhileAlive(self.AskToGiveUp("Error_Mission_Exit_Lose_Feather"));
        case EVENT_STAGE_MAIN_MISSION_INFO:
        case EVENT_STAGE_MAIN_MISSION: return self.RunWhileAlive(self.AskToGiveUp(EventQuestion()));
        case EVENT_STAGE_MAIN_MISSION_ENTER: return self.RunWhileAlive(UnlessRefused(self, self.ReturnToEventMap()));
        case EVENT_STAGE_MAIN_STREAM_MAP: return GotoContent(CUIId::EVENT_STAGE);
        case SCENARIO: return ScenarioSceneManager::BackPress();
        case EVENT_STAGE:
            LeaveEvent();
            if (CDirector::GetCurrentSceneID() != CSceneId::MAIN_PAGE_SCENE) {
                CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
                return;
            }
            [[fallthrough]];
        default:
            if (IsContentScreen(contents) && self.canvasManager) self.canvasManager->BackEventProcess();
    }
}

void NavigationManager::BackEventFromContent() {
    if (Instance().IsGotoContent || CheckReturnPage()) return;
    int scene = CSharedParameter::Instance().CurrentScene;
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    if (contents == CONTENTS_TYPE::AGENCY_ROOMS) {
        ReturnPageClear(); // Otherwise the agency would lead back to its rooms.
        return GotoContent(CUIId::AGENCY);
    }
    if (contents != CONTENTS_TYPE::MAIN_LOBBY && !IsContentScreen(contents)) return;
    if (scene == CSceneId::MAIN_PAGE_SCENE) GotoContent(CUIId::MAIN_PAGE_UI);
    if (scene == CSceneId::MAIN_STREAM_MAP_SCENE) GotoContent(CUIId::MAIN_STREAM_MAP);
}

// The story maps.

// Notes which story was being played, so that the lobby opens its map again.
static void RememberStory() {
    MissionManager& missions = MissionManager::Instance();
    bool isAnotherTwo = IsSecondSeason();
    std::shared_ptr<const ChapterData> chapter = MissionManager::GetCurrentChapter();
    bool isMemberStory = chapter && chapter->IsMemberScenario();
    if (TutorialManager::Instance().IsTutorial) {
        if (!isMemberStory) return;
        isAnotherTwo = false;
    }
    AnotherTwoMissionManager::Instance()._isPlayAnotherTwo = isAnotherTwo;
    missions._isPlayingMemberScenario = isMemberStory && !isAnotherTwo;
    if (missions._isPlayingMemberScenario) missions._playingMember = missions.MemberType;
}

static bool FoldChapterList() {
    Ref<ChapterHeaderBase> header = Stage::Find<ChapterHeaderBase>();
    return header && header->FoldList();
}

void NavigationManager::LeaveStoryMap(CONTENTS_TYPE map) {
    bool hadPanel = map == CONTENTS_TYPE::ANOTHER_TWO ? AnotherTwoMainStreamMapCanvasManager::CheckMapBottomUI(true)
                                                      : CMainStreamMapCanvasManager::CheckMapBottomUI(true);
    if (hadPanel || FoldChapterList()) return;
    const TutorialManager& tutorial = TutorialManager::Instance();
    if (!tutorial.IsTutorial || tutorial.CurrentStep >= StepThatOpensLobby()) {
        RememberStory();
        CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
    } else if (tutorial.CurrentStep == TutorialSteps::FirstStory)
        CMainStreamMapCanvasManager::Instance()->GetTutoObj()->InChildren<TutorialMap>(true)->TutoSkip();
    else Utility::ShowExitPopup();
}

// Missions: whoever leaves one loses what it cost.
static Async<bool> AgreesTo(std::string question) {
    TimeStopped whileAsked;
    co_return co_await CPopupManager::AskToGiveUp(question, "Common_Mission_End")->Confirmed();
}

Async<> NavigationManager::AskToGiveUp(std::string question) {
    if (!co_await AgreesTo(question)) co_return;
    CorvaneLog::SendCorvaneLog_Mission_Result(nullptr, LogMissionResult::GivenUp, 0);
    CorvaneLog::SendCorvaneLog_Mission_Fail(LogFailAction::GivenUp, CurrentLogStageMode());
    co_await IsGranted(ReturnToMissionEntry());
}

// Without a mission there is no entry page to return to, so the player gets the map.
template <class Missions, auto showEntry> static Async<> ReloadAndEnter() {
    auto mission = Missions::Instance().Current.Data;
    if (auto chapter = Missions::GetCurrentChapter()) co_await Missions::Load(chapter->Index, true);
    if (mission) showEntry(mission->Index);
    else CMainStreamManager::EnableMapUI();
}

Async<> NavigationManager::ReturnToMissionEntry() {
    TimeStopped whileLoading; // Otherwise the mission could come to its result meanwhile.
    if (IsEventStage()) {
        co_await EventStageMissionManager::Load();
        CMainStreamManager::EventStageEnableMissionUI();
    } else if (IsSecondSeason()) {
        co_await ReloadAndEnter<AnotherTwoMissionManager, CMainStreamManager::AnotherTwoEnableMissionUI>();
    } else {
        co_await ReloadAndEnter<MissionManager, CMainStreamManager::EnableMissionUI>();
    }
}

Async<> NavigationManager::ReturnToEventMap() {
    co_await EventStageMissionManager::Load();
    CMainStreamManager::EnableMapUI();
}

} // namespace game
