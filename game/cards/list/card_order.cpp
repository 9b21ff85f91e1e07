#include "game/cards/list/card_order.h"
#include "game/app/system/defines.h"
#include <algorithm>

namespace game {

namespace {

// Members are compared in order, smaller first, so what sorts larger first is negated.
struct SortKey {
    long flaggedSum, sum;
    int grade, level, memberPlace;
    long id;
    auto operator<=>(const SortKey&) const = default;
};

} // namespace

static int PlaceOf(MEMBER_TYPE member) {
    const auto& memberSort = CDefines::Member_Show_List;
    auto found = std::ranges::find(memberSort, member);
    return found == std::end(memberSort) ? -1 : int(found - memberSort);
}

static SortKey KeyOf(const CMemberCardItem& card, const Abilities& flags) {
    auto attr = card.GetMemberCardItemAttr();
    return {.flaggedSum = -card.GetAbilityOriginalValueByPart(flags[0], flags[1], flags[2], flags[3]),
            .sum = -card.GetAbilityOriginalValue(),
            .grade = -attr->Grade,
            .level = -card.CurLv,
            .memberPlace = PlaceOf(attr->MemberType),
            .id = attr->Index};
}

// Each key is worked out once, not at every comparison.
void SortCards(CardList& cards, const Abilities& abilityFlags) {
    using Keyed = std::pair<SortKey, Ref<CMemberCardItem>>;
    std::vector<Keyed> keyed;
    for (const Ref<CMemberCardItem>& card : cards) keyed.emplace_back(KeyOf(*card, abilityFlags), card);
    std::ranges::stable_sort(keyed, {}, &Keyed::first);
    std::ranges::transform(keyed, cards.begin(), &Keyed::second);
}

} // namespace game
