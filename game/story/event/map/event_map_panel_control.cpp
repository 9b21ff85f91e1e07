/*
 * Builds the wheel from the manager's list of missions and fills the strip above it. A single pass
 * over the list creates the markers in order and counts the missions with stars; that count
 * decides which markers are open, which one is marked as new and where the wheel comes to rest.
 * The panel also remembers the revision of the list it stands for, and passes it on when the list
 * is to be forgotten.
 */
#include "game/story/event/map/event_map_panel_control.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/defines.h"
#include "game/common/types/reward_type.h"
#include "game/data/shared_parameter.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/map/event_map_object_control.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/story/missions/mission_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(EventStageMapPanelControl, MapPanelControl, FIELD(m_Image_MoneyIcon, "../UI/Top/Money/Icon"),
         FIELD(m_Text_MoneyValue, "../UI/Top/Money/Text"), FIELD(obj_StringBox, "../UI/Notice"), FIELD(m_Button_Shop, "../UI/Top/Shop"),
         FIELD(m_Button_Help, "../UI/Top/Help"));

void EventStageMapPanelControl::InitMap() {
    InitMap(EventStageMissionManager::Instance().MissionEventStageData.value().chapter);
    SetEventstageTopinfomation();
    SetTopMoney();
    HideChapterButtons();
    MissionManager::GetCurrentChapter(); // The bottom bar and the mission pages need a loaded chapter of the story.
}

// A marker is open if it has stars, or if all before it have.
void EventStageMapPanelControl::InitMap(long chapterIndex) {
    const EventStageMissionManager& event = EventStageMissionManager::Instance();
    CSharedParameter::SetChapterNumber(false, int(chapterIndex));
    // Noted together with the list that is read below, so that OnDestroy names the list these
    // markers came from.
    listRevision = event.ChapterListRevision;
    MapScroll->Init();
    MapScroll->AddToFunc(this, [this](WheelTurn turn) { TurnDecorations(turn.delta); });

    std::vector<Ref<EventStageMapObjectControl>> markers;
    int cleared = 0;
    for (const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage : event.ChapterDataList) {
        int index = int(markers.size());
        // Counted before the comparison below, so for a mission without stars cleared == index
        // holds just when all before it have some. With stars of 3, 1, 0 and 0 the count runs 1,
        // 2, 2, 2: index 2 is open, and index 3 is closed.
        if (stage.stars_max > 0) ++cleared;
        markers.push_back(AddStageMarker(stage, index + 1, stage.stars_max > 0 || cleared == index));
    }
    int count = int(markers.size());
    // In the same example cleared is 2, so the third marker is the new one. If all four had stars,
    // cleared would equal count and no marker would be marked.
    if (cleared < count) markers[cleared]->SetNew();
    // With all missions cleared the count lies one past the last marker, so 4 of 4 is brought back
    // to index 3.
    MapScroll->RotateToMaxPosition(std::min(cleared, count - 1));
}

// Without this, OnDestroy would still name the list that the reload has replaced.
void EventStageMapPanelControl::OnListReloaded() { listRevision = EventStageMissionManager::Instance().ChapterListRevision; }

Ref<EventStageMapObjectControl> EventStageMapPanelControl::AddStageMarker(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage, int number,
                                                                          bool isOpen) {
    Ref<Object> item = MapScroll->CreateAndGetNewItem();
    MapScroll->AddItem(item);
    Ref<EventStageMapObjectControl> marker = item->InChildren<EventStageMapObjectControl>(true);
    marker->Init();
    marker->SetData(stage, number);
    // The record's type number is cast as it stands, so SlotState must keep the same numbering as
    // the server.
    marker->SetMapStageSlot(EventStageMapObjectControl::SlotState(stage.type), isOpen);
    // The order of the list decides the item and the number. The record's position only places the
    // marker within its item.
    marker->PlaceIn(*item, stage.position);
    return marker;
}

void EventStageMapPanelControl::SetEventstageTopinfomation() {
    const EventStageMissionManager& event = EventStageMissionManager::Instance();
    ResourceLookups::GetSprite(event.MissionEventStageData.value().icon, m_Image_MoneyIcon, false);
    // A dungeon stage shows neither the notice nor the shop, while the help button is left as it
    // is for both.
    obj_StringBox->SetActive(!event.m_isDungeonStage);
    m_Button_Shop->SetActive(!event.m_isDungeonStage);
    m_Button_Shop->Bind(this, OpenEventShop, EventRest);
    m_Button_Help->Bind(this, OpenEventRules, EventRest);
}

void EventStageMapPanelControl::SetTopMoney() {
    Ref<CItem> coins = CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, CDefines::GetConfigureValue(CONFIGURE_TYPE::EVENT_STAGE_COIN));
    // A missing item record counts as 0 coins.
    m_Text_MoneyValue->SetText(std::to_string(coins ? coins->ItemCount : 0));
}

// The next map asks the server for its missions again.
void EventStageMapPanelControl::OnDestroy() {
    // At shutdown the manager may already be gone, so it is left alone then.
    if (!Stage::IsQuitting()) EventStageMissionManager::ForgetChapterList(listRevision);
}

} // namespace game
