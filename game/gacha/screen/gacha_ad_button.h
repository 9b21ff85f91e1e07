// The button of a draw that an advert pays for, with its cooldown or the number of draws that are left.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class stADBtn : public Component {
    COMPONENT(stADBtn)
  public:
    // Shows the button in the state that the product and its advert allow.
    void Show(const GachaData& data);
    void Hide();

    // Ends the cooldown on the global timer.
    void Release() { cooldown.Remove(); }

  private:
    void CheckLimitCondition();
    void ADBtnEnablebyCount(int used, long limit);
    void ADBtnDisablebyCount(int used, long limit);
    void ADBtnEnablebyCooltime();
    void ADBtnDisablebyCooltime();
    void SetADCooltime();
    void SetCanShowAD(bool can);
    void ShowCount(int used, long limit);
    void OnCooldownTick(const TimeStreamData& time);
    void CanShowAdbyCoolTime();
    Async<> OnTap();
    Async<> OnClickGacha_AD(long advertId, long productId);

    Ref<Button> button;
    Ref<Object> goDimm, goTimer, count;
    Ref<Text> timeValue, countText;
    GachaData product;
    Countdown cooldown;
    bool CanShowAD = false;
};

} // namespace game
