/*
 * Runs a lesson of two steps over the card detail view. A subclass supplies the Lesson, with its
 * tab, texts, preference and log id, and the picture of the tab's button. Init has to run before
 * OpenUI, as it binds the taps and hides what the steps show later. The first tap on the shade
 * selects the lesson's tab and swaps the tips, and the next one ends the lesson. Skipping asks the
 * player first; both ways of ending lead through Finish.
 */
#include "game/cards/popups/card_tab_tutorial.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/alram_manager.h"
#include "game/tutorial/kit/overlay_steps.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(CardTabTutorial, Popup, FIELD(_goText01, "TipBox01"), FIELD(_goText02, "TipBox02"), FIELD(shade, "DimmBG"),
         FIELD(skipButton, "skip", Optional));
const POPUP_TYPE PopupCardEvoTutorial::Kind = POPUP_TYPE::TUTORIAL_CARD_EVO;
DESCRIBE(PopupCardEvoTutorial, CardTabTutorial, FIELD(_goBtn, "Bottom/Tab/Evolution/Root"));
const POPUP_TYPE PopupCardChangeTutorial::Kind = POPUP_TYPE::TUTORIAL_CARD_CHANGE;
DESCRIBE(PopupCardChangeTutorial, CardTabTutorial, FIELD(_goBtn, "Bottom/Tab/Change/Root"));

CardTabTutorial::Lesson PopupCardEvoTutorial::GetLesson() const {
    return {.tab = MANAGEMENT_CATEGORY_TAB::Evolution,
            .firstTipKey = "Tuto_Card_String_003",
            .secondTipKey = "Tuto_Card_String_004",
            .seenPreference = EvolutionHintSeenKey,
            .logId = 10,
            .endsWithShopOffer = true};
}

CardTabTutorial::Lesson PopupCardChangeTutorial::GetLesson() const {
    return {.tab = MANAGEMENT_CATEGORY_TAB::Decomposition,
            .firstTipKey = "Tuto_Card_String_001",
            .secondTipKey = "Tuto_Card_String_002",
            .seenPreference = ExchangeHintSeenKey,
            .logId = 20};
}

void CardTabTutorial::Init() {
    std::string nickname = CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK);
    _goText01->Find("Text")->Get<Text>()->SetPlayerText(Format(GetString(GetLesson().firstTipKey), nickname));
    _goText02->Find("Text")->Get<Text>()->SetText(GetString(GetLesson().secondTipKey));
    shade->Bind(this, &Self::OnBtnNextStep);
    if (skipButton) skipButton->Bind(this, &Self::OnBtnSkip);
    for (Ref<Object> part : {_goText01, _goText02, _goBtn}) part->SetActive(false);
}

void CardTabTutorial::OpenUI() {
    _eCurStep = Dec1;
    Step_DecEnd1();
}

void CardTabTutorial::PlayNextStep() {
    // Dec1 is the only step with another after it, so a tap at Dec2 ends the lesson, logged as not
    // skipped.
    if (_eCurStep != Dec1) return Finish(false);
    _eCurStep = Dec2;
    PlayCurStep();
}

void CardTabTutorial::PlayCurStep() {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    if (_eCurStep == Dec1) Step_DecEnd1();
    else Step_DecEnd2();
}

void CardTabTutorial::Step_DecEnd1() { _goText01->SetActive(true); }

void CardTabTutorial::Step_DecEnd2() {
    // Switches the real tab below the shade, so that the second tip speaks of what is in view. The
    // card detail view has to be loaded by now.
    ManagementCardInfoUI::Instance()->OnBtnCategoryTab(GetLesson().tab);
    _goText01->SetActive(false);
    _goText02->SetActive(true);
    _goBtn->SetActive(true);
}

Async<> CardTabTutorial::OnBtnSkip() {
    // If the player declines, the lesson stays at its current step.
    if (co_await AskToSkip()) Finish(true);
}

void CardTabTutorial::Finish(bool isSkipped) {
    _eCurStep = Max;
    // Set for a skipped lesson too, so that it also counts as seen.
    Preferences::Set(GetLesson().seenPreference, 1);
    CorvaneLog::SendCorvaneLog_Tutorial(GetLesson().logId, isSkipped, false);
    // The offer runs on the alarm manager, not on this popup, because the popup closes right after
    // and the offer has to outlast it.
    if (GetLesson().endsWithShopOffer) CAlramManager::Instance().RunWhileAlive(CAlramManager::ShowHookShop());
    Close();
}

} // namespace game
