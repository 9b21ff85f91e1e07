// A button that plays an advert. It shows how many are left or how long until the next one, and is covered while there is none.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"
#include "game/shared_ui/ads/ad_records.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class AdButton : public Component {
    COMPONENT(AdButton)
  public:
    // Shows what the state leaves of the limit in the advert's table row. Without a row, the button stays covered. The placement is one
    // of AdPlacement. A cooldown runs under its name on the global timer, also while no button shows it.
    void Show(const ADStateData& offered, std::string placementName, const std::string& cooldownName);

    // Hides the button with its count and cooldown until it is shown anew.
    void Hide();

    // Ends the cooldown on the global timer.
    void Release() { cooldown.Remove(); }

    // Raised with the transaction id of an advert that has been watched to its reward.
    Event<std::string> Watched;

  protected:
    void OnWake() override;

  private:
    void ShowCount();
    void ShowCooldown(long secondsLeft);
    void OnCooldownTick(const TimeStreamData& time);
    void SetAvailable(bool isNowAvailable);
    void OnTap();
    Async<> Watch();

    Ref<Button> button;
    Ref<Object> cover, timer, counter;
    Ref<Text> timerText, counterText;
    std::shared_ptr<const InappAdData> advert;
    ADStateData state;
    std::string placement;
    Countdown cooldown;
    bool isAvailable = false;
};

} // namespace game
