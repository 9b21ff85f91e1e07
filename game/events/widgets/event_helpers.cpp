/*
 * Shared steps for event screens: playing a reward's effect, wording the time of the daily change,
 * and placing a row of cards.
 */
#include "game/events/widgets/event_helpers.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/scroll_view.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/sdk/services/tcp/tcp_session.h"
#include "game/sdk/services/util.h"
#include "game/shared_ui/helpers/daily_reset.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

void PlayEventReward(const RewardDB& reward, RewardOrder order) {
    using enum REWARD_TYPE;
    if (RewardEntries(reward, {GOLD, GEM, AP}).empty()) RefreshHudCurrencies();
    // Both lists name the same eight kinds and differ only in order. A reward with none of them
    // plays no effect.
    const auto entries = order == RewardOrder::ByGroup
                             ? RewardEntries(reward, {ACCOUNT_EXP, INTIMACY_EXP, AP, GOLD, GEM, MEMBER_CARD, ITEM, COSTUME})
                             : RewardEntries(reward, {GOLD, ACCOUNT_EXP, GEM, AP, INTIMACY_EXP, ITEM, MEMBER_CARD, COSTUME});
    if (!entries.empty()) CPopupManager::ShowRewardEffect(entries, 0);
}

std::string DayChangeText(std::string_view key, std::string_view timeZone) {
    constexpr size_t SignAndHours = 3;
    // A zone such as "+09:00" is judged by "+09". The length test turns away a short one such as
    // "-5", which would otherwise pass as a number. An unreadable zone puts DATA and ERROR into
    // the text in place of the time.
    const bool isReadable = timeZone.size() >= SignAndHours && ToInteger(timeZone.substr(0, SignAndHours));
    return isReadable ? DailyResetText(key, timeZone) : Format(GetString(key), "DATA", "ERROR");
}

std::string DayChangeText(std::string_view key) { return DayChangeText(key, CorvaneS::Util::GetTimeZone()); }

void AlignCardRow(Ref<Object> row, bool isCentred) {
    Placement placement = row->GetPlacement();
    placement.pivot = {isCentred ? 0.5f : 0.f, 1};
    // With the pivot and both anchors at one point, the zero position drops any earlier offset. A
    // centred row gets x 0.5 and cannot be scrolled; otherwise x is 0 and scrolling is on.
    placement.anchorMin = placement.pivot;
    placement.anchorMax = placement.pivot;
    placement.position = {};
    row->Place(placement);
    if (Ref<ScrollView> view = row->InParents<ScrollView>()) view->scrollable = !isCentred;
}

} // namespace game
