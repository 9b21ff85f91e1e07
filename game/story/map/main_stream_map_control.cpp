/*
 * Init serves the header and the bottom bar first, then DirectMoveToMissionOrMap either leaves for
 * a pending card mission or builds the visible map. The chapter list drives the wheel through
 * MapSelectFunc, and the wheel reports back through UpdateFunc. IsMemberStory decides on the
 * phone's colours and the backgrounds, so the chapter in play must be set before Init runs.
 */
#include "game/story/map/main_stream_map_control.h"
#include "engine/scene/styles.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/shared_parameter.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/story/map/chapters/chapter_list_panel_control.h"
#include "game/story/map/map_helpers.h"
#include "game/story/map/wheel/map_panel_control.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

DESCRIBE(MainStreamMapControl, MapControlBase, FIELD(MapBgSelect, "BackGround"), FIELD(MapMaskBgSelect), FIELD(MapMaskBgBottomSelect),
         FIELD(MapPanel), FIELD(ChapterListPanel), FIELD(ChapterUI), FIELD(ImageMobile), FIELD(TextMobile));

void MainStreamMapControl::Init() {
    CloseTooltips();
    ShowStoryHeader();
    CSharedParameter::Instance().CurrentScene = CSceneId::MAIN_STREAM_MAP_SCENE;
    CheckAlreadyOpenedContent();
    CheckWillOpenContent();
    DirectMoveToMissionOrMap();
    if (IsMemberStory()) {
        TextMobile->SetColor(StyleColor("map-phone-text"));
        for (Ref<Image> image : ImageMobile) image->SetColor(StyleColor("map-phone"));
    }
    GetBottomUIControl()->SetTodayConditionBuff();
}

// The map, or a pending mission.

void MainStreamMapControl::DirectMoveToMissionOrMap() {
    // With a pending card mission the method ends here: neither the chapter list nor the
    // background is set up, and the loading screen is not hidden by this method.
    if (OpenPendingMission<MissionManager>()) return;
    SetActive(true);
    InitChapterList();
    InitMapBG();
    HideLoadingScreen();
    if (TutorialManager::Instance().CurrentStep == TutorialSteps::CardLevelUpBegun) cardManagementMove = MoveToCardManagement();
}

Async<> MainStreamMapControl::MoveToCardManagement() {
    co_await AfterArrival();
    MissionManager::NavigateToCardManagement();
}

void MainStreamMapControl::InitChapterList() {
    // Both callbacks are bound before the list's Init, so a chapter selected during Init already
    // reaches the wheel.
    MapPanel->UpdateFunc.Bind(this, &Self::OnMapBuilt);
    ChapterListPanel->MapSelectFunc.Bind(this, [this](long chapterIndex) { MapPanel->InitMap(chapterIndex); });
    ChapterListPanel->Init();
}

void MainStreamMapControl::OnMapBuilt() {
    if (ChapterUI->IsActive()) GetBottomUIControl()->TutorialStateCheck();
}

void MainStreamMapControl::InitMapBG() {
    // The binding covers later changes of member, and the direct call sets the look for the
    // present one.
    MissionManager::Instance().MemberType.BindChanges(this, &Self::SetBG);
    SetBG();
}

void MainStreamMapControl::SetBG() {
    constexpr int GroupLook = 0, MemberLook = 1;
    // All three layers take the same index, 0 for the group and 1 for any member.
    for (Ref<SelectItemControl> picker : {MapBgSelect, MapMaskBgSelect, MapMaskBgBottomSelect})
        picker->Select(IsMemberStory() ? MemberLook : GroupLook);
}

// For the tutorials.

void MainStreamMapControl::PlayLastSlotEffect() { MapPanel->PlayLastSlotEffect(); }

Ref<Object> MainStreamMapControl::GetTutoTargetSlot() const { return MapPanel->GetTutoTargetSlot(); }

} // namespace game
