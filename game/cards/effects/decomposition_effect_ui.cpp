/*
 * Runs a fixed timeline over one card: StartEffect hides the HUD, registers the back action, fills
 * and rewinds the parts and starts Play, which restarts their stored tweens with waits in between.
 * The panel stays active afterwards, until ActionBackEvent shows the HUD again and closes it.
 */
#include "game/cards/effects/decomposition_effect_ui.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/time.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/shared_ui/hud/hud_manager.h"

namespace game {

DESCRIBE(DecompositionEffectUI, Component, FIELD(_uiCardItem, "Card/SlotCharacterCard"), FIELD(_goBG, "Background"),
         FIELD(_goBGW, "BGWhite"), FIELD(_goCard, "Card"));

constexpr double BackgroundSeconds = 1;
constexpr double CardEntersSeconds = 0.5;
constexpr double CardShakesSeconds = 2;
constexpr double FlashSeconds = 2.5;
constexpr double FlashFadesSeconds = 1.3;

static void Drive(const Object& object, void (StoredTween::*action)(), std::string_view id = "") {
    for (Ref<StoredTween> tween : StoredTween::On(object, id)) ((*tween).*action)();
}

void DecompositionEffectUI::StartEffect(long cardIdx, int lv) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    CardManagementCanvasManager::Instance()->AddBackEvent({this, &Self::ActionBackEvent});
    SetActive(true);
    _uiCardItem->Init();
    _uiCardItem->SetData(cardIdx, lv, false);
    // A repeated run must begin at the tweens' start, not where the last run left them.
    for (Ref<Object> part : {_goBG, _goBGW, _goCard}) Drive(*part, &StoredTween::Rewind);
    _goCard->SetActive(false);
    sequence = Play();
}

Async<> DecompositionEffectUI::Play() {
    // The guard lasts for the whole timeline: 1 + 0.5 + 2 + 2.5 + 1.3 = 7.3 seconds.
    BackKeyBlocked backKey;
    Drive(*_goBG, &StoredTween::Restart);
    co_await Seconds(BackgroundSeconds);
    _goCard->SetActive(true);
    Drive(*_goCard, &StoredTween::Restart, "1");
    co_await Seconds(CardEntersSeconds);
    Drive(*_goCard, &StoredTween::Restart, "2");
    co_await Seconds(CardShakesSeconds);
    Drive(*_goBGW, &StoredTween::Restart);
    co_await Seconds(FlashSeconds);
    // The card goes before the flash runs backwards, so the fading white uncovers the background
    // alone.
    _goCard->SetActive(false);
    Drive(*_goBGW, &StoredTween::Backwards);
    co_await Seconds(FlashFadesSeconds);
}

void DecompositionEffectUI::ActionBackEvent() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB);
    Close();
}

} // namespace game
