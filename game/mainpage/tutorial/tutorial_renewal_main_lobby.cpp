/*
 * Plays the lobby walk as sixteen numbered shots: the top bar, the carousel, the bottom bar, the
 * drawer and the save. Shot picks the step's coroutine from a table, and the carousel takes three
 * shots, each waiting on the shared swipe area or a tap. Step10 ends with a tap on the drawer's
 * button, and Step11 then opens the drawer that the steps up to Step14 look into. The skip
 * button's handler is renewed whenever it is offered, and DoSkip removes it and stops the arrow's
 * timer.
 */
#include "game/mainpage/tutorial/tutorial_renewal_main_lobby.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/core/together.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/data/resources/fx_path.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/tutorial/carousel_swipe_area.h"
#include "game/ui/common_popups/event_target.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE TutorialRenewalMainLobby::Kind = POPUP_TYPE::TUTORIAL_MAINLOBBY;
DESCRIBE(TutorialRenewalMainLobby, LobbyTutorial);

Async<> TutorialRenewalMainLobby::Shot(int shot) {
    // The position is the shot's number, 0 to 15. A skip leads to LastShot, so the saving step
    // must stay at 15; a shot of 16 gets an empty Async.
    static constexpr Async<> (Self::* ShotStepList[])() = {
        &Self::Step0, &Self::Step1, &Self::Step2,  &Self::Step3,  &Self::Step4,  &Self::Step5,  &Self::Step6,  &Self::Step7,
        &Self::Step8, &Self::Step9, &Self::Step10, &Self::Step11, &Self::Step12, &Self::Step13, &Self::Step14, &Self::Step15};
    return shot < int(std::size(ShotStepList)) ? (this->*ShotStepList[shot])() : Async<>();
}

std::vector<Ref<Object>> TutorialRenewalMainLobby::CheckEventTarget(Touch& touch) {
    // With no finger down, the touch keeps the position it came with.
    if (!Input::Fingers().empty()) touch.position = Input::Fingers().front().position;
    return EventTarget::CheckEventTarget(touch.position);
}

// Skipping.

void TutorialRenewalMainLobby::SkipButtonObservable(Ref<Button> button) {
    // Must come before the assignment, as it clears the handler of the button held until now.
    // OfferSkipButton passes that same button, whose old handler is thus gone before a new one is
    // added.
    SkipButtonObservableDispose();
    SkipButton = button;
    AddSkipButtonListener();
    ShowSkipButton();
}

void TutorialRenewalMainLobby::SkipButtonObservableDispose() { SkipButton->onClick = {}; }

void TutorialRenewalMainLobby::DoSkip() {
    LobbyTutorial::DoSkip();
    // Without this, a delay begun in Step4 could still show the arrow after the skip.
    arrowTimer.Stop();
    SkipButtonObservableDispose();
}

// The top of the lobby, and its carousel.

Async<> TutorialRenewalMainLobby::Step2() { return Explain(InTopMenu("Buttons/Btn_Bottom/Quest"), "Tuto_MainLobby_String_004"); }

Async<> TutorialRenewalMainLobby::Step3() {
    co_await Seconds(DelayTime);
    ShowSwipeLine("Tuto_MainLobby_String_005");
    OfferSkipButton();
    swipeArrow->SetActive(true);
    swipeArea->SetSwipeAndMenuObserver();
    // The shot ends with the first content seen; the second is left to Step4.
    co_await Until([this] { return swipeArea->HasSeenOne(); });
}

Async<> TutorialRenewalMainLobby::Step4() {
    ShowSwipeLine("Tuto_MainLobby_String_007");
    OfferSkipButton();
    swipeArrow->SetActive(false);
    // Hides the arrow for one delay and then shows it again to a player who has not yet swiped on.
    arrowTimer = ShowArrowAfterDelay();
    co_await Until([this] { return swipeArea->HasSeenBoth(); });
}

Async<> TutorialRenewalMainLobby::ShowArrowAfterDelay() {
    co_await Seconds(DelayTime);
    swipeArrow->SetActive(true);
}

Async<> TutorialRenewalMainLobby::Step5() {
    ShowSwipeLine("Tuto_MainLobby_String_014");
    OfferSkipButton();
    swipeArrow->SetActive(false);
    co_await WaitForSecondClick();
    EndSwiping();
}

// The bottom bar.

Async<> TutorialRenewalMainLobby::Step6() { return Explain(InBottomMenu("ButtonsColumn1/Card"), "Tuto_MainLobby_String_008"); }

Async<> TutorialRenewalMainLobby::Step7() { return Explain(InBottomMenu("ButtonsColumn5/Gacha"), "Tuto_MainLobby_String_009"); }

Async<> TutorialRenewalMainLobby::Step8() { return Explain(InBottomMenu("ButtonsColumn6/Shop"), "Tuto_MainLobby_String_010"); }

Async<> TutorialRenewalMainLobby::Step9() { return Explain(InBottomMenu("ButtonsColumn3/Archive"), "Tuto_MainLobby_String_017"); }

// Has no end of its own, so it must be raced against a wait that ends.
static Async<> SoundAtEachTap(Ref<Object> dim) {
    while (true) co_await NextTapWithSound(dim);
}

Async<> TutorialRenewalMainLobby::Step10() {
    Ref<Object> more = InBottomMenu("ButtonsColumn4/More");
    LiftOnPlate(more, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    OfferSkipButton();
    Glow glow(more, FxPath::TUTORIAL_BTN_GLOW_08);
    // Only the tap on the button can end this; taps on the dim layer just make their sound.
    co_await FirstOf(GuidedTap(more), SoundAtEachTap(dim));
}

// The drawer. Only an adult has its friends button.

Async<> TutorialRenewalMainLobby::ExplainInDrawer(std::string name, std::string key) {
    // The button is looked up after the delay, when the drawer has opened. If it is missing, the
    // line is still said.
    co_await Seconds(DelayTime);
    Ref<Object> button = InDrawer(name);
    if (button) Lift(button);
    co_await SayBeside(button, key);
}

Async<> TutorialRenewalMainLobby::Step11() {
    // Opens the drawer from code, as the button's tap in Step10 is only watched.
    MainPageMenuBottom::FoldingState() = true;
    return ExplainInDrawer("COSTUME", "Tuto_MainLobby_String_012");
}

Async<> TutorialRenewalMainLobby::Step12() {
    if (IsAdult()) co_await ExplainInDrawer("FRIEND", "Tuto_MainLobby_String_011");
}

Async<> TutorialRenewalMainLobby::Step13() {
    // Both ways say the same line. Explain lifts the button at once and then waits, while
    // ExplainInDrawer waits first.
    if (IsAdult()) return Explain(InDrawer("ATTENDENCE"), "Tuto_MainLobby_String_003");
    return ExplainInDrawer("ATTENDENCE", "Tuto_MainLobby_String_003");
}

Async<> TutorialRenewalMainLobby::Step14() { return Explain(InDrawer("DOWNLOAD"), "Tuto_MainLobby_String_013"); }

Async<> TutorialRenewalMainLobby::Step15() { return Finish(2 * DelayTime); }

} // namespace game
