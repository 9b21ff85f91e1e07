/*
 * Shows an amount beside the icon of its currency, and makes a button that changes to the main
 * stream map scene.
 */
#include "game/ui/hud/money_value.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/app/core/ids.h"

namespace game {

DESCRIBE(MoneyValue, Component, FIELD(Gold, "Gold"), FIELD(Gem, "Gem"), FIELD(GoldValue, "Gold/Value"), FIELD(GemValue, "Gem/Value"));
DESCRIBE(ToMainstreamButton, Component);

void MoneyValue::SetMoneyType(CURRENCY_TYPE type, long value) {
    Gold->SetActive(type == CURRENCY_TYPE::GOLD);
    Gem->SetActive(type == CURRENCY_TYPE::GEM);
    // Both texts get the number, since the inactive parent hides the one that does not apply.
    GoldValue->SetNumber(value);
    GemValue->SetNumber(value);
}

void ToMainstreamButton::OnWake() {
    GetObject().Get<Button>()->Bind(this, [] { CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE); });
}

} // namespace game
