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
    Ref<HUDCurrency> Currency(REWARD_TYPE type) const; // none: it is not in the header
    void SetEnabledButton(bool isOn); // the ways to get more

  protected:
    void OnWake() override;
    void OnEnable() override;
    Ref<HUDCurrency> AP, Gold, Cash;

  private:
    void ShowMaxAP(long value);
    void CountTime(int seconds);
    Ref<Text> MAX_AP, ChargeTime;
};

} // namespace game
