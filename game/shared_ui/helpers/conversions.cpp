/*
 * Converts gacha rewards into reward entries, enum names into their values, and a placeholder into
 * the player's name. The functions are independent of each other and keep no state.
 */
#include "game/shared_ui/helpers/conversions.h"
#include "engine/text/markup.h"
#include "engine/text/utf.h"
#include "game/common/records/gacha_records.h"
#include "game/player/state/player.h"

namespace game {

std::vector<CIntimacyReward> Conversions::ToIntimacyReward(const std::vector<GachaReward>& rewards) {
    std::vector<CIntimacyReward> entries;
    for (const GachaReward& reward : rewards) {
        // Only the first kind found in a reward is used, in the order of these branches. A reward
        // with none of them adds a default entry.
        if (!reward.items.empty()) {
            for (const RewardDB::itemReward& item : reward.items) entries.push_back({REWARD_TYPE::NONE, item.gdid, item.cnt});
        } else if (!reward.costums.empty()) {
            for (const RewardDB::costumeReward& costume : reward.costums) entries.push_back({REWARD_TYPE::NONE, costume.gdid, costume.cnt});
        } else if (reward.gold > 0) entries.push_back({REWARD_TYPE::GOLD, 0, reward.gold});
        else if (reward.gem > 0) entries.push_back({REWARD_TYPE::GEM, 0, reward.gem});
        else if (reward.ap > 0) entries.push_back({REWARD_TYPE::AP, 0, reward.ap});
        else entries.push_back({});
    }
    return entries;
}

int Conversions::GetEnumValue(const EnumName* names, std::string_view name) {
    // The array must end with an entry whose name is null, which stops the search. Both sides pass
    // through ToKey, so they are compared in the same form.
    for (; names->name; ++names)
        if (ToKey(names->Text()) == ToKey(name)) return int(names->value);
    return name.empty() ? 0 : -1;
}

std::string Conversions::ToUserNameString(std::string text) {
    const std::string& name = CPlayer::Instance().NickName;
    // Only the nickname passes through Literal, not the text around it.
    return Replaced(std::move(text), "{user}", Literal(name));
}

} // namespace game
