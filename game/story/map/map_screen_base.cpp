/*
 * MapScreenBase owns a single map object, which ShowMap builds or reuses and Release destroys,
 * while MapControlBase works on the parts inside it. Expired plays are remembered in a flag and
 * loaded again only when the map can show them, either at once or at the next ShowMap. Steps that
 * follow an arrival or wait for popups run as coroutines.
 */
#include "game/story/map/map_screen_base.h"
#include "engine/core/time.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/navigation/content_open_data.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/records/reward_db.h"
#include "game/net/packet/is_granted.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/story/current_play.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/story/map/wheel/map_marker.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <utility>

namespace game {

DESCRIBE(MapControlBase, Component, FIELD(BottomUI));
DESCRIBE(MapScreenBase, ICanvasManager, FIELD(safeArea, "SafeArea"));

Async<> MapControlBase::RenewPlays() {
    if (!co_await IsGranted(ReloadPlays())) co_return;
    for (Ref<MapMarker> marker : GetObject().AllInChildren<MapMarker>(true)) marker->ShowPlaysLeft();
}

Async<> MapControlBase::ReloadPlays() {
    auto chapter = MissionManager::GetCurrentChapter();
    return chapter ? MissionManager::Load(chapter->Index, true) : Async<>();
}

Ref<MapBottomUIControl> MapControlBase::GetBottomUIControl() const { return BottomUI->Get<MapBottomUIControl>(); }

void MapControlBase::CheckAlreadyOpenedContent() {
    Ref<CMainStreamManager> manager = CMainStreamManager::GetInstance();
    if (!manager) return;
    Ref<MapBottomUIControl> bar = GetBottomUIControl();
    for (const ContentOpenData& content : manager->AlreadyOpenedContentList) bar->AlreadyOpenContent(content.ContentsNumber);
    bar->CheckShowBtnBadge();
    // Cleared once the bar has received every entry, so the next arrival does not hand over the
    // same contents again.
    manager->AlreadyOpenedContentList.clear();
}

void MapControlBase::CheckWillOpenContent() { GetBottomUIControl()->CheckWillOpenContent(); }

bool MapControlBase::DisableMapBottomUI(bool close) { return GetBottomUIControl()->ActiveOpenMenuObject(close); }

// The wait is a fixed count of eight frame ends and not a signal from the navigation, so its
// length in seconds varies with the frame rate.
Async<> MapControlBase::AfterArrival() {
    constexpr int Frames = 8;
    for (int frame = 0; frame < Frames; ++frame) co_await EndOfFrame();
}

Async<> MapControlBase::MoveToMission(long mission) {
    co_await AfterArrival();
    SetActive(false);
    OpenMissionPages(mission);
}

void MapControlBase::OpenMissionPages(long mission) { CMainStreamManager::EnableMissionUI(mission); }

void MapScreenBase::OnWake() { DataExpiry::Count().BindChanges(this, &Self::OnDataExpired); }

void MapScreenBase::OnDataExpired() {
    havePlaysExpired = true;
    RenewExpiredPlays();
}

void MapScreenBase::RenewExpiredPlays() {
    // The exchange must stay last in this condition. The flag is then cleared only if a map exists
    // and the screen is active; an expiry while the screen is hidden stays noted until ShowMap
    // calls this again.
    if (!MapGameObject || !GetObject().IsActive() || !std::exchange(havePlaysExpired, false)) return;
    Ref<MapControlBase> map = MapGameObject->InChildren<MapControlBase>(true);
    map->RunWhileAlive(map->RenewPlays());
}

// A link may lead from one story's map to another's. Their screens are components of one root.
void MapScreenBase::CloseOtherMaps() {
    for (Ref<MapScreenBase> other : GetObject().All<MapScreenBase>()) {
        // Without this test the screen would release its own map, which ShowMap means to reuse.
        if (other == this) continue;
        other->Release();
        other->SetEnabled(false);
    }
}

void MapScreenBase::ShowMap(const char* templatePath) {
    CloseOtherMaps();
    SetEnabled(true);
    // An existing map is kept as it is, and the template path then has no effect.
    // RenewExpiredPlays has to follow, since it does nothing without a map object.
    if (!MapGameObject) MapGameObject = AddTemplate(safeArea, templatePath);
    MapGameObject->SetActive(true);
    RenewExpiredPlays();
}

void MapScreenBase::ShowMapParts(std::initializer_list<const char*> paths, bool show) {
    if (!MapGameObject) return;
    for (const char* path : paths) GameObjectHelperUtils::SetGameObjectActive(MapGameObject->Find(path), show);
}

// Two tutorials open as soon as the map shows, and lead away from it. The reward flies above them, since the header can still be seen.
static bool IsCoveredByPopup() {
    bool isLeadingAway =
        CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_AGENCY) || CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_PHOTOALBUM);
    // Either of the two tutorials lifts the block as a whole, even if a further popup is open
    // beside it.
    return CPopupManager::HasSomePopup() && !isLeadingAway;
}

Async<> MapScreenBase::ShowSceneReward() {
    constexpr double SettleSeconds = 0.5;
    std::optional<RewardDB> reward = TakeSceneReward();
    if (!reward || AllGainsOf(*reward).empty()) co_return;
    // A tutorial's popup closes when it leads away from the map, so the map must stay for a moment.
    auto isBusy = [] { return IsCoveredByPopup() || NavigationManager::IsOnTheWay(); };
    AlarmsHeldBack alarms; // A notification would cover the header, to which the reward flies.
    // The state is tested again after the pause. If a popup opens 0.3 seconds into it, the loop
    // waits for that popup to close and then for another full half second.
    do {
        co_await Until([isBusy] { return !isBusy(); });
        co_await Seconds(SettleSeconds);
    } while (isBusy());
    PlayReward(*reward, RewardOrder::AsRecorded);
    // This wait also keeps `alarms` in scope, so notifications stay held back until the reward
    // effect is over.
    co_await Until([] { return !CPopupManager::IsRewardEffectPopup(); });
}

bool MapScreenBase::IsBottomMenuOpen(bool close) const {
    return MapGameObject && MapGameObject->InChildren<MapControlBase>(true)->DisableMapBottomUI(close);
}

void MapScreenBase::Release() {
    // The field is emptied before the object is destroyed, so a further Release, such as the one
    // from OnDestroy, finds nothing left to do.
    if (MapGameObject) std::exchange(MapGameObject, {})->Destroy();
}

} // namespace game
