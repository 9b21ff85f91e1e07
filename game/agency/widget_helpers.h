// What the agency's screens share.
#pragma once
#include "engine/core/object.h"
#include "game/agency/records.h"

namespace game {

// Splits the time of a gauge's level-up between the rest of the old level and the start of the new one, by their amounts.
struct LevelUpPhases {
    LevelUpPhases(long restOfOldLevel, long startOfNewLevel, float seconds);
    float OldLevelSeconds, NewLevelSeconds;
};

std::vector<Ref<Object>> ChildrenWithPrefix(Ref<Object> parent, std::string_view prefix);

// Returns the colour of a condition gauge at this step.
Color ConditionColor(AgencyMemberConditionData::ConditionState step);

// Shows the next queued shop offer, if there is one.
void ShowNextShopOffer();

// Loads the agency's data again. After a refusal, which the player has been told of, the old data stays.
Async<> ReloadAgency();

} // namespace game
