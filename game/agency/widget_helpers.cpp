/*
 * Gives the agency's widgets small stateless helpers: splitting a gauge's animation time, picking
 * children by name, choosing a condition colour, and wrapping two calls to other managers.
 */
#include "game/agency/widget_helpers.h"
#include "engine/scene/styles.h"
#include "game/agency/agency_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/player/popup_not_enough_money.h"

namespace game {

// With 30 left in the old level and 10 gained in the new, 2 seconds split into 1.5 and 0.5.
LevelUpPhases::LevelUpPhases(long restOfOldLevel, long startOfNewLevel, float seconds)
    : OldLevelSeconds(DivideOrZero(restOfOldLevel, restOfOldLevel + startOfNewLevel) * seconds),
      NewLevelSeconds(DivideOrZero(startOfNewLevel, restOfOldLevel + startOfNewLevel) * seconds) {}

std::vector<Ref<Object>> ChildrenWithPrefix(Ref<Object> parent, std::string_view prefix) {
    std::vector<Ref<Object>> children = parent->Children();
    std::erase_if(children, [prefix](Ref<Object> child) { return !child->GetName().starts_with(prefix); });
    return children;
}

Color ConditionColor(AgencyMemberConditionData::ConditionState step) {
    using enum AgencyMemberConditionData::ConditionState;
    if (step == STEP1) return StyleColor("condition-low");
    // The comparison relies on the steps being declared in rising order; those past STEP3 count as
    // high.
    return StyleColor(step <= STEP3 ? "condition-middle" : "condition-high");
}

void ShowNextShopOffer() { CAlramManager::Instance().RunWhileAlive(CAlramManager::ShowHookShop()); }

Async<> ReloadAgency() { co_await IsGranted(CAgencyManager::LoadAgencyTop()); }

} // namespace game
