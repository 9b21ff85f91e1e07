/*
 * Shows a price in one of two forms: a single currency with its icon, name and amount, or money
 * and gems together. The two text setters switch to their own form before they fill it, so a
 * caller need not choose the form first.
 */
#include "game/ui/popup/popup_value_amount.h"
#include "engine/ui/text.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(PopupValueAmountLayOut, Component, FIELD(m_objValueType1, "Type1"), FIELD(m_objValueType2, "Type2"),
         FIELD(m_tGoldType1, "Type1/Gold"), FIELD(m_tGemType1, "Type1/Gem"), FIELD(m_BuyMoneyType1Text, "Type1/Name"),
         FIELD(m_AmountType1Text, "Type1/Amount"), FIELD(m_MoneyType2Text, "Type2/Money"), FIELD(m_GemType2Text, "Type2/GemAmount"));

void PopupValueAmountLayOut::SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE type) {
    m_objValueType1->SetActive(type == POPUP_VALUE_AMOUNT_TYPE::Type1);
    m_objValueType2->SetActive(type == POPUP_VALUE_AMOUNT_TYPE::Type2);
}

// Touches the icons alone. The name and the amount keep their earlier texts unless
// SetValueTextType1 makes the call and sets them too.
void PopupValueAmountLayOut::SetValueMountType1(CURRENCY_TYPE type) {
    m_tGemType1->SetActive(type == CURRENCY_TYPE::GEM);
    m_tGoldType1->SetActive(type == CURRENCY_TYPE::GOLD);
}

void PopupValueAmountLayOut::SetValueTextType1(CURRENCY_TYPE type, long amount) {
    bool isGem = type == CURRENCY_TYPE::GEM;
    // This check comes before the form is switched, so an unsupported currency leaves the earlier
    // price whole.
    if (!isGem && type != CURRENCY_TYPE::GOLD) return;
    SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE::Type1);
    SetValueMountType1(type);
    m_BuyMoneyType1Text->SetText(GetString(isGem ? "Common_Crystal" : "Common_Gold"));
    m_AmountType1Text->SetNumber(amount);
}

void PopupValueAmountLayOut::SetValueTextType2(long money, long gem) {
    SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE::Type2);
    m_MoneyType2Text->SetText(std::to_string(money));
    m_GemType2Text->SetText(std::to_string(gem));
}

} // namespace game
