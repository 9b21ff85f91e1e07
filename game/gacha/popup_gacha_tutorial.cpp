/*
 * Runs the tutorial of the first draw as a row of steps, on one of two overlays. OpenUI picks the
 * first step, PlayCurStep resets what the steps share, and Action returns the coroutine that plays
 * the current one. Text steps end at a tap, while those that need the player to press something
 * real wait for the shared calledBack event. From Dec_GachaResult on, the steps work on the result
 * popup and then on the full-screen card, so these must be open by then. Finish gives back what
 * was hidden there.
 */
#include "game/gacha/popup_gacha_tutorial.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/mainpage/tutorial/lobby_parts.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupGachaTutorial::Kind = POPUP_TYPE::TUTORIAL_GACHA;
DESCRIBE(PopupGachaTutorial, SteppedTutorial, FIELD(_arrGoImage, "Members"), FIELD(_goBtnGacha, "Buttons"),
         FIELD(freeDrawButton, "Buttons/Gacha0Button"));

static constexpr const char* CardGlowPath = "Fx_Kesh/Fx_Landing/Fx_CardGlowTutorial";

void PopupGachaTutorial::Init() {
    // Until OpenUI chooses a step there is none to play, and Max stands for that.
    _eCurStep = Max;
    _goBtnGacha->SetActive(false);
    freeDrawButton->Bind(this, &Self::OnFreeDraw, LongRest);
}

void PopupGachaTutorial::OpenUI(bool isGachaPage) {
    _eCurStep = isGachaPage ? Dec1 : Lobby;
    PlayCurStep();
}

// Past the last step, the tutorial finishes before any picture or sound of a new step. Hiding the
// skip button does not stop the back key, which also leads to OnBtnSkip, so that method checks the
// step itself.
void PopupGachaTutorial::PlayCurStep() {
    if (_eCurStep >= Max) return Finish();
    ShowOnly(_arrGoImage, NoPicture);
    CSoundManager::PlayEffect(UI_Common_Button_L);
    ShowSkipButton(_eCurStep != Lobby && _eCurStep != End_Skip && _eCurStep != Dec_Download3);
    SteppedTutorial::PlayCurStep();
}

Async<> PopupGachaTutorial::Action(int step) {
    switch (step) {
        case Lobby: return LeadToGacha();
        case Dec1: return ShowMemberText(Waving, "Tuto_Char_String_038");
        case Dec2: return ShowMemberText(Pointing, "Tuto_Char_String_039");
        case Dec3: return ShowMemberText(Pointing, "Tuto_Char_String_040");
        case End_Skip: return Draw();
        case Dec_GachaResult: return ShowDrawnCard();
        case Force_Card: return PointAtCard();
        case Dec_Movie: return ShowFullScreenView();
        case Dec_Download1: return ShowDownloadArea();
        case Dec_Download2: return ShowMemberText(AboveView, "Tuto_Gacha_Textbox_Bexo_5");
        default: return ShowMemberText(AboveView, "Tuto_Gacha_Textbox_Bexo_6");
    }
}

// The picture's value is its index in _arrGoImage, so the enum and the order of the layout must
// change together.
Ref<Object> PopupGachaTutorial::ShowMember(Picture picture) {
    ShowOnly(_arrGoImage, picture);
    return _arrGoImage.at(picture)->Find("TextBox");
}

// The key is taken by value because the coroutine's frame must own it while the text waits for a
// tap.
Async<> PopupGachaTutorial::ShowMemberText(Picture picture, std::string key) {
    co_await ShowTextUntilTap(ShowMember(picture), GetString(key));
}

Async<> PopupGachaTutorial::GuideUntilCalledBack(Ref<Object> target) {
    Async<> guiding = GuideAfterMiss(target, dim);
    // Started but not awaited, so the guide answers missed taps while this coroutine waits for the
    // call back.
    guiding.Begin();
    co_await calledBack;
}

// The gacha screen closes this overlay, and opens another at the next step.
Async<> PopupGachaTutorial::LeadToGacha() {
    Ref<AMenuButton> gacha = LobbyBottomMenu()->TutorialGachaBtn();
    // Without the button no call back could come, so the step ends at once.
    if (!gacha) co_return;
    {
        LiftOnPlate(gacha->ObjectRef(), Taps::Own);
        Glow glow(gacha->ObjectRef());
        gacha->TutorialGachaCallBack = {this, &Self::CallBack};
        co_await GuideUntilCalledBack(gacha->ObjectRef());
    }
    // The button belongs to the lobby's menu, not to this overlay, and must not keep calling it
    // after the step.
    gacha->TutorialGachaCallBack = {};
    PutBack();
    // Ending here would finish the step, and Dec1 belongs to the overlay that the gacha screen
    // opens.
    co_await UntilCancelled();
}

// The tap on the button only sends the request. The step ends when the callback handed over in
// OnFreeDraw runs, which is after the reveal.
Async<> PopupGachaTutorial::Draw() {
    ShowLine(ShowMember(Giving), GetString("Tuto_Char_String_041"));
    Shown shown(_goBtnGacha);
    co_await GuideUntilCalledBack(freeDrawButton->ObjectRef());
}

// After a refusal the button can be pressed again.
void PopupGachaTutorial::OnFreeDraw() {
    TutorialManager::HideTouchInduceEffect();
    // The same callback serves two steps: its first call ends Draw after the reveal, and a later
    // one, from a tap on the card, ends PointAtCard.
    RunWhileAlive(CGachaManager::Instance().SendTutorialGachaPacket({}, {this, &Self::CallBack}));
}

Async<> PopupGachaTutorial::ShowDrawnCard() {
    constexpr double AdmireSeconds = 2;
    // The result popup opened after this overlay, which must come back to the front to dim it and
    // show its text. The dim layer stays clear for two seconds first, so that the card can be
    // seen.
    CPopupManager::ToFront(this);
    SetDimClear(true);
    co_await Seconds(AdmireSeconds);
    SetDimClear(false);
    Lift(ShownPopup<PopupGachaResult>()->TutorialCard());
    co_await ShowMemberText(BelowCard, "Tuto_Gacha_Textbox_Bexo_1");
}

Async<> PopupGachaTutorial::PointAtCard() {
    Ref<Object> textBox = ShowMember(BelowCard);
    ShowLine(textBox, GetString("Tuto_Gacha_Textbox_Bexo_2"));
    // This step waits for a tap on the card itself, so the text box must not invite a tap
    // anywhere.
    ShowTouchAlert(textBox, false);
    // ShowDrawnCard left the card lifted. It goes back first, and is then lifted anew with its own
    // taps.
    PutBack();
    Ref<Object> card = ShownPopup<PopupGachaResult>()->TutorialCard();
    Lift(card, Taps::Own);
    Glow glow(card, CardGlowPath);
    co_await GuideUntilCalledBack(card);
    PutBack();
}

Async<> PopupGachaTutorial::ShowFullScreenView() {
    // The call back from the card can come before the full-screen view is shown, and the lines
    // below need that view.
    co_await Until([] { return bool(ShownPopup<PopupCardBigScreen>()); });
    CPopupManager::ToFront(this);
    ShownPopup<PopupCardBigScreen>()->TutorialTopInfo()->SetActive(false);
    SetDimClear(true);
    co_await ShowMemberText(AboveView, "Tuto_Gacha_Textbox_Bexo_3");
}

Async<> PopupGachaTutorial::ShowDownloadArea() {
    // The changes below are made to a copy, so the view's own download button needs no restoring.
    Ref<Object> download = CopyInPlace(ShownPopup<PopupCardBigScreen>()->TutorialDownButton(), dim);
    download->Find("Text")->SetActive(false);
    download->Find("Btn")->SetActive(true);
    co_await ShowMemberText(AboveView, "Tuto_Gacha_Textbox_Bexo_4");
}

// Either popup may be absent, so both are looked up again and checked.
void PopupGachaTutorial::Finish() {
    if (Ref<PopupCardBigScreen> view = ShownPopup<PopupCardBigScreen>()) view->TutorialTopInfo()->SetActive(true);
    if (Ref<PopupGachaResult> result = ShownPopup<PopupGachaResult>()) result->TutorialOkButton()->SetActive(true);
    Close();
}

// Skipping.

// The draw itself cannot be skipped.
void PopupGachaTutorial::OnBtnSkip() {
    if (_eCurStep == Lobby || _eCurStep == End_Skip) CommonPopups::ShowExitPopup();
    else SteppedTutorial::OnBtnSkip();
}

// A skip before the draw, for example at Dec2, jumps to End_Skip, so the player still makes the
// draw. A skip after it ends the tutorial.
void PopupGachaTutorial::OnSkip() {
    if (_eCurStep == End_Skip) return;
    if (_eCurStep < End_Skip) {
        _eCurStep = End_Skip;
        return PlayCurStep();
    }
    // The running step is stopped before its lifted objects are put back, so that it cannot go on
    // working with them.
    script.Stop();
    PutBack();
    // At Dec_GachaResult and Force_Card the card has not been opened yet, so the skip opens it.
    // From Dec_Movie on, the player's tap has done that.
    if (_eCurStep < Dec_Movie) ShownPopup<PopupGachaResult>()->TutorialForceDetailCard();
    Finish();
}

} // namespace game
