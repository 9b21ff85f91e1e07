// One currency in the header: its amount, its shop button, and the icon to which rewards fly.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"
#include "game/common/types/reward_type.h"

namespace engine {
class Button;
class ClipPlayer;
class Particles;
class Text;
} // namespace engine

namespace game {

class HUDCurrency : public Component {
    COMPONENT(HUDCurrency)
  public:
    // Returns the amount that the player owns.
    static const Value<long>& PlayerBalance(REWARD_TYPE type);

    // Counts up or down to the value. A rise also plays the effect.
    void Set(long value);
    // Shows the value at once.
    void NoEffectForceSet(long value);

    REWARD_TYPE type = REWARD_TYPE::GOLD;
    Ref<Object> Icon;
    Ref<Button> button;

  private:
    void OnWake() override;

    void OnEnable() override { NoEffectForceSet(PlayerBalance(type)); }

    void Print(double value);

    Ref<Text> text;
    // A rise plays the sparkle and makes the icon bounce.
    Ref<Particles> Ani;
    Ref<ClipPlayer> Ani2;
    // Larger amounts show as this number and a plus sign; 0 means no limit.
    long most = 0;
    float aniTime = 1;
    // The value that is shown, or that is being counted to.
    long shown = 0;
    double count = 0;
    Tween counting;
};

} // namespace game
