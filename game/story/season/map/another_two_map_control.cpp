/*
 * Prepares the map screen, then hands control either to a pending mission or to the map panel and
 * chapter list. Init does the shared work first, such as the title, the background sets and the
 * content checks, and leaves that choice to DirectMoveToMissionOrMap. When no mission is pending,
 * the chapter list is wired to the panel, so choosing a chapter builds that chapter's wheel.
 */
#include "game/story/season/map/another_two_map_control.h"
#include "engine/anim/clip_player.h"
#include "engine/core/component.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "game/app/helpers/add_template.h"
#include "game/common/types/ids.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/shared_parameter.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/shop/magic/popup_shop_magic_tutorial.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/map/another_two_chapter_list_panel_control.h"
#include "game/story/season/map/another_two_map_panel.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/widgets/select_item_control.h"

namespace game {

DESCRIBE(AnotherTwoMapControl, MapControlBase, FIELD(MapBgSelect, "BackGround"), FIELD(MapMaskBgSelect), FIELD(MapMaskBgBottomSelect),
         FIELD(MapPanel), FIELD(ChapterListPanel), FIELD(m_Fx_MapBG), FIELD(m_obj_BgObjectList));

void AnotherTwoMapControl::Init() {
    CloseTooltips();
    auto chapter = AnotherTwoMissionManager::GetCurrentChapter();
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->Show(HUD_TYPE::SUB, chapter ? chapter->ChapterTitle : "");
        hud->ChangeTitleColor(StyleColor("paper"));
    }
    CSharedParameter::Instance().CurrentScene = CSceneId::MAIN_STREAM_MAP_SCENE;
    if (m_Fx_MapBG) {
        m_Fx_MapBG->Play("Fx_Another2_Map");
        m_Fx_MapBG->SetLoops(true);
    }
    SetBgObject();
    CheckAlreadyOpenedContent();
    CheckWillOpenContent();
    DirectMoveToMissionOrMap();
    GetBottomUIControl()->SetTodayConditionBuff();
    // The shop is introduced once the season's mission tutorial is completed, and only until its
    // own step is saved as completed.
    if (TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission) &&
        !TutorialManager::IsCompletedRandomTutorial(SideTutorials::MagicShopOpening))
        RunWhileAlive(IntroduceMagicShop());
}

// The step is saved only after the player's answer. If the popup does not appear, or the routine
// ends early, the next arrival starts the introduction again.
Async<> AnotherTwoMapControl::IntroduceMagicShop() {
    Ref<Object> button = GetBottomUIControl()->GetMagicShopBtn();
    button->SetActive(true);
    Ref<PopupShopMagicTutorial> tutorial = ShopPopups::ShowShopMagicTutorial(SideTutorials::MagicShopOpening, button);
    if (!tutorial) co_return;
    co_await tutorial->Answer();
    co_await TutorialManager::SaveTutorialRandom(SideTutorials::MagicShopOpening, false);
}

// The layer is found as the parent of the first anchor, so the list must hold at least one.
Ref<Object> AnotherTwoMapControl::GetBgObject() const { return &m_obj_BgObjectList.at(0)->Parent(); }

// The sets are those of the chapter that was played last, whichever is shown.
void AnotherTwoMapControl::SetBgObject() {
    auto chapter = AnotherTwoDataManager::GetChapterOfMission(AnotherTwoMissionManager::GetLastPlayMissionIndex());
    // Init runs again on later arrivals. Sets that already stand are kept, as a second pass would
    // stack copies on the same anchors.
    if (!chapter || !m_TempBgObList.empty()) return;
    int number = 0;
    for (Ref<Object> anchor : m_obj_BgObjectList) {
        // The number rises even for an anchor whose set cannot be made: the third anchor asks for
        // _Set03 whether or not _Set02 was found.
        std::string path = Format("{0}/{1}_Set0{2}", CPrefabPath::ANOTHER_TWO_BG_OBJECT, chapter->Chapter_Objet_ID, ++number);
        if (Ref<Object> set = AddTemplate(anchor, path)) m_TempBgObList.push_back(set);
    }
}

void AnotherTwoMapControl::DirectMoveToMissionOrMap() {
    // A pending mission takes over at once, and then neither the panel nor the chapter list is set
    // up here.
    if (OpenPendingMission<AnotherTwoMissionManager>()) return;
    SetActive(true);
    MapPanel->SetMapMoveObj(GetBgObject());
    // Bound before the list's Init, so that a chapter chosen during Init already reaches the
    // panel.
    ChapterListPanel->MapSelectFunc.Bind(this, [this](long chapter) { MapPanel->InitMap(chapter); });
    ChapterListPanel->Init();
    for (Ref<SelectItemControl> picker : {MapBgSelect, MapMaskBgSelect, MapMaskBgBottomSelect}) picker->Select(0);
    HideLoadingScreen();
}

void AnotherTwoMapControl::OpenMissionPages(long mission) { CMainStreamManager::AnotherTwoEnableMissionUI(mission); }

Async<> AnotherTwoMapControl::ReloadPlays() {
    auto chapter = AnotherTwoMissionManager::GetCurrentChapter();
    return chapter ? AnotherTwoMissionManager::Load(chapter->Index, true) : Async<>();
}

} // namespace game
