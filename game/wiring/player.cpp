// What the player's state asks of the features.
#include "game/collections/closet/cosmetic_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/player/items/ability_buff.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include <algorithm>

namespace game {

void CMemberManager::OnIntimacyLevelUp(MEMBER_TYPE member, int level) { CorvaneLog::SendCorvaneLog_IntimacyLevelUp(member, level); }

// Sticker records hold more than an id, such as scale and depth. If the saved ones carry the given
// ids in the same order, they are taken over whole, with their placement. Any other list, even the
// same ids reordered, drops them and starts from default placements.
void CMember::SetCosmeticStickerData(const std::vector<long>& ids) {
    auto placed = CCosmeticManager::LoadStickersData(MemberType);
    if (!ids.empty() && std::ranges::equal(placed, ids, {}, &CosmeticStickerData::gdid)) {
        equip_cosmetic_sticker_Data = placed;
        return;
    }
    CCosmeticManager::RemoveStickerData(MemberType);
    equip_cosmetic_sticker_Data.clear();
    for (long id : ids) {
        // Depth counts from 1 in list order, so ids {7, 9} get depths 1 and 2.
        int depth = int(equip_cosmetic_sticker_Data.size()) + 1;
        equip_cosmetic_sticker_Data.push_back({.gdid = id, .scale = {1, 1}, .depth = depth});
    }
    // An empty list saves nothing, because the removal above is already the result.
    if (!ids.empty()) CCosmeticManager::SaveStickersDataToClient(MemberType, equip_cosmetic_sticker_Data);
}

bool IsTodayConditionApplied() {
    if (IsSecondSeason()) return AnotherTwoMissionManager::Instance().isTodayconditionApply;
    return MissionManager::Instance().isTodayconditionApply;
}

} // namespace game
