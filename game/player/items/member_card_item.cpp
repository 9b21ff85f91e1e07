/*
 * Copies a server record into an owned card and computes the ability values that missions count.
 * The sums and weighted values all pass through GetAbilityBuffValue, which applies today's
 * condition to the stored ability. The condition is read from the shared parameters at each call,
 * so results can change while the card does not.
 */
#include "game/player/items/member_card_item.h"
#include "game/data/shared_parameter.h"
#include "game/player/items/ability_buff.h"
#include "game/player/items/member_card_attr.h"
#include <algorithm>

namespace game {

void CMemberCardItem::SetCardItem(const CARDDB& record) {
    UniqueID = record.Index();
    ItemCount = record.cnt.value_or(0);
    CurLv = record.lv;
    CurExp = record.exp;
    MaxExp = record.exp_max;
    Read = record.read;
    ProfileUsed = record.profile_used;
    CurAbility = {record.z.CurActive, record.z.CurManage, record.z.CurIdea, record.z.CurDesign};
    NextAbility = {record.z.NextActive, record.z.NextManage, record.z.NextIdea, record.z.NextDesign};
    evolutable = record.evolutable;
    status = record.status;
    before = record.before;
    represent = record.represent;
    album_lock = record.album_lock;
    feel_rw = record.feel_rw;
    mobile_rw = record.mobile_rw;
}

// Only a 0 counts, so locked (-1) and claimed (1) rewards, or empty lists, give false.
bool CMemberCardItem::IsFeelReward() const { return std::ranges::count(feel_rw, 0) || std::ranges::count(mobile_rw, 0); }

std::shared_ptr<CMemberCardItemAttr> CMemberCardItem::GetMemberCardItemAttr() const {
    return std::dynamic_pointer_cast<CMemberCardItemAttr>(ItemAttr);
}

int CMemberCardItem::LockCount() const {
    int count = 0;
    for (const CARDLOCK& lock : album_lock) count += lock.cnt;
    return count;
}

bool CMemberCardItem::IsAbilityRaised(int index) const {
    const auto& condition = CSharedParameter::Instance().CurrentTodayConditionInfo;
    // The null checks come first because the next line dereferences both pointers.
    if (!condition || !ItemAttr || !IsTodayConditionApplied()) return false;
    return FavoursMember(*condition, ItemAttr->MemberType) && FavoursAbility(*condition, index);
}

long CMemberCardItem::GetAbilityBuffValue(int index) const {
    // Throws for an index outside 0 to 3, before the condition is asked.
    int stored = CurAbility.at(index);
    // The condition can be dereferenced here because IsAbilityRaised returns true only if there is
    // one.
    return IsAbilityRaised(index) ? RaiseAbility(*CSharedParameter::Instance().CurrentTodayConditionInfo, stored) : stored;
}

Abilities CMemberCardItem::GetAbilityOriginalValueParams() const {
    Abilities raised;
    for (int index = 0; index < AbilityCount; ++index) raised[index] = int(GetAbilityBuffValue(index));
    return raised;
}

long CMemberCardItem::GetAbilityOriginalValueByPart(int active, int manage, int idea, int design) const {
    Abilities flags = {active, manage, idea, design};
    float sum = 0;
    for (int index = 0; index < AbilityCount; ++index)
        if (flags[index] >= 1) sum += float(GetAbilityBuffValue(index));
    return long(sum);
}

long CMemberCardItem::GetAbilityAddValue(int index, int weight) const {
    constexpr float FullWeight = 10000;
    // A weight of 5000 on an ability of 101 gives 50.5, which is cut to 50.
    return long(float(weight) / FullWeight * float(GetAbilityBuffValue(index)));
}

long CMemberCardItem::GetAbilityAddValue(int active, int manage, int idea, int design) const {
    Abilities weights = {active, manage, idea, design};
    float sum = 0;
    // Each term is already truncated when it is added: two terms of 50.5 make 100, not 101.
    for (int index = 0; index < AbilityCount; ++index)
        if (weights[index] >= 1) sum += float(GetAbilityAddValue(index, weights[index]));
    return long(sum);
}

} // namespace game
