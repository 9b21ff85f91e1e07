// Tells how much gold or how many gems are missing. Its answer is FirstButton if the player wants to buy some.
#pragma once
#include "game/common/types/reward_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

struct ShopData;

class PopupNotEnoughMoney : public Popup {
    POPUP(PopupNotEnoughMoney)
  public:
    void SetData(CURRENCY_TYPE type, long cost);
    void SetData(const ShopData& product);

  private:
    void OnWake() override;
    Ref<Text> Title, OkBtnText, GemText, GoldText;
    Ref<Button> CloseBtn, OkBtn;
    Ref<Object> GemObject, GoldObject;
};

} // namespace game
