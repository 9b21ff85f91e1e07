/*
 * Leads the player from the lobby to the gacha, or, when opened on the gacha page, through a free
 * draw, the drawn card and the card's download button. The script coroutine shows the lines and
 * stops at `calledBack` wherever the player or the server has to act first. PlayCurStep keeps
 * `_eCurStep` current, and OnSkip uses it to choose between going to the draw, ignoring the skip
 * and closing.
 */
#include "game/tutorial/gacha/popup_gacha_tutorial.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/lobby/lobby_parts.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/shown_popup.h"
#include "game/ui/widgets/tap_pause.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PopupGachaTutorial, TutorialOverlay, FIELD(_arrGoImage, "Members"), FIELD(freeDrawButton, "Buttons/Gacha0Button"));

void PopupGachaTutorial::Init() {
    // Stays hidden until Draw shows it for the length of its wait.
    freeDrawButton->SetActive(false);
    freeDrawButton->Bind(this, &Self::OnFreeDraw);
}

void PopupGachaTutorial::OpenUI(bool isGachaPage) { script = isGachaPage ? Introduce() : LeadToGacha(); }

Ref<Object> PopupGachaTutorial::PlayCurStep(Step step, int picture) {
    _eCurStep = step;
    CSoundManager::PlayEffect(UI_Common_Button_L);
    ShowOnly(_arrGoImage, picture);
    // There is no skip button while a tap on the menu or the draw is required, nor at the last
    // line.
    ShowSkipButton(step != Step::Lobby && step != Step::End_Skip && step != Step::Dec_Download3);
    return _arrGoImage.at(picture)->Find("TextBox");
}

Async<> PopupGachaTutorial::LeadToGacha() {
    PlayCurStep(Step::Lobby, 0);
    Ref<AMenuButton> gacha = LobbyBottomMenu()->TutorialGachaBtn();
    // Without a menu button there is nothing to tap, so the introduction begins right here.
    if (!gacha) {
        co_await Introduce();
        co_return;
    }
    LiftOnPlate(&gacha->GetObject(), Taps::Own);
    Glow glow(&gacha->GetObject());
    Async<> guiding = GuideAfterMiss(&gacha->GetObject(), dim);
    // Begun but not awaited, so the guide runs beside the wait for the callback.
    guiding.Begin();
    gacha->TutorialGachaCallBack = {this, &Self::CallBack};
    co_await calledBack;
    // Taken off so that later taps on the menu button no longer reach this tutorial.
    gacha->TutorialGachaCallBack = {};
    PutBack();
}

Async<> PopupGachaTutorial::Introduce() {
    co_await Say(PlayCurStep(Step::Dec1, 1), GetString("Tuto_Char_String_038"));
    co_await Say(PlayCurStep(Step::Dec2, 2), GetString("Tuto_Char_String_039"));
    co_await Say(PlayCurStep(Step::Dec3, 2), GetString("Tuto_Char_String_040"));
    co_await Draw();
}

Async<> PopupGachaTutorial::Draw() {
    // ShowLine does not wait for a tap as Say does; here the script has to wait for the draw.
    ShowLine(PlayCurStep(Step::End_Skip, 3), GetString("Tuto_Char_String_041"));
    {
        Shown shown(&freeDrawButton->GetObject());
        Async<> guiding = GuideAfterMiss(&freeDrawButton->GetObject(), dim);
        guiding.Begin();
        co_await calledBack;
    }
    co_await ShowDrawnCard();
    co_await ExplainDownload();
}

// After a refusal the button can be pressed again.
Async<> PopupGachaTutorial::OnFreeDraw() {
    TutorialManager::HideTouchInduceEffect();
    // The request runs on its own, so this handler lasts only as long as the pause, however late
    // the answer is.
    Run(CGachaManager::Instance().SendTutorialGachaPacket({}, {this, &Self::CallBack}));
    co_await TapPause(LongTapPause);
}

Async<> PopupGachaTutorial::ShowDrawnCard() {
    // The result popup has to be open when the callback comes, as its card is taken at once. The
    // overlay then moves in front of it.
    CPopupManager::ToFront(this);
    Ref<Object> card = ShownPopup<PopupGachaResult>()->TutorialCard();
    Lift(card);
    co_await Say(PlayCurStep(Step::Dec_GachaResult, 4), GetString("Tuto_Gacha_Textbox_Bexo_1"));

    ShowLine(PlayCurStep(Step::Force_Card, 4), GetString("Tuto_Gacha_Textbox_Bexo_2"));
    // The card was lifted without taps of its own while the first line was read. Now it takes the
    // tap itself.
    Lift(card, Taps::Own);
    Glow glow(card);
    Async<> guiding = GuideAfterMiss(card, dim);
    guiding.Begin();
    co_await calledBack;
    PutBack();
}

Async<> PopupGachaTutorial::ExplainDownload() {
    // Set before the wait, so that a skip during it does not ask for the detail view a second
    // time.
    _eCurStep = Step::Dec_Movie;
    co_await Until([] { return bool(ShownPopup<PopupCardBigScreen>()); });
    CPopupManager::ToFront(this);
    Ref<PopupCardBigScreen> view = ShownPopup<PopupCardBigScreen>();
    view->TutorialTopInfo()->SetActive(false);
    SetDimClear(true);
    co_await Say(PlayCurStep(Step::Dec_Movie, 5), GetString("Tuto_Gacha_Textbox_Bexo_3"));

    // The changes below touch only this copy; the view's own button keeps its state.
    Ref<Object> download = CopyInPlace(view->TutorialDownButton(), dim);
    download->Find("Text")->SetActive(false);
    download->Find("Btn")->SetActive(true);
    co_await Say(PlayCurStep(Step::Dec_Download1, 5), GetString("Tuto_Gacha_Textbox_Bexo_4"));
    co_await Say(PlayCurStep(Step::Dec_Download2, 5), GetString("Tuto_Gacha_Textbox_Bexo_5"));
    co_await Say(PlayCurStep(Step::Dec_Download3, 5), GetString("Tuto_Gacha_Textbox_Bexo_6"));
    Finish();
}

// Each popup is tested, because a skip can come before the card's view is open. The view gets back
// the top info that ExplainDownload hid.
void PopupGachaTutorial::Finish() {
    if (Ref<PopupCardBigScreen> view = ShownPopup<PopupCardBigScreen>()) view->TutorialTopInfo()->SetActive(true);
    if (Ref<PopupGachaResult> result = ShownPopup<PopupGachaResult>()) result->TutorialOkButton()->SetActive(true);
    Close();
}

// Skipping. The draw itself cannot be skipped.
void PopupGachaTutorial::OnBackKeyPress() {
    if (_eCurStep == Step::Dec_Download3) Run(OfferSkip());
    else TutorialOverlay::OnBackKeyPress();
}

void PopupGachaTutorial::OnSkip() {
    if (_eCurStep == Step::End_Skip) return;
    // Before the draw a skip only cuts the introduction short: the new script starts at the draw.
    if (_eCurStep < Step::End_Skip) {
        script = Draw();
        return;
    }
    script.Stop();
    PutBack();
    // The player has not opened the card yet, so the skip opens its detail view in place of that
    // tap.
    if (_eCurStep < Step::Dec_Movie) ShownPopup<PopupGachaResult>()->TutorialForceDetailCard();
    Finish();
}

} // namespace game
