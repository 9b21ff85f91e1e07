/*
 * Plays the lobby walk as one sequence: profile and top bar, carousel, bottom bar, then the
 * entries of the opened drawer. The carousel shot polls the swipe area's flags, and the drawer
 * shot must come before the lines about the drawer's entries, because it unfolds the menu that
 * holds them. The age check decides which of those entries are explained.
 */
#include "game/tutorial/lobby/tutorial_renewal_main_lobby.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "game/data/resources/fx_path.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/tutorial/lobby/carousel_swipe_area.h"

namespace game {

DESCRIBE(TutorialRenewalMainLobby, LobbyTutorial);

Async<> TutorialRenewalMainLobby::Walk() {
    co_await Explain(ProfileImage(), "Tuto_MainLobby_String_002");
    co_await Explain(InTopMenu("Buttons/Btn_Bottom/Quest"), "Tuto_MainLobby_String_004");
    co_await ShowCarousel();
    co_await Explain(InBottomMenu("ButtonsColumn1/Card"), "Tuto_MainLobby_String_008");
    co_await Explain(InBottomMenu("ButtonsColumn5/Gacha"), "Tuto_MainLobby_String_009");
    co_await Explain(InBottomMenu("ButtonsColumn6/Shop"), "Tuto_MainLobby_String_010");
    co_await Explain(InBottomMenu("ButtonsColumn3/Archive"), "Tuto_MainLobby_String_017");
    co_await OpenDrawer();
    co_await ExplainInDrawer("COSTUME", "Tuto_MainLobby_String_012");
    // An adult gets two lines here, friends and then attendance; another player gets the
    // attendance line alone. Its text is the same in both branches, but the helper that shows it
    // differs.
    if (IsAdult()) {
        co_await ExplainInDrawer("FRIEND", "Tuto_MainLobby_String_011");
        co_await Explain(InBottomMenu("MoreMenu/ButtonContainer/ATTENDENCE"), "Tuto_MainLobby_String_003");
    } else {
        co_await ExplainInDrawer("ATTENDENCE", "Tuto_MainLobby_String_003");
    }
    co_await Explain(InBottomMenu("MoreMenu/ButtonContainer/DOWNLOAD"), "Tuto_MainLobby_String_013");
}

Async<> TutorialRenewalMainLobby::PauseBeforeSave() { co_await Seconds(2 * DelayTime); }

Async<> TutorialRenewalMainLobby::ShowCarousel() {
    co_await Seconds(DelayTime);
    ShowSwipeLine("Tuto_MainLobby_String_005");
    ShowSkipButton();
    swipeArrow->SetActive(true);
    swipeArea->SetSwipeAndMenuObserver();
    co_await Until([this] { return swipeArea->hasSeenPhone || swipeArea->hasSeenAlbum; });

    // The order of the lines is fixed: 007 follows the first page seen and 014 the second,
    // whichever pages they are.
    ShowSwipeLine("Tuto_MainLobby_String_007");
    swipeArrow->SetActive(false);
    // The arrow rests for DelayTime after the first find and then returns as a reminder. If the
    // first page is found at second 10 and the delay is 1, it shows again from second 11, unless
    // the second page has been found by then.
    const double arrowDue = Time::Game() + DelayTime;
    while (!swipeArea->HasSeenBoth()) {
        swipeArrow->SetActive(Time::Game() >= arrowDue);
        co_await NextFrame();
    }

    ShowSwipeLine("Tuto_MainLobby_String_014");
    swipeArrow->SetActive(false);
    co_await WaitForSecondClick();
    EndSwiping();
}

Async<> TutorialRenewalMainLobby::OpenDrawer() {
    Ref<Object> more = InBottomMenu("ButtonsColumn4/More");
    LiftOnPlate(more, Taps::WatchedOnly);
    co_await Seconds(DelayTime);
    ShowSkipButton();
    Glow glow(more, FxPath::TUTORIAL_BTN_GLOW_08);
    co_await GuidedTap(more);
    ShowSkipButton(false);
    PutBack();
    MainPageMenuBottom::FoldingState() = true;
}

} // namespace game
