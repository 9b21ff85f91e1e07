/*
 * Shows the title card of a story mission and starts its scene. SetData fills the card, keeps the
 * mission in _data or _anotherTwoData and begins the attempt; GoToScene then starts whichever is
 * set, looking at _data first. The start runs as a coroutine on MissionManager, because the card
 * is gone before the answer arrives. StartScene handles both kinds of mission, and its refusal
 * path undoes what GoToScene and the loading screen changed.
 */
#include "game/story/missions/pages/popup_scene_title.h"
#include "engine/core/async.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/common/types/main_stream_type.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/net/packet/is_granted.h"
#include "game/player/state/player.h"
#include "game/scenario/scenario_director.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/current_play.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupSceneTitle::Kind = POPUP_TYPE::SCENE_TITLE;
DESCRIBE(PopupSceneTitle, Popup, FIELD(_sceneName, "SceneName"), FIELD(_sceneNumber, "ScenarioIcon/NumberText"),
         FIELD(_sceneTitle, "Title/Text"), FIELD(_background, "Background"), FIELD(storyIcon, "ScenarioIcon/Icon_1"),
         FIELD(movieIcon, "ScenarioIcon/Icon_2"));

// Hiding the back button does not stop the back key, so Init and OnBackKeyPress both ask this.
static bool IsFirstTutorial() {
    return TutorialManager::Instance().IsTutorial && CPlayer::Instance().TutorialStep == TutorialSteps::NewPlayer;
}

// Called once the scene is granted or the player goes back, but not after a refusal, since the
// card is then shown again.
static void UnloadPictures() { ResourceLoadHelper::UnloadAssetBundle(CAssetBundlePath::MISSION_DESCRIPTION); }

// The loading screen closes every popup, so this belongs to no card. After a refusal the player is given the card again.
template <class Mission> static Async<> StartScene(std::shared_ptr<const Mission> mission, Async<> start) {
    CStaticCanvas::Instance()->LoadingActivate(true);
    if (co_await IsGranted(std::move(start))) co_return UnloadPictures();

    // GoToScene stopped the background sound, so the map music has to be started again here.
    CStaticCanvas::Instance()->LoadingActivate(false);
    CMainStreamMapCanvasManager::PlayMapMusic();
    // The popup on top is remembered before the card opens, because afterwards the card could be
    // the current one. It is then raised above the card, so that the player sees it first.
    Ref<Popup> error = CPopupManager::GetCurrentPopup();
    StoryPopups::ShowSceneTitle(mission);
    if (error) CPopupManager::ToFront(error);
}

void PopupSceneTitle::Init() {
    // The guard is a member, so it ends with the popup at the latest.
    music.emplace();
    GetObject().Find("BtnNext")->GetOrAdd<Button>()->Bind(this, &Self::GoToScene);
    Ref<Button> back = Find<Button>("BackButton");
    back->Bind(this, &Self::OnBackKeyPress);
    back->SetActive(!IsFirstTutorial());
    CPopupManager::RemoveMobileNoti();
}

void PopupSceneTitle::SetIcons(int kind) {
    // This kind leaves both icons as they are. Any other value shows at most one of them.
    if (kind == MissionData::MISSION_ATT_MISSION) return;
    storyIcon->SetActive(kind == MissionData::MISSION_ATT_SCENARIO);
    movieIcon->SetActive(kind == MissionData::MISSION_ATT_SCENARIO_MOVIE);
}

void PopupSceneTitle::SetData(std::shared_ptr<const MissionData> mission) {
    if (!mission) return;
    _data = mission;
    bool isMembers = MissionManager::Mission_SceneType() == SCENE_MISSION_MEMBERSCENARIO;
    _sceneNumber->SetText(mission->GetMissionNumberTitle());
    SetIcons(mission->GetIcon());
    _sceneName->SetText(GetString(isMembers ? "Common_MemberStory_Title" : "QueltStory_Title_001"));
    _sceneTitle->SetText(mission->GetTitle());
    ResourceLookups::GetSprite(mission->Mission_SceneTitle_Image(), _background, false);
    BeginAttempt(*mission);
}

void PopupSceneTitle::SetData(std::shared_ptr<const AnotherTwoData> mission) {
    // The chapter is required as well, because the scene name comes from it. The check stands
    // before the first assignment, so a refused mission leaves the card untouched.
    if (!mission || !mission->Chapter) return;
    _anotherTwoData = mission;
    _sceneNumber->SetText(mission->GetMissionNumberTitle());
    SetIcons(mission->GetIcon());
    _sceneName->SetText(GetString(mission->Chapter->ChapterTitle));
    _sceneTitle->SetText(mission->GetTitle());
    ResourceLookups::GetSprite(mission->StageImage, _background, false);
    AnotherTwoMissionManager::BeginAttempt(*mission);
}

void PopupSceneTitle::GoToScene() {
    // A press that arrives once the card is no longer open must not start the scene.
    if (!CPopupManager::IsOpen(this)) return;
    CSoundManager::PlayTouchSound();
    CSoundManager::StopSound(SoundCategory::Background);
    MissionManager& missions = MissionManager::Instance();
    if (_data) {
        // MissionManager owns the coroutine; bound to this popup, it would end when the loading
        // screen closes the card. The shared pointer passed along keeps the mission for a possible
        // second showing.
        missions.RunWhileAlive(StartScene(_data, MissionManager::ChangeSceneToScenario(_data->Index)));
    } else if (_anotherTwoData) {
        ScenarioDirector::SetSceneName(_anotherTwoData);
        missions.RunWhileAlive(StartScene(_anotherTwoData, AnotherTwoMissionManager::ChangeSceneToScenario(_anotherTwoData->Index)));
    }
}

void PopupSceneTitle::OnBackKeyPress() {
    if (IsFirstTutorial()) return;
    CSoundManager::PlayTouchSound();
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->Show(HUD_TYPE::SUB);
        hud->SetActiveContentTitle(true);
    }
    CMainStreamManager::HideMapUI(true, IsSecondSeason() ? MAIN_STREAM_TYPE::Another_Two : MAIN_STREAM_TYPE::Main_Stream);
    // The card closes before its picture bundle is unloaded.
    Close();
    UnloadPictures();
}

} // namespace game
