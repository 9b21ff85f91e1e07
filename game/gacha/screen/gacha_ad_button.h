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

class GachaAdButton : public Component {
    COMPONENT(GachaAdButton)
  public:
    void Show(const GachaData& data);
    void Hide();

    void Release() { cooldown.Remove(); }

  private:
    void SetCanShowAD(bool can);
    void ShowCount(long limit);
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
