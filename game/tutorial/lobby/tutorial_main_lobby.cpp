/*
 * Leads the player through the lobby one shot at a time: most shots hand a widget and a text key
 * to Explain, while the carousel and the drawer have shots of their own. The carousel shot polls
 * the swipe area until both pages have been seen, and the drawer shot leaves the bottom menu
 * unfolded, which the last line needs. The touch guide is a member, so it can go on pointing after
 * its shot has returned; a skip or a disable clears it. A skip also records whether the skip
 * button was up, and PauseBeforeSave reads that later.
 */
#include "game/tutorial/lobby/tutorial_main_lobby.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/core/together.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/data/resources/fx_path.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/tutorial/lobby/carousel_swipe_area.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

namespace {

// Makes a bar button's own image opaque white for as long as the guard lives, and transparent afterwards.
class WhiteGround {
  public:
    // A null button, or one without an image, leaves the guard empty and both paints do nothing.
    [[nodiscard]] explicit WhiteGround(Ref<Object> button) : image(button ? button->Get<Image>() : nullptr) { Paint(OpaqueWhite); }

    // A copy would turn the image transparent when it died, while the first guard still needs it
    // white.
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
    tmpSkipBtn->Bind(this, &Self::PressCarouselSkipButton);
}

void TutorialMainLobby::OnDisable() {
    LobbyTutorial::OnDisable();
    // A guide may still be alive here, since OpenDrawer leaves it in place after a tap on the dim
    // layer.
    guide.reset();
}

// Skipping.
Async<> TutorialMainLobby::PressCarouselSkipButton() {
    OnBackKeyPress();
    co_await TapPause();
}

void TutorialMainLobby::OnBackKeyPress() {
    if (tmpSkipBtn->GetObject().IsActive()) Run(OfferSkip());
    else LobbyTutorial::OnBackKeyPress();
}

void TutorialMainLobby::OnSkip() {
    // Read before anything below changes the buttons, so that it tells how things stood at the
    // moment of the skip.
    wasSkippedWhileTakingTaps = HasSkip();
    guide.reset();
    tmpSkipBtn->SetActive(false);
    LobbyTutorial::OnSkip();
}

// Shots.
Async<> TutorialMainLobby::Walk() {
    co_await Explain(ProfileImage(), "Tuto_MainLobby_String_002");
    co_await Explain(InTopMenu("Buttons/Attend"), "Tuto_MainLobby_String_003");
    co_await Explain(InTopMenu("Buttons/Quest"), "Tuto_MainLobby_String_004");
    co_await ShowCarousel();
    co_await ExplainBarButton("ButtonsColumn1/Card", "Tuto_MainLobby_String_008");
    co_await ExplainBarButton("ButtonsColumn3/Styling", "Tuto_MainLobby_String_012");
    co_await ExplainBarButton("ButtonsColumn5/Gacha", "Tuto_MainLobby_String_009");
    co_await ExplainBarButton("ButtonsColumn6/Shop", "Tuto_MainLobby_String_010");
    if (IsAdult()) co_await ExplainBarButton("ButtonsColumn7/Friends", "Tuto_MainLobby_String_011");
    co_await OpenDrawer();
    co_await Seconds(DelayTime);
    // Switched just before the last line, so the earlier lines keep their usual speaker.
    if (!IsAdult()) speaker = coppaTipBox;
    co_await Explain(InBottomMenu("MoreMenu/ButtonContainer/Download"), "Tuto_MainLobby_String_013");
}

Async<> TutorialMainLobby::ExplainBarButton(std::string path, std::string key) {
    Ref<Object> button = InBottomMenu(path);
    // The guard lives in the coroutine's frame, so the image stays white until Explain has
    // finished.
    WhiteGround ground(button);
    co_await Explain(button, key);
}

// Here the line follows the content, in whichever order the player finds the two.
Async<> TutorialMainLobby::ShowCarousel() {
    ShowSwipeLine("Tuto_MainLobby_String_005");
    co_await Seconds(DelayTime);
    swipeArrow->SetActive(true);
    tmpSkipBtn->SetActive(true);
    swipeArea->SetSwipeAndMenuObserver();
    co_await Until([this] { return swipeArea->hasSeenPhone || swipeArea->hasSeenAlbum; });
    // Kept now, because after the second wait both flags are set and no longer tell the order.
    // Phone first gives 007 and then 014; album first gives 014 and then 007. If both are set at
    // the same check, the phone counts as first.
    const bool isPhoneFirst = swipeArea->hasSeenPhone;
    ShowSwipeLine(isPhoneFirst ? "Tuto_MainLobby_String_007" : "Tuto_MainLobby_String_014");
    co_await Until([this] { return swipeArea->HasSeenBoth(); });
    ShowSwipeLine(isPhoneFirst ? "Tuto_MainLobby_String_014" : "Tuto_MainLobby_String_007");
    swipeArea->StopSwiping();
    swipeArrow->SetActive(false);
    co_await WaitForSecondClick();
    tmpSkipBtn->SetActive(false);
    EndSwiping();
}

// A tap on the dim layer opens the drawer too, but only one on the button ends the guide.
Async<> TutorialMainLobby::OpenDrawer() {
    constexpr int ButtonTapped = 0;
    Ref<Object> more = InBottomMenu("ButtonsColumn4/More");
    LiftOnPlate(more, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    ShowSkipButton();
    Glow glow(more, FxPath::TUTORIAL_BTN_GLOW_08);
    guide.emplace(more);
    if (co_await FirstOf(NextTap(more), NextTapWithSound(dim)) == ButtonTapped) guide.reset();
    ShowSkipButton(false);
    PutBack();
    // The script unfolds the menu itself, whichever of the two taps ended the wait.
    MainPageMenuBottom::FoldingState() = true;
}

Async<> TutorialMainLobby::PauseBeforeSave() {
    // The loop inside has no exit of its own, so it is held by a local that goes when the pause
    // ends.
    Async<> guiding = GuideToGachaAtTaps();
    if (wasSkippedWhileTakingTaps) guiding.Begin();
    co_await Seconds(DelayTime);
}

Async<> TutorialMainLobby::GuideToGachaAtTaps() {
    while (true) {
        co_await NextTapWithSound(dim);
        // OnSkip has cleared the guide, so the first tap creates one at the gacha button and later
        // taps leave it alone.
        if (!guide) guide.emplace(InBottomMenu("ButtonsColumn5/Gacha"));
    }
}

} // namespace game
