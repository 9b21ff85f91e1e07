// An amount of gold or of gems, each with its own look.
#pragma once
#include "engine/core/object.h"
#include "game/player/types/reward_type.h"

namespace engine {
class Text;
}

namespace game {

class MoneyValue : public Component {
    COMPONENT(MoneyValue)
  public:
    void SetMoneyType(CURRENCY_TYPE type, long value); // any other currency is not shown

  private:
    Ref<Object> Gold, Gem;
    Ref<Text> GoldValue, GemValue;
};

} // namespace game
