// The plays that are left of a mission today, and a button that buys them back.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

enum class CURRENCY_TYPE;

class MissionBuyCountControl : public Component {
    COMPONENT(MissionBuyCountControl)
  public:
    void SetRemainCount(int playsToday, int limit);
    void VisibleButton(bool visible);

    // These send the purchase for a member's story, the second season and an event stage. They throw PacketException.
    Async<> BuySend();
    Async<> BuySendAnotherTwo();
    Async<> EventStageBuySend();

    // Runs after a purchase.
    Callback RefreshFunc;

  private:
    void OnWake() override;
    Async<> OnBuy();
    Async<> Offer(CURRENCY_TYPE currency, long price, int plays, Async<> purchase);

    Ref<Button> BuyButton;
    Ref<Text> LabelText, CountText;
};

} // namespace game
