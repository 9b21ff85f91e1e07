// Counts up the mileage that a draw has earned, and flies it to the player's total.
#pragma once
#include "engine/core/component.h"

namespace engine {
class ClipPlayer;
class Text;
} // namespace engine

namespace game {

using namespace engine;

class GachaMileageGain : public Component {
    COMPONENT(GachaMileageGain)
  public:
    // Prepares the texts. The player's mileage must include the gain already.
    void SetGain(int mileage);

    bool HasGain() const { return _mileage > 0; }

    // Shows nothing without a gain.
    Async<> ActionShowMileage();

  private:
    void ShowBonus();
    Async<> ActionShowTotalMileage();

    Ref<Object> _goMileage, _goMyMileage, _goBonusMileage, _tFxMove, _trTarget;
    Ref<Text> _getMileage, _totalMileage, _addMileage, _txtBonusMileage, _txtBonusPer;
    Ref<ClipPlayer> _aniMileage, _aniMileageAdd;
    int _mileage = 0;
};

} // namespace game
