// stUIVIPBtn, the button of the VIP or the premium product, which must rest for a while after each draw.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class stUIVIPBtn : public Component {
    COMPONENT(stUIVIPBtn)
  public:
    // Shows the price, and the wait if the product cannot be drawn yet.
    void Show(const GachaData& data);

    // Ends the countdown on the global timer.
    void Release() { wait.Remove(); }

  private:
    void GetTimeStream();
    void OnTick(const TimeStreamData& time);
    void OnTap();

    // The layout names the countdown.
    std::string timerName;
    Ref<Button> goOn;
    Ref<Object> goDefault, goTime;
    Ref<Text> price_on_default, price_on_time, timer;
    GachaData product;
    bool _isCanVipGacha = false;
    Countdown wait;
};

} // namespace game
