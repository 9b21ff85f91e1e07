// The buttons under the roulette's result: a new draw for a price, and one for an advert, with its limit.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/shared_ui/ads/ad_cooldown.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

struct ADStateData;
struct TodayConditionInfo;

class RedrawButtons : public Component {
    COMPONENT(RedrawButtons)
  public:
    // Shows the condition's price, and the advert if it is offered.
    void Show(const TodayConditionInfo& condition);

    // This is raised by both paid buttons.
    Event<bool> PaidDrawWanted;
    // This is raised with the transaction id of an advert that has been watched to its reward.
    Event<std::string> AdvertWatched;

  private:
    static constexpr const char* TimerKey = "inappadtodayconditiontimer";

    void OnWake() override;
    void OnDestroy() override;
    void SetButtonLayout(bool hasAdvert);
    void CheckLimitCondition();
    void SetAdButtonEnabled(bool isEnabled);
    void SetCooltime(long seconds);
    void OnPaidButton();
    Async<> OnAdButton();
    Async<> PlayAdvert(long gdid);

    Ref<Button> AgainButton, AgainButton_ad, AdButton;
    Ref<Object> AdRewakeText, AdCounter, AdCooltimer;
    Ref<Text> AdCounterText, AdCooltimerText;
    AdCooldown cooldown{TimerKey};
};

} // namespace game
