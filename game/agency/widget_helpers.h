// What the agency's screens share.
#pragma once
#include "engine/core/object.h"
#include "game/agency/records.h"

namespace game {

// Returns part / whole, or 0 if the whole is 0.
inline float FractionOf(double part, double whole) { return whole == 0 ? 0 : float(part) / float(whole); }

// Shows the entry at this index and hides the others. With -1 all are hidden.
void ShowOnly(const std::vector<Ref<Object>>& objects, int index);

std::vector<Ref<Object>> ChildrenWithPrefix(Ref<Object> parent, std::string_view prefix);

// Returns the colour of a condition gauge at this step.
Color ConditionColor(AgencyMemberConditionData::ConditionState step);

// Shows the next queued shop offer, if there is one.
void ShowNextShopOffer();

} // namespace game
