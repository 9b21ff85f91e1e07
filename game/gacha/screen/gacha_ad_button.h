// stADBtn, the button of a draw that an advert pays for.
#pragma once
#include "game/gacha/gacha_data.h"
#include "game/shared_ui/ads/ad_button.h"

namespace game {

class stADBtn : public AdButton {
    COMPONENT(stADBtn)
  public:
    // Shows the button in the state that the product and its advert allow.
    void Show(const GachaData& data);

  private:
    void OnWake() override;
    void OnClickGacha_AD(std::string transactionId);

    long productId = 0;
};

} // namespace game
