/*
 * Shows what both header forms share: three balances, the maximum of action points and the time to
 * the next one. OnWake binds the maximum and the time, while OnEnable reads the balances afresh,
 * because HUDManager passes no changes on while the header is hidden.
 */
#include "game/shared_ui/hud/hud_values.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_currency.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"

namespace game {

DESCRIBE(HUDValues, Component, FIELD(AP, "Layout/AP"), FIELD(Gold, "Layout/Gold"), FIELD(Cash, "Layout/Cash"),
         FIELD(MAX_AP, "Layout/AP/Points/MAX_AP"), FIELD(ChargeTime, "Layout/AP/ChargeTime"));

void HUDValues::OnWake() {
    CPlayer::Instance().MAX_AP.Bind(this, &Self::SetMaxAP);
    HUDTimerManager::Instance().APTime.Bind(this, &Self::OnAPTime);
}

void HUDValues::OnEnable() {
    for (Ref<HUDCurrency> currency : {AP, Gold, Cash}) currency->NoEffectForceSet(HUDCurrency::PlayerBalance(currency->type));
    // The amounts just shown include the gains still held by the manager. If these stayed in the
    // queue, a later icon would set the number back to an older balance.
    if (Ref<HUDManager> hud = GetObject().InParents<HUDManager>()) hud->SetForceCurrencyObservable();
}

void HUDValues::SetMaxAP(long value) { MAX_AP->SetNumber(value); }

void HUDValues::OnAPTime(int seconds) {
    // The marker is a large negative number and must not reach the time format.
    if (seconds == HUDTimerManager::AP_MAX_TIME) APTimerMax();
    else CountTime(seconds);
}

void HUDValues::CountTime(int seconds) { ChargeTime->SetText(TimeTexts::GetMMSSTimeHUD(seconds)); }

void HUDValues::APTimerMax() { ChargeTime->SetText(GetString("Common_Info_Max")); }

Ref<HUDCurrency> HUDValues::Currency(REWARD_TYPE type) const {
    switch (type) {
        case REWARD_TYPE::AP: return AP;
        case REWARD_TYPE::GOLD: return Gold;
        case REWARD_TYPE::GEM: return Cash;
        // Callers such as HUDManager test for null before they use the widget.
        default: return {};
    }
}

void HUDValues::SetEnabledButton(bool isOn) {
    for (Ref<HUDCurrency> currency : {AP, Gold, Cash}) currency->button->SetInteractable(isOn);
}

} // namespace game
