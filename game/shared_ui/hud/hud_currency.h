// One of the player's currencies in the header: what he has of it, the way to get more, and where rewards fly to.
#pragma once
#include "engine/anim/tween.h"
#include "engine/core/component.h"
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
    static const Value<long>& Held(REWARD_TYPE type); // what the player has

    void Set(long value); // counts up or down to it; a rise is celebrated
    void NoEffectForceSet(long value); // at once

    REWARD_TYPE type = REWARD_TYPE::GOLD;
    Ref<Object> Icon;
    Ref<Button> button;

  private:
    void OnWake() override;

    void OnEnable() override { NoEffectForceSet(Held(type)); }

    void Print(double value);

    Ref<Text> text;
    Ref<Particles> Ani;
    Ref<ClipPlayer> Ani2; // the icon bounces
    long most = 0; // that there is room for; 0: any number
    float aniTime = 1;
    long shown = 0; // the number that it stands at, or counts to
    double count = 0;
    Tween counting;
};

} // namespace game
