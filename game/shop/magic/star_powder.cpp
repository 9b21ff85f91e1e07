/*
 * Turns the member and ability numbers of a powder into names and puts them into texts.
 */
#include "game/shop/magic/star_powder.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"

namespace game {

// The length comes from the array's type. A negative index is ruled out before the cast to size_t,
// which would make it huge.
template <size_t count> static std::string TextAt(const char* const (&keys)[count], int index) {
    return index >= 0 && size_t(index) < count ? GetString(keys[index]) : "";
}

bool IsTranscendPowder(const CNormalItemAttr& item) { return item.IsStarPowder() && item.Rare == ITEM_RARE_LIMIT::ITEM_RARE_TRANSCEND; }

std::string PowderText(const std::string& key, const CNormalItemAttr& powder) {
    // Abilities count from 1 and the table from 0, so 1 reads entry 0, and 0 gives an empty name.
    std::string text = GetStringFormat(key, MemberNameOf(powder.Item_Value), TextAt(CSysDefines::ABILITY_NAME_KEY, powder.Item_Value2 - 1));
    // An empty result falls back to the key itself.
    return text.empty() ? key : text;
}

std::string MemberNameOf(int member) { return TextAt(CSysDefines::MEMBER_NAME_ID, member); }

} // namespace game
