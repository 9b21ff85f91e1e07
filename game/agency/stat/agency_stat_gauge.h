// One agency stat with its level, its value and the experience within the level.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"
#include "game/common/records/agency_records.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class AgencyStatGauge : public Component {
    COMPONENT(AgencyStatGauge)
  public:
    void SetStatData(const AgencyStatData& stat);
    // Animates from the stat that was set to this one. Several levels are shown as one level-up.
    Async<> SetAfterStatData(AgencyStatData after);
    // Stops the animation where it stands, and cancels whoever awaits it.
    void Remove();

  private:
    void OnWake() override;
    void ShowBefore();
    Tween FillWithSound(float fill, float seconds);

    Ref<Image> StatGaugeFill;
    Ref<Text> StatLv, StatName, StatValue;
    Ref<Object> LevelupEffect; // optional
    AgencyStatData BeforeData;
    float aniTime = 1;
    Tween filling, counting;
};

} // namespace game
