// One member's intimacy, which moves from its value before a gain to the present one.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMember;

class AgencyIntimacyGaugeEffect : public Component {
    COMPONENT(AgencyIntimacyGaugeEffect)
  public:
    // Shows the values before the gain.
    void Init(const CMember& member);
    // Animates the gain, unless the member was at the highest level already.
    void SetData(Ref<CMember> member);
    // Stops the animation where it stands.
    void Remove();

  private:
    void OnWake() override;
    Async<> Animate(Ref<CMember> member);
    // Moves the gauge to `fill` while the number counts, and returns the count.
    Tween Move(float fill, long from, long to, float seconds);

    Ref<Slider> Gauge;
    Ref<Text> LvValueText, IntimacyValueText, IntimacyMaxValueText;
    Ref<Object> ExpupEffect, LevelupEffect;
    float aniTime = 1;
    Tween sliding, counting;
};

} // namespace game
