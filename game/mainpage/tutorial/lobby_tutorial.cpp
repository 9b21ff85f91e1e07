/*
 * Holds the shots and helpers of a lobby tutorial: explaining a widget, letting the player swipe,
 * skipping, and saving the step. Step0 plays on the story map and leads to the lobby, where Step1
 * goes on; a flag in the tutorial manager bridges the change of screen. ShowSwipeLine gives the
 * screen to the swipe area and EndSwiping returns it to the dimmer. Finish turns the carousel
 * back, saves, and then opens the gacha tutorial.
 */
#include "game/mainpage/tutorial/lobby_tutorial.h"
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "game/app/helpers/add_template.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/resources/fx_path.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/menu/main_page_menu_top.h"
#include "game/mainpage/tutorial/carousel_swipe_area.h"
#include "game/mainpage/tutorial/lobby_parts.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/hud/hud_main.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/tutorial_popups.h"

namespace game {

DESCRIBE(LobbyTutorial, ShotTutorial, FIELD(ticketShot, "CenterSource"), FIELD(speaker, "CircleMemberImage"), FIELD(swipeArea, "SwipeArea"),
         FIELD(swipeArrow, "SwipeArea/Fx_MainLobbyTutorial_arrow"), FIELD(swipeTextBox, "SwipeArea/TextBox01"), FIELD(TutorialNum));

// The lobby's contents open with this step, long before it is saved.
void LobbyTutorial::OnWake() {
    TutorialOverlay::OnWake();
    CPlayer::Instance().TutorialStep = TutorialNum;
}

void LobbyTutorial::OnStart() {
    ShotTutorial::OnStart();
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
}

void LobbyTutorial::ClearShot() {
    ShotTutorial::ClearShot();
    PutBack();
}

// Skipping.

void LobbyTutorial::OnSkipButton() {
    // This has to be set before the back key is handled, because SaveTutorial passes it on with
    // the saved step.
    IsSkip = true;
    OnBackKeyPress();
}

void LobbyTutorial::OnSkip() {
    DoSkip();
    // Skipping jumps to the last shot instead of closing the overlay, so that shot still runs.
    GoToShot(LastShot());
}

void LobbyTutorial::DoSkip() {
    // The script is stopped first, so it cannot show another line while its effects and lifted
    // widgets are being put away.
    script.Stop();
    TutorialManager::HideTouchInduceEffect();
    PutBack();
}

// On the story map.

Async<> LobbyTutorial::Step0() {
    ticketShot->SetActive(true);
    // The ticket and then the text box appear one by one, each after a pause of twice DelayTime.
    HideChildren(ticketShot);
    co_await Seconds(2 * DelayTime);
    ticketShot->Find("TicketImage")->SetActive(true);
    co_await Seconds(2 * DelayTime);
    ShowLine(ticketShot->Find("TextBox"), GetString("Tuto_MainLobby_String_001"));
    co_await NextTapWithSound(dim);
    co_await Step0_Animation();
}

// The loading screen takes the fade away together with the overlay.
Async<> LobbyTutorial::Step0_Animation() {
    constexpr float ScreenCoveredAt = 0.8f;
    Ref<Object> fx = AddTemplate(CStaticCanvas::Instance()->PopupLayer, FxPath::MEMBER_SCENARIO_BG_FADE_02_TUTORIAL);
    // The change to the lobby waits until the fade has reached 0.8, where it covers the screen, so
    // the player does not see the switch.
    co_await fx->InChildren<Animator>()->Reach(ScreenCoveredAt);
    // This stays true across the change of screen, until Step1 clears it in the lobby.
    TutorialManager::Instance().Temp_MainLobbyTutorialContiuning = true;
    ticketShot->SetActive(false);
    StayOnShot();
    NavigationManager::SetForceCurrentContentsUIID(CUIId::MAIN_PAGE_UI);
    GoToLobbyAfresh();
}

// In the lobby.

Async<> LobbyTutorial::Step1() {
    TutorialManager::Instance().Temp_MainLobbyTutorialContiuning = false;
    return Explain(HUDManager::Instance()->GetHUDMain()->GetObject().Find("ProfileImage"), "Tuto_MainLobby_String_002");
}

Async<> LobbyTutorial::Explain(Ref<Object> widget, std::string key) {
    LiftOnPlate(widget);
    co_await Seconds(DelayTime);
    co_await SayBeside(widget, key);
}

Async<> LobbyTutorial::SayBeside(Ref<Object> widget, std::string key) {
    Shown shown(speaker);
    // An empty widget leaves the speaker where it stands, for lines that point at nothing.
    if (widget) PlaceBeside(speaker, widget);
    ShowLine(speaker->Find("TextBox"), GetString(key));
    OfferSkipButton();
    co_await NextTapWithSound(dim);
}

void LobbyTutorial::ShowSwipeLine(const char* key) {
    // The dimmer makes way so that the swipe area gets the fingers; EndSwiping swaps the two back.
    dim->SetActive(false);
    swipeArea->SetActive(true);
    ShowLine(swipeTextBox, GetString(key));
    // The touch alert depends on both the phone and the album having been centred, as until then
    // the player still has to swipe.
    ShowTouchAlert(swipeTextBox, swipeArea->HasSeenBoth());
}

// The first click is usually the end of the last swipe.
Async<> LobbyTutorial::WaitForSecondClick() {
    co_await NextTap(swipeArea->ObjectRef());
    co_await NextTapWithSound(swipeArea->ObjectRef());
}

void LobbyTutorial::EndSwiping() {
    swipeArea->SetActive(false);
    dim->SetActive(true);
}

Async<> LobbyTutorial::Finish(double pauseSeconds) {
    EndSwiping();
    CarouselSwipeArea::TurnBackToStory(); // The swipes have ended at the locked album.
    MainPageMenuBottom::FoldingState() = false;
    co_await Seconds(pauseSeconds);
    SetDimClear(true);
    // The save is awaited, so the gacha tutorial opens only after this overlay has been closed.
    co_await SaveTutorial();
    TutorialPopups::ShowGachaTutorial(false);
}

Async<> LobbyTutorial::SaveTutorial() {
    // Closing waits for the save to end, which keeps the overlay over the lobby until then.
    co_await SaveStep(TutorialNum, IsSkip, false, dim);
    Close();
    TutorialManager::Instance().Temp_MainLobbyTutorialContiuning = false;
}

// The lobby's widgets.

Ref<Object> LobbyTutorial::InTopMenu(std::string_view path) { return LobbyTopMenu()->GetObject().Find(path); }

Ref<Object> LobbyTutorial::InBottomMenu(std::string_view path) { return LobbyBottomMenu()->GetObject().Find(path); }

// The name is a single child of the drawer's container: "A" is looked up as
// "MoreMenu/ButtonContainer/A" below the bottom bar.
Ref<Object> LobbyTutorial::InDrawer(const std::string& name) { return InBottomMenu("MoreMenu/ButtonContainer/" + name); }

bool LobbyTutorial::IsAdult() { return CPlayer::GetCoppaState() == COPPA_STATUS::ADULT; }

} // namespace game
