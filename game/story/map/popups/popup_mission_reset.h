// Asks whether a mission's plays of the day are to be bought back. It sends nothing: whoever opened it awaits Confirmed and does that.
#pragma once
#include "game/common/types/reward_type.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class Popup_MissionReset : public Popup {
    POPUP(Popup_MissionReset)
  public:
    void SetData(CURRENCY_TYPE type, long cost, int playLimit);
    // Returns whether the player's gems cover the price, whatever its currency is.
    bool IsEnableReset() const;

  private:
    void OnStart() override;
    Async<> Confirm();

    Ref<Text> titleText, PriceText, payGemText, freeGemText, guideText;
    Ref<Button> btnClose, btnOk;
    long NeedCost = 0;
};

} // namespace game
