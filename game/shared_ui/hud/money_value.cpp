/*
 * Shows one amount in the look of its currency by switching between a gold and a gem object.
 */
#include "game/shared_ui/hud/money_value.h"
#include "engine/ui/text.h"

namespace game {

DESCRIBE(MoneyValue, Component, FIELD(Gold, "Gold"), FIELD(Gem, "Gem"), FIELD(GoldValue, "Gold/Value"), FIELD(GemValue, "Gem/Value"));

void MoneyValue::SetMoneyType(CURRENCY_TYPE type, long value) {
    Gold->SetActive(type == CURRENCY_TYPE::GOLD);
    Gem->SetActive(type == CURRENCY_TYPE::GEM);
    // Both texts get the number, as the inactive object hides the one that does not apply.
    GoldValue->SetNumber(value);
    GemValue->SetNumber(value);
}

} // namespace game
