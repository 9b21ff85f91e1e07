/*
 * Fills the recharge confirmation with an amount display and a message that carries the configured
 * AP_CHARGE_COUNT.
 */
#include "game/shop/currency/popup_buy_ap.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup_value_amount.h"

namespace game {

DESCRIBE(PopupBuyAP, BasePopup);

void PopupBuyAP::Init() {
    InitPopupItemSlotLayout();
    m_ButtonLayOut->SetActive(true);
}

void PopupBuyAP::SetSlotItem() {
    // The item layout's children are destroyed first, so nothing from an earlier filling stays
    // beside the amount.
    ObjectHelpers::DestroyAllChild(InitPopupItemSlotLayout());
    InitPopupValueAmount()->SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE::Type1);
    SetMsg(GetStringFormat("Account_Feather_Recharge_Confirm", CDefines::GetConfigureValue(CONFIGURE_TYPE::AP_CHARGE_COUNT)));
}

} // namespace game
