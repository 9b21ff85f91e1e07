// The buttons under the roulette's result: a new draw for a price, and one for an advert, with its limit.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class AdButton;
struct TodayConditionInfo;

class RedrawButtons : public Component {
    COMPONENT(RedrawButtons)
  public:
    // Shows the condition's price, and the advert if it is offered.
    void Show(const TodayConditionInfo& condition);

    // Raised by both paid buttons.
    Event<bool> PaidDrawWanted;
    // Raised with the transaction id of an advert that has been watched to its reward.
    Event<std::string> AdvertWatched;

  private:
    void OnWake() override;
    void SetButtonLayout(bool hasAdvert);
    void OnPaidButton();

    Ref<Button> AgainButton, AgainButton_ad;
    Ref<Object> AdRewakeText;
    Ref<AdButton> advert;
};

} // namespace game
