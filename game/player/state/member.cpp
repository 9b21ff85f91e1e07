/*
 * Fills a member's clothing slots, keeps the intimacy from before a change, and looks up what a
 * slot holds.
 */
#include "game/player/state/member.h"
#include <algorithm>

namespace game {

using enum COSMETIC_ITEM_TYPE;

CMember::CMember(MEMBER_TYPE type) : MemberType(type) {
    // Both maps get an entry for these five kinds, which is how an empty slot differs from a kind
    // without one.
    for (COSMETIC_ITEM_TYPE slot : {COSMETIC_ONEPIECE, COSMETIC_HEAD, COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_BG})
        equip_cosmetic_Dic[slot] = default_cosmetic_Dic[slot] = -1;
}

void CMember::KeepIntimacy() {
    preIntimacy = Intimacy;
    preIntimacyMax = Intimacy_Max;
    preIntimacyLevel = IntimacyLevel;
}

static long CosmeticIn(const std::map<COSMETIC_ITEM_TYPE, long>& slots, COSMETIC_ITEM_TYPE slot) {
    // Uses find, since operator[] would insert an entry and cannot be called on a const map.
    auto found = slots.find(slot);
    return found == slots.end() ? 0 : found->second;
}

long CMember::GetEquipCosmeticID(COSMETIC_ITEM_TYPE type) const { return CosmeticIn(equip_cosmetic_Dic, type); }

long CMember::GetDefaultCosmeticID(COSMETIC_ITEM_TYPE type) const { return CosmeticIn(default_cosmetic_Dic, type); }

} // namespace game
