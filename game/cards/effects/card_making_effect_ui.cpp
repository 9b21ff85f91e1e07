/*
 * Runs the timed reveal of a crafted card: OpenUI fills the card and starts Play, which holds back
 * the new mark and the OK button until the build-up is over. Close uses the copy count that OpenUI
 * stored, so OpenUI has to come first.
 */
#include "game/cards/effects/card_making_effect_ui.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/widgets/effect_character_card_ui.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/ui/openers/tutorial_popups.h"

namespace game {

DESCRIBE(CardMakingEffectUI, CardEffectPanel, FIELD(_goFxCard, "Fx_CardMaking01_devel"),
         FIELD(_csCard, "Fx_CardMaking01_devel/Fx_CardMaking01"));

constexpr double BuildUpSeconds = 7.5;

void CardMakingEffectUI::OpenUI(Ref<CMemberCardItem> card) {
    Open();
    _itemCount = card->ItemCount;
    _csCard->OpenUI(card);
    _csCard->SetNewIcon(false);
    sequence = Play();
}

Async<> CardMakingEffectUI::Play() {
    BackKeyBlocked backKey;
    CSoundManager::PlayEffect(UI_Common_Card_Make);
    _goFxCard->SetActive(true);
    _goOk->SetActive(false);
    // For these 7.5 seconds OK is hidden and the guard above lives on in the suspended coroutine.
    co_await Seconds(BuildUpSeconds);
    _csCard->SetNewIcon(true);
    _goOk->SetActive(true);
}

void CardMakingEffectUI::Close() {
    CardEffectPanel::Close();
    if (_itemCount >= 2 && !Preferences::Has(ExchangeHintSeenKey)) TutorialPopups::ShowCardChangeTutorial();
}

} // namespace game
