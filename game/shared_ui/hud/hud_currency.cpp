/*
 * Shows one currency as a number that counts towards its latest amount. The target is in shown and
 * the number now on screen in count, so a value that arrives during a count carries on from the
 * digits in view. Print writes the text for tweens and immediate changes alike.
 */
#include "game/shared_ui/hud/hud_currency.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/particles.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_manager.h"

namespace game {

DESCRIBE(HUDCurrency, Component, FIELD(type), FIELD(Icon, "Image/Icon"), FIELD(button, "."), FIELD(text, "Value"),
         FIELD(Ani, "Image/Effect"), FIELD(Ani2, "Image/Icon"), FIELD(most), FIELD(aniTime));

// Hands out the player's live value, so callers can also bind to it. Any type other than AP and
// GEM gives the gold.
const Value<long>& HUDCurrency::PlayerBalance(REWARD_TYPE type) {
    const CPlayer& player = CPlayer::Instance();
    if (type == REWARD_TYPE::AP) return player.AP;
    return type == REWARD_TYPE::GEM ? player.Gem : player.GameMoney;
}

static void OpenShop(CURRENCY_TYPE type) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ShowMoneyPopup(type);
}

void HUDCurrency::OnWake() {
    button->Bind(this, [this] { OpenShop(CURRENCY_TYPE(type)); }, ShortRest);
}

void HUDCurrency::NoEffectForceSet(long value) {
    // A count still running would print over the new value.
    counting.Stop();
    shown = value;
    Print(double(value));
}

void HUDCurrency::Set(long value) {
    // Repeating the current target leaves a running count alone and plays no effect.
    if (value == shown) return;
    bool isGain = value > shown;
    shown = value;
    if (isGain) {
        Ani->Play();
        Ani2->Play("Fx_UIApAdd_position01");
    }
    counting.Stop();
    counting = Tween::Of(this, count, double(value), aniTime, &Self::Print);
}

void HUDCurrency::Print(double value) {
    count = value;
    long number = long(value);
    // With most at 500, 500 shows as it is and 501 shows as 500+.
    text->SetText(most > 0 && number > most ? CountTexts::GetThousandCommaText(most) + "+" : CountTexts::GetThousandCommaText(number));
}

} // namespace game
