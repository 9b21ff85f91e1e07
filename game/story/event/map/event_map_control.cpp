/*
 * Prepares the event's map at an arrival: the look, the header, then either a pending mission or
 * the wheel of markers. On arrival the missions are fetched only if the manager holds none, and
 * the panel is built after that wait, so the markers may not exist yet when Init returns. The
 * title colour is set on the HUD that other screens share, and is put back when the map is
 * disabled.
 */
#include "game/story/event/map/event_map_control.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/image.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/map/event_map_panel_control.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/widgets/mission_ui.h"

namespace game {

using enum EVENT_STAGE_DATA_KEY;

DESCRIBE(ESMainStreamMapControl, MapControlBase, FIELD(m_BG_Base, "BackGround/EventStageBG"), FIELD(m_BG_Mask, "MaskBG/Top"),
         FIELD(m_BG_Mask_Bottom, "MaskBG/Bottom"), FIELD(m_Image_Circle, "BackGround/Circle"), FIELD(MapPanel, "Panel"));

void ESMainStreamMapControl::Init() {
    CloseTooltips();
    Dress();
    ShowHeader();
    CSharedParameter::Instance().CurrentScene = CSceneId::MAIN_STREAM_MAP_SCENE;
    DirectMoveToMissionOrMap();
    GetBottomUIControl()->SetTodayConditionBuff();
}

void ESMainStreamMapControl::OnDisable() { RestoreHudTitleColor(); }

void ESMainStreamMapControl::Dress() {
    ApplyEventSprite(m_BG_Base, Event_Stage_List_BG);
    ApplyEventSprite(m_BG_Mask, Event_Stage_List_BG_Top_Mask);
    ApplyEventSprite(m_BG_Mask_Bottom, Event_Stage_List_BG_Bottom_Mask);
    ApplyEventSprite(m_Image_Circle, Event_Stage_List_Deco);
    // Init can run again on the same map, and the check keeps a second effect from being stacked
    // on the first.
    if (!m_BG_Effect) m_BG_Effect = AddEventEffect(GetObject().Find("BackGround"), Event_Stage_BG_Effect);
}

void ESMainStreamMapControl::ShowHeader() {
    Ref<HUDManager> hud = HUDManager::Instance();
    if (!hud) return;
    // The event's data must be set before the map opens, since value() throws on an empty
    // optional.
    hud->Show(HUD_TYPE::SUB, EventStageMissionManager::Instance().MissionEventStageData.value().main_title);
    // An event that gives no colour leaves the title as the HUD shows it.
    if (std::optional<Color> color = EventColor(Event_Stage_List_Font_Color)) hud->ChangeTitleColor(*color);
}

void ESMainStreamMapControl::DirectMoveToMissionOrMap() {
    // A pending mission takes the place of the wheel. InitChapterList does not run then, so the
    // loading screen has to be closed here.
    if (OpenPendingMission<MissionManager>()) return HideLoadingScreen();
    SetActive(true);
    RunWhileAlive(InitChapterList());
    InitMapBG();
}

// Without its missions the map is of no use, so a refusal leads back to the front page.
Async<> ESMainStreamMapControl::InitChapterList() {
    bool isLoaded = !EventStageMissionManager::Instance().ChapterDataList.empty();
    if (!isLoaded) isLoaded = co_await IsGranted(EventStageMissionManager::Load());
    // Stands after the wait and before the branch, so the loading screen closes on a refusal too.
    HideLoadingScreen();
    if (isLoaded) MapPanel->InitMap();
    else NavigationManager::GotoContent(CUIId::EVENT_STAGE);
}

Async<> ESMainStreamMapControl::ReloadPlays() {
    co_await EventStageMissionManager::Load();
    // Has to follow the wait, or the panel would take over the revision of the old list.
    MapPanel->OnListReloaded();
}

void ESMainStreamMapControl::InitMapBG() {
    MissionManager::Instance().MemberType.BindChanges(this, &Self::SetBG);
    // Called once directly, so the background is right before the member type first changes.
    SetBG();
}

void ESMainStreamMapControl::SetBG() { m_BG_Base->SetActive(bool(m_BG_Base->GetSprite())); }

} // namespace game
