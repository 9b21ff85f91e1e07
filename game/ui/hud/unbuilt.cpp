/*
 * Answers callers as if no header existed: lookups return null or false, and several calls do
 * nothing. Show, ShowMoneyPopup and SetAPChargeTimer report their names through NotBuilt instead.
 */
#include "game/app/core/not_built.h"
#include "game/ui/hud/hud_manager.h"
#include "game/ui/hud/hud_timer_manager.h"

namespace game {

// The Ref is null, so callers must test it before use.
Ref<HUDManager> HUDManager::Instance() { return {}; }
void HUDManager::Show(HUD_TYPE, std::string_view) { NotBuilt("HUDManager.Show"); }
void HUDManager::Hide() {}
void HUDManager::ShowAnimation() {}
bool HUDManager::IsHudActive() const { return false; }
void HUDManager::ForceSetCurrency() {}
void HUDManager::ActionIconAni(REWARD_TYPE) {}
Ref<Object> HUDManager::GetIconPosition(REWARD_TYPE) const { return {}; }
void HUDManager::ShowMoneyPopup(CURRENCY_TYPE) { NotBuilt("HUDManager.ShowMoneyPopup"); }
void HUDManager::Destroy() {}

void HUDTimerManager::SetAPChargeTimer(long) { NotBuilt("HUDTimerManager.SetAPChargeTimer"); }

} // namespace game
