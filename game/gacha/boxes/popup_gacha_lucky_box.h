// Lists up to three boxes that gacha mileage buys.
#pragma once
#include "game/gacha/gacha_data.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupGachaLuckyBox : public Popup {
    POPUP(PopupGachaLuckyBox)
  public:
    // Fills the rows with the manager's mileage products.
    void SetData();
    // Shows the player's mileage, and returns it.
    int SetMileage();
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void OnBtnMileage(int row);
    Async<> OnBtnWebview();

    Ref<Text> _mileageValue;
    Ref<Button> infoButton, closeButton;
    std::vector<Ref<Object>> _uiBoxList;
    std::vector<GachaData> _mileageDataList;
};

} // namespace game
