// PopupValueAmountLayOut, what something costs, in a standard popup.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Text;
}

namespace game {
using namespace engine;

enum class CURRENCY_TYPE;
// Type1 shows one currency, and Type2 shows gold and gems.
enum class POPUP_VALUE_AMOUNT_TYPE { Type1, Type2 };

class PopupValueAmountLayOut : public Component {
    COMPONENT(PopupValueAmountLayOut)
  public:
    void SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE type);
    // Shows the icon of gold or of gems in the one-currency layout; any other currency hides both.
    void SetValueMountType1(CURRENCY_TYPE type);
    // Shows an amount of gold or gems with its icon and name. Other currencies change nothing.
    void SetValueTextType1(CURRENCY_TYPE type, long amount);
    void SetValueTextType2(long money, long gem);

  private:
    Ref<Object> m_objValueType1, m_objValueType2, m_tGoldType1, m_tGemType1;
    Ref<Text> m_BuyMoneyType1Text, m_AmountType1Text, m_MoneyType2Text, m_GemType2Text;
};

} // namespace game
