#include "game/player/state/member.h"
#include "game/collections/closet/cosmetic_manager.h"
#include <algorithm>

namespace game {

using enum COSMETIC_ITEM_TYPE;

CMember::CMember(MEMBER_TYPE type) : MemberType(type) {
    for (COSMETIC_ITEM_TYPE slot : {COSMETIC_ONEPIECE, COSMETIC_HEAD, COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_BG})
        equip_cosmetic_Dic[slot] = default_cosmetic_Dic[slot] = -1;
}

void CMember::KeepIntimacy() { preIntimacy = Intimacy, preIntimacyMax = Intimacy_Max, preIntimacyLevel = IntimacyLevel; }

static long At(const std::map<COSMETIC_ITEM_TYPE, long>& slots, COSMETIC_ITEM_TYPE slot) {
    auto found = slots.find(slot);
    return found == slots.end() ? 0 : found->second;
}
long CMember::GetEquipCosmeticID(COSMETIC_ITEM_TYPE type) const { return At(equip_cosmetic_Dic, type); }
long CMember::GetDefaultCosmeticID(COSMETIC_ITEM_TYPE type) const { return At(default_cosmetic_Dic, type); }

void CMember::SetCosmeticStickerData(const std::vector<long>& ids) {
    auto placed = CCosmeticManager::LoadStickersData(MemberType);
    if (!ids.empty() && std::ranges::equal(placed, ids, {}, &CosmeticStickerData::gdid)) {
        equip_cosmetic_sticker_Data = placed;
        return;
    }
    CCosmeticManager::RemoveStickerData(MemberType);
    equip_cosmetic_sticker_Data.clear();
    for (long id : ids) {
        int depth = int(equip_cosmetic_sticker_Data.size()) + 1;
        equip_cosmetic_sticker_Data.push_back({.gdid = id, .scale = {1, 1}, .depth = depth});
    }
    if (!ids.empty()) CCosmeticManager::SaveStickersDataToClient(MemberType, equip_cosmetic_sticker_Data);
}

} // namespace game
