// What something costs, in a standard popup.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Text;
}

namespace game {
using namespace engine;

enum class CURRENCY_TYPE;
enum class POPUP_VALUE_AMOUNT_TYPE { Type1, Type2 }; // one currency, or gold and gems

class PopupValueAmountLayOut : public Component {
    COMPONENT(PopupValueAmountLayOut)
  public:
    void SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE type);
    void SetValueTextType1(CURRENCY_TYPE type, long amount); // gold or gems, with its icon and name
    void SetValueTextType2(long money, long gem); // both

  private:
    Ref<Object> m_objValueType1, m_objValueType2, m_tGoldType1, m_tGemType1;
    Ref<Text> m_BuyMoneyType1Text, m_AmountType1Text, m_MoneyType2Text, m_GemType2Text;
};

} // namespace game
