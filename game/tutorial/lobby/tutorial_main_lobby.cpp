#include "game/tutorial/lobby/tutorial_main_lobby.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "game/data/resources/fx_path.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/tutorial/lobby/carousel_swipe_area.h"

namespace game {

DESCRIBE(TutorialMainLobby, LobbyTutorial);

Async<> TutorialMainLobby::Walk() {
    co_await Explain(ProfileImage(), "Tuto_MainLobby_String_002");
    co_await Explain(InTopMenu("Buttons/Attend"), "Tuto_MainLobby_String_003");
    co_await Explain(InTopMenu("Buttons/Quest"), "Tuto_MainLobby_String_004");
    co_await ShowCarousel();
    co_await Explain(InBottomMenu("ButtonsColumn1/Card"), "Tuto_MainLobby_String_008");
    co_await Explain(InBottomMenu("ButtonsColumn3/Styling"), "Tuto_MainLobby_String_012");
    co_await Explain(InBottomMenu("ButtonsColumn5/Gacha"), "Tuto_MainLobby_String_009");
    co_await Explain(InBottomMenu("ButtonsColumn6/Shop"), "Tuto_MainLobby_String_010");
    if (IsAdult()) co_await Explain(InBottomMenu("ButtonsColumn7/Friends"), "Tuto_MainLobby_String_011");
    co_await OpenDrawer();
    co_await Seconds(DelayTime);
    co_await Explain(InBottomMenu("MoreMenu/ButtonContainer/Download"), "Tuto_MainLobby_String_013");
}

// The carousel's skip button is not reported as a skip.
void TutorialMainLobby::OnSkipButton() {
    if (swipeArea->GetObject().IsActive()) OnBackKeyPress();
    else LobbyTutorial::OnSkipButton();
}

// Here the line follows the content, in whichever order the player finds the two.
Async<> TutorialMainLobby::ShowCarousel() {
    ShowSwipeLine("Tuto_MainLobby_String_005");
    co_await Seconds(DelayTime);
    swipeArrow->SetActive(true);
    swipeArea->SetSwipeAndMenuObserver();
    co_await Until([this] { return swipeArea->hasSeenPhone || swipeArea->hasSeenAlbum; });
    const bool isPhoneFirst = swipeArea->hasSeenPhone;
    ShowSwipeLine(isPhoneFirst ? "Tuto_MainLobby_String_007" : "Tuto_MainLobby_String_014");
    co_await Until([this] { return swipeArea->HasSeenBoth(); });
    ShowSwipeLine(isPhoneFirst ? "Tuto_MainLobby_String_014" : "Tuto_MainLobby_String_007");
    swipeArea->StopSwiping();
    swipeArrow->SetActive(false);
    co_await WaitForSecondClick();
    EndSwiping();
}

// The button lets taps pass to the dim layer, since either opens the drawer.
Async<> TutorialMainLobby::OpenDrawer() {
    Ref<Object> more = InBottomMenu("ButtonsColumn4/More");
    LiftOnPlate(more);
    co_await Seconds(DelayTime);
    ShowSkipButton();
    Glow glow(more, FxPath::TUTORIAL_BTN_GLOW_08);
    TouchGuide guide(more);
    co_await NextTapWithSound(dim);
    ShowSkipButton(false);
    PutBack();
    MainPageMenuBottom::FoldingState() = true;
}

} // namespace game
