/*
 * Flattens a reward record into a list of gains, selects and orders them by kind, and passes them
 * to the reward effect. AllEntries collects everything, RewardEntries filters it, and the
 * functions built on that differ mainly in the kinds they ask for. Where there is nothing to play,
 * the HUD is refreshed directly.
 */
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/common/records/reward_db.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/openers/player_popups.h"

namespace game {

static std::vector<CIntimacyReward> AllEntries(const RewardDB& reward) {
    using enum REWARD_TYPE;
    // An amount that the record lacks becomes 0, which RewardEntries later drops. Mileage is
    // collected too, but none of the lists of kinds below asks for it.
    std::vector<CIntimacyReward> entries = {{ACCOUNT_EXP, 0, reward.exp.value_or(0)},
                                            {AP, 0, reward.ap.value_or(0)},
                                            {GOLD, 0, reward.gold.value_or(0)},
                                            {GEM, 0, reward.gem.value_or(0)},
                                            {GACHA_MILEAGE, 0, reward.mileage.value_or(0)}};
    for (const auto& gain : reward.intimacy) entries.push_back({INTIMACY_EXP, gain.btid, gain.amount});
    for (const auto& item : reward.items) entries.push_back({ITEM, item.gdid, item.cnt});
    for (const auto& card : reward.mcards) entries.push_back({MEMBER_CARD, card.gdid, card.cnt});
    for (const auto& costume : reward.costums) entries.push_back({COSTUME, costume.gdid, costume.cnt});
    return entries;
}

std::vector<CIntimacyReward> RewardEntries(const RewardDB& reward, std::initializer_list<REWARD_TYPE> kinds) {
    std::vector<CIntimacyReward> all = AllEntries(reward);
    std::vector<CIntimacyReward> entries;
    // The outer loop runs over the kinds, so their order decides the result, and gains of one kind
    // keep the record's order. A kind that is named twice would give its gains twice.
    for (REWARD_TYPE kind : kinds)
        for (const CIntimacyReward& entry : all)
            if (entry.IntimacyWay == kind && entry.IntimacyRewardVol > 0) entries.push_back(entry);
    return entries;
}

std::vector<CIntimacyReward> AllGainsOf(const RewardDB& reward) {
    using enum REWARD_TYPE;
    return RewardEntries(reward, {GOLD, GEM, AP, ACCOUNT_EXP, INTIMACY_EXP, ITEM, MEMBER_CARD, COSTUME});
}

void PlayRewardEntries(const std::vector<CIntimacyReward>& entries) {
    if (entries.empty()) RefreshHudCurrencies();
    else PlayerPopups::ShowRewardEffect(entries, 0);
}

void PlayReward(const RewardDB& reward, RewardOrder order) {
    using enum REWARD_TYPE;
    // Tests the currencies alone: a reward of items only refreshes the HUD here and still plays
    // its effect below.
    if (RewardEntries(reward, {GOLD, GEM, AP}).empty()) RefreshHudCurrencies();
    auto entries = order == RewardOrder::ByGroup
                       ? RewardEntries(reward, {ACCOUNT_EXP, INTIMACY_EXP, AP, GOLD, GEM, MEMBER_CARD, ITEM, COSTUME})
                       : RewardEntries(reward, {GOLD, ACCOUNT_EXP, GEM, AP, INTIMACY_EXP, ITEM, MEMBER_CARD, COSTUME});
    // An empty list needs no more work, because the HUD was already refreshed above.
    if (!entries.empty()) PlayerPopups::ShowRewardEffect(entries, 0);
}

void RefreshHudCurrencies() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ForceSetCurrency();
}

} // namespace game
