/*
 * Plays a walk through the lobby as thirteen numbered shots, in which a step typically lifts a
 * widget, says a line about it and waits for a tap. Shot picks the step's coroutine from a table
 * whose first two entries are the base class's. Two members carry state from one shot to a later
 * one: the touch guide, which a tap beside the button in Step10 leaves standing, and
 * wasSkippedWhileTakingTaps, which DoSkip sets for the closing Step12. DoSkip and OnDisable both
 * drop the guide, because it does not end with a shot.
 */
#include "game/mainpage/tutorial/tutorial_main_lobby.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/core/together.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/data/resources/fx_path.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/tutorial/carousel_swipe_area.h"

namespace game {

namespace {

// Makes a bar button's own image opaque white for as long as the guard lives, and transparent afterwards.
class WhiteGround {
  public:
    // A missing button leaves image null, and both paint calls then do nothing.
    [[nodiscard]] explicit WhiteGround(Ref<Object> button) : image(button ? button->Get<Image>() : nullptr) { Paint(OpaqueWhite); }

    // A copy's destructor would turn the image transparent while the first guard still lives.
    WhiteGround(const WhiteGround&) = delete;

    ~WhiteGround() { Paint(TransparentWhite); }

  private:
    static constexpr Color OpaqueWhite{255, 255, 255, 255}, TransparentWhite{255, 255, 255, 0};

    void Paint(Color color) {
        if (image) image->SetColor(color);
    }

    Ref<Image> image;
};

} // namespace

DESCRIBE(TutorialMainLobby, LobbyTutorial, FIELD(tmpSkipBtn, "CarouselSkip/skip"), FIELD(coppaTipBox, "TipBox01_Coppa"));

void TutorialMainLobby::OnWake() {
    LobbyTutorial::OnWake();
    tmpSkipBtn->Bind(this, &Self::PressCarouselSkipButton, ShortRest);
}

void TutorialMainLobby::OnDisable() {
    LobbyTutorial::OnDisable();
    guide.reset();
}

// Skipping.

void TutorialMainLobby::PressCarouselSkipButton() { OnBackKeyPress(); }

void TutorialMainLobby::OnBackKeyPress() {
    // The carousel's button leads here too. While it is shown, the question is asked directly;
    // otherwise the base class decides.
    if (tmpSkipBtn->GetObject().IsActive()) RunWhileAlive(OfferSkip());
    else LobbyTutorial::OnBackKeyPress();
}

void TutorialMainLobby::DoSkip() {
    // Read first, before the calls below take down what the shot has put up. Step12 needs the
    // state from before the skip.
    wasSkippedWhileTakingTaps = HasSkip();
    guide.reset();
    tmpSkipBtn->SetActive(false);
    LobbyTutorial::DoSkip();
}

// Shots.

Async<> TutorialMainLobby::Shot(int shot) {
    // The position in the table is the shot's number, 0 to 12, so the last entry must stay the one
    // LastShot names. Shot 13 gets an empty Async.
    static constexpr Async<> (Self::* ShotStepList[])() = {&Self::Step0,  &Self::Step1,  &Self::Step2, &Self::Step3, &Self::Step4,
                                                           &Self::Step5,  &Self::Step6,  &Self::Step7, &Self::Step8, &Self::Step9,
                                                           &Self::Step10, &Self::Step11, &Self::Step12};
    return shot < int(std::size(ShotStepList)) ? (this->*ShotStepList[shot])() : Async<>();
}

// Today's lobby keeps the quest button one level deeper.
static Ref<Object> AmongButtons(Ref<Object> buttons, std::string_view name) { return buttons ? buttons->FindDeep(name) : nullptr; }

Async<> TutorialMainLobby::Step2() { return Explain(AmongButtons(InTopMenu("Buttons"), "Attend"), "Tuto_MainLobby_String_003"); }

Async<> TutorialMainLobby::Step3() { return Explain(AmongButtons(InTopMenu("Buttons"), "Quest"), "Tuto_MainLobby_String_004"); }

// Here the line follows the content, in whichever order the player finds the two.
Async<> TutorialMainLobby::Step4() {
    ShowSwipeLine("Tuto_MainLobby_String_005");
    co_await Seconds(DelayTime);
    swipeArrow->SetActive(true);
    tmpSkipBtn->SetActive(true);
    swipeArea->SetSwipeAndMenuObserver();
    co_await Until([this] { return swipeArea->HasSeenOne(); });
    bool isPhoneFirst = swipeArea->hasSeenPhone;
    ShowSwipeLine(isPhoneFirst ? "Tuto_MainLobby_String_007" : "Tuto_MainLobby_String_014");
    co_await Until([this] { return swipeArea->HasSeenBoth(); });
    ShowSwipeLine(isPhoneFirst ? "Tuto_MainLobby_String_014" : "Tuto_MainLobby_String_007");
    swipeArea->StopSwiping();
    swipeArrow->SetActive(false);
    co_await WaitForSecondClick();
    tmpSkipBtn->SetActive(false);
    EndSwiping();
}

Async<> TutorialMainLobby::ExplainBarButton(std::string path, std::string key) {
    Ref<Object> button = InBottomMenu(path);
    // The guard lives in the coroutine's frame, so the ground stays white until the tap that ends
    // Explain.
    WhiteGround ground(button);
    co_await Explain(button, key);
}

Async<> TutorialMainLobby::Step5() { return ExplainBarButton("ButtonsColumn1/Card", "Tuto_MainLobby_String_008"); }

Async<> TutorialMainLobby::Step6() { return ExplainBarButton("ButtonsColumn3/Styling", "Tuto_MainLobby_String_012"); }

Async<> TutorialMainLobby::Step7() { return ExplainBarButton("ButtonsColumn5/Gacha", "Tuto_MainLobby_String_009"); }

Async<> TutorialMainLobby::Step8() { return ExplainBarButton("ButtonsColumn6/Shop", "Tuto_MainLobby_String_010"); }

Async<> TutorialMainLobby::Step9() {
    // For a player who is not an adult the shot ends at once, without a line or a tap.
    if (IsAdult()) co_await ExplainBarButton("ButtonsColumn7/Friends", "Tuto_MainLobby_String_011");
}

// A tap on the dim layer opens the drawer too, but only one on the button ends the guide.
Async<> TutorialMainLobby::Step10() {
    constexpr int ButtonTapped = 0;
    Ref<Object> more = InBottomMenu("ButtonsColumn4/More");
    LiftOnPlate(more, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    ShowSkipButton();
    Glow glow(more, FxPath::TUTORIAL_BTN_GLOW_08);
    guide.emplace(more);
    // FirstOf gives the position of the wait that ended first: 0 for the button, 1 for the dim
    // layer. After a 1 the guide still points at the button when the next shot begins.
    if (co_await FirstOf(NextTap(more), NextTapWithSound(dim)) == ButtonTapped) guide.reset();
}

Async<> TutorialMainLobby::Step11() {
    MainPageMenuBottom::FoldingState() = true;
    co_await Seconds(DelayTime);
    // Must come before Explain, whose line appears in the box that speaker holds at that time.
    if (!IsAdult()) speaker = coppaTipBox;
    Ref<Object> download = InDrawer("Download");
    // Both spellings of the name are tried. If neither is there, Explain still says the line, with
    // nothing lifted.
    co_await Explain(download ? download : InDrawer("DOWNLOAD"), "Tuto_MainLobby_String_013");
}

Async<> TutorialMainLobby::Step12() {
    Async<> guiding = GuideToGachaAtTaps();
    // The guiding coroutine runs only if asked to begin, which happens after a skip from a shot
    // that was taking taps.
    if (wasSkippedWhileTakingTaps) guiding.Begin();
    co_await Finish(DelayTime);
}

Async<> TutorialMainLobby::GuideToGachaAtTaps() {
    while (true) {
        co_await NextTapWithSound(dim);
        // DoSkip has dropped the guide, so the first tap sets a new one at the gacha button, and
        // later taps only make their sound.
        if (!guide) guide.emplace(InBottomMenu("ButtonsColumn5/Gacha"));
    }
}

} // namespace game
