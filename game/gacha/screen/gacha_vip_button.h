// The button of the VIP or the premium product, which must rest for a while after each draw.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"
#include "game/gacha/gacha_data.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class GachaVipButton : public Component {
    COMPONENT(GachaVipButton)
  public:
    void Show(const GachaData& data);

    void Release() { wait.Remove(); }

  private:
    void OnTick(const TimeStreamData& time);
    Async<> OnTap();

    // The layout names the countdown.
    std::string timerName;
    Ref<Button> goOn;
    Ref<Object> goDefault, goTime;
    Ref<Text> price_on_default, price_on_time, timer;
    GachaData product;
    Countdown wait;
};

} // namespace game
