// An amount of gold or of gems, each with its own look. The program does not use it.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/reward_type.h"

namespace engine {
class Text;
}

namespace game {

enum class CASH_TYPE;

class MoneyValue : public Component {
    COMPONENT(MoneyValue)
  public:
    // Any currency other than gold and gems hides both.
    void SetMoneyType(CURRENCY_TYPE type, long value);

    void SetMoneyType(CASH_TYPE type, long value) { SetMoneyType(CURRENCY_TYPE(type), value); }

  private:
    Ref<Object> Gold, Gem;
    Ref<Text> GoldValue, GemValue;
};

} // namespace game
