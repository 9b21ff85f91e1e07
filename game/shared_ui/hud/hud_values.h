// What both forms of the header show: action points, gold and gems.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/reward_type.h"

namespace engine {
class Text;
}

namespace game {

class HUDCurrency;

class HUDValues : public Component {
    COMPONENT(HUDValues)
  public:
    // Returns null for a type that the header does not show.
    Ref<HUDCurrency> Currency(REWARD_TYPE type) const;
    // Enables or disables the three shop buttons.
    void SetEnabledButton(bool isOn);

    void SetMaxAP(long value);
    // Shows the time to the next action point.
    void CountTime(int seconds);
    // Shows that the action points are full, in place of the time.
    void APTimerMax();

  protected:
    void OnWake() override;
    void OnEnable() override;
    Ref<HUDCurrency> AP, Gold, Cash;

  private:
    void OnAPTime(int seconds);
    Ref<Text> MAX_AP, ChargeTime;
};

} // namespace game
