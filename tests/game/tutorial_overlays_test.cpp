// The tutorial overlays that no tour reaches, and the rules that are a matter of timing.
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/gacha/board/popups/popup_gacha_board_tutorial.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/tutorial/tutorial_main_lobby.h"
#include "game/story/map/tutorial/tutorial_get_card.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/tutorial/popup_mission_tutorial.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include "tests/game/mainpage_fixture.h"

namespace game {
namespace {

// Taps and drags through the tutorial overlays of the lobby: the mission popup with its numbered
// sub-steps, the card reveal, the tips of the gacha board and the walk through the main lobby.
// Overlays gives the tap and reads the line on show. EarlierWalk builds on it: Start makes the
// layout and the overlay that its other helpers read, and WalkToCarousel and WalkToBar call one
// another in that order, so a test begins with one of these. A reference to an overlay turns false
// when the popup has closed, which is how the tests see its end.
struct Overlays : LobbyFixture {
    // Taps the middle of the screen, and lets some time pass.
    void TapDim(double thenWait = 1.5) {
        // Down and up come without a frame between them. The default wait lets the next text box
        // finish appearing; a tap that comes sooner is ignored.
        Input::Down(0, {});
        Input::Up(0, {});
        Play(thenWait);
    }

    static std::string LineOf(Ref<Popup> overlay) {
        // The first text directly under an object named TextBox counts. Without one the result is
        // empty, so a comparison with a line fails instead of breaking off.
        for (Ref<Text> text : overlay->GetObject().AllInChildren<Text>())
            if (text->GetObject().Parent().GetName() == "TextBox") return text->GetText();
        return "";
    }
};

TEST_F(Overlays, TheSpecialSlotsAreExplainedOnce) {
    MissionManager::CheckAndShow8ChapterTutorial();
    Ref<Popup_MissionTutorial> overlay = ShownPopup<Popup_MissionTutorial>();
    Play(1);
    // The three sub-steps follow one another by taps. The last one offers no skip, and the tap on
    // it closes the overlay.
    for (int subStep : {8001, 8002, 8003}) {
        EXPECT_EQ(overlay->CurrentStep, subStep);
        EXPECT_EQ(overlay->HasSkip(), subStep != 8003);
        TapDim();
    }
    EXPECT_FALSE(overlay);
    // The first showing is remembered, so the same call now opens nothing.
    MissionManager::CheckAndShow8ChapterTutorial();
    EXPECT_FALSE(ShownPopup<Popup_MissionTutorial>());
}

TEST_F(Overlays, TheMissionsSkipQuestionStopsTimeUntilItIsAnswered) {
    Ref<Popup_MissionTutorial> overlay = TutorialPopups::MissionTutorial(300);
    overlay->OnBackKeyPress();
    EXPECT_TRUE(Time::IsStopped());
    // Closing the question is what starts time again; the overlay stays open at 301.
    CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_SKIP)->Close(SecondButton);
    EXPECT_FALSE(Time::IsStopped());
    EXPECT_EQ(overlay->CurrentStep, 301);
}

TEST_F(Overlays, WithoutASkipButtonTheBackKeyAsksToQuit) {
    TutorialPopups::MissionTutorial(900)->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_SKIP));
    // The opener returns nothing when its popup is open already, so a false result shows that the
    // back key has opened it.
    EXPECT_FALSE(CommonPopups::ShowExitPopup()) << "it is open already";
}

TEST_F(Overlays, AnUnknownSubStepClosesTheMissionOverlay) {
    // There is no sub-step 617, and the overlay is closed again before a frame has passed.
    TutorialPopups::MissionTutorial(617);
    EXPECT_FALSE(ShownPopup<Popup_MissionTutorial>());
}

TEST_F(Overlays, TheMissionOverlayOpensAtAnySubStepAndCanBeMovedOn) {
    Ref<Popup_MissionTutorial> overlay = TutorialPopups::MissionTutorial(302);
    EXPECT_EQ(LineOf(overlay), "Tuto_Char_String_002");
    // Moves from 302 to 303 at once, without the wait that a tap needs.
    overlay->NextProcess();
    EXPECT_EQ(LineOf(overlay), "Tuto_Char_String_003");
    TapDim(0.05);
    EXPECT_EQ(overlay->CurrentStep, 303) << "the text box is still appearing";
}

TEST_F(Overlays, ARevealWithoutItsCardClosesAtATap) {
    Ref<TutorialGetCard> overlay = TutorialPopups::ShowTutorialCardGet();
    overlay->StageMapCardGet(MEMBER_TYPE::MEMBER_PELUN, MEMBER_TYPE::MEMBER_NONE, {});
    Play(0.1);
    TapDim();
    EXPECT_FALSE(overlay);
}

TEST_F(Overlays, TheBoardsTipsIgnoreHastyTapsAndAreRemembered) {
    Ref<PopupGachaBoardTutorial> overlay = TutorialPopups::ShowGachaBoardTutorial();
    Play(0.1);
    // This tap comes 0.1 seconds after the opening and is ignored, so the loop still begins with
    // tip 1.
    TapDim();
    for (int tip = 1; tip <= 7; ++tip) {
        EXPECT_EQ(LineOf(overlay), "Tuto_GachaBoard_System_" + std::to_string(tip));
        // The preference is missing before each of the seven taps and is there after the last, so
        // tips that are only partly read are not remembered.
        EXPECT_FALSE(Preferences::Has("IsTutorial_GachaBoard"));
        TapDim();
    }
    EXPECT_FALSE(overlay);
    EXPECT_EQ(Preferences::Int("IsTutorial_GachaBoard"), 1);
}

// The walk through the earlier lobby, which is made here from today's.
struct EarlierWalk : Overlays {
    void Start() {
        Enter(1600);
        Answer(TUTORIAL_STEP_SAVE, "{}");
        // The new name has to come before the loop, which looks the widget up as Attend. The walk
        // expects Attend and Quest among the buttons of the top menu.
        At("Btn_Bottom/Mail")->SetName("Attend");
        for (std::string name : {"Attend", "Quest"}) At("Btn_Bottom/" + name)->SetParent(At("TopMenu/Buttons"));
        At("ButtonsColumn3/Styling")->SetActive(true);
        At("ButtonsColumn7")->SetActive(true);
        At("MoreMenu/ButtonContainer/DOWNLOAD")->SetName("Download");
        // The image shows by its alpha whether the card is lifted: 255 while it is, 0 when it has
        // been put back.
        cardImage = At("ButtonsColumn1/Card")->Add<Image>();
        layout = Template::Load("UI/Tutorial/Prefab/Popup_MainLobby_Tutorial")->Copy(CStaticCanvas::Instance()->PopupLayer);
        overlay = layout->Get<TutorialMainLobby>();
        // The second played afterwards lets the first text box appear, or the first tap of Read
        // would be lost.
        overlay->SetForceStep(1);
        Play(1);
    }

    // Expects each line with its widget lifted, and taps it away.
    void Read(std::vector<std::pair<std::string, std::string>> linesAndWidgets) {
        for (const auto& [line, widget] : linesAndWidgets) {
            EXPECT_EQ(LineOf(overlay), "Tuto_MainLobby_String_" + line);
            // A lifted widget is moved from the lobby into the overlay's layout, so finding it
            // there proves the lift. A skip has to move it back.
            EXPECT_TRUE(layout->FindDeep(widget)) << widget;
            TapDim();
        }
    }

    void WalkToCarousel() {
        Start();
        Read({{"002", "ProfileImage"}, {"003", "Attend"}, {"004", "Quest"}});
    }

    void WalkToBar() {
        WalkToCarousel();
        // The carousel shows its lines in a text box of its own, which LineOf does not read.
        for (std::string line : {"007", "014"}) {
            Swipe(-Flick);
            EXPECT_EQ(layout->Find("SwipeArea/TextBox01/Text")->Get<Text>()->GetText(), "Tuto_MainLobby_String_" + line);
        }
        // Taps twice at most and stops as soon as the swipe area is gone, since one tap too many
        // would use up the first line of the bar.
        for (int click = 0; click < 2 && layout->Find("SwipeArea")->IsActive(); ++click) TapDim();
    }

    void Swipe(float toRight) {
        Drag("MidMenu", toRight);
        Play(1.5);
    }

    // This walk asks with a plain popup whose third button confirms the skip, not with the skip
    // popup of the missions.
    static void ConfirmSkip() { CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)->Close(ThirdButton); }

    // The guide marks a widget by a child named target_object.
    bool GuidesTo(std::string path) const { return bool(At(path)->Find("target_object")); }

    // A drag of 130 turns the carousel by one page; one of 300 moves it out and lets it come back
    // to the same page.
    static constexpr float Flick = 130, LongDrag = 300;
    Ref<Object> layout;
    Ref<TutorialMainLobby> overlay;
    Ref<Image> cardImage;
};

TEST_F(EarlierWalk, ASkipPutsBackWhatIsLiftedAndATapThenGuidesToTheGacha) {
    WalkToBar();
    EXPECT_EQ(cardImage->GetColor().a, 255);
    overlay->OnBackKeyPress();
    ConfirmSkip();
    // The skip alone guides nowhere. The first tap after it marks the gacha button, and the popup
    // follows within a second.
    Play(0.3);
    EXPECT_TRUE(At("ButtonsColumn1/Card"));
    EXPECT_EQ(cardImage->GetColor().a, 0);
    EXPECT_FALSE(GuidesTo("ButtonsColumn5/Gacha"));
    TapDim(0.05);
    EXPECT_TRUE(GuidesTo("ButtonsColumn5/Gacha"));
    Play(1);
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA));
}

TEST_F(EarlierWalk, TheCarouselHasASkipButtonOfItsOwn) {
    WalkToCarousel();
    EXPECT_FALSE(overlay->HasSkip());
    // From the carousel the gacha popup comes after the confirmation alone, with no tap between.
    layout->Find("CarouselSkip/skip")->Get<Button>()->Click();
    ConfirmSkip();
    Play(1);
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA));
}

TEST_F(EarlierWalk, ALongDragHidesTheTitleAndReturnsWhileAFlickTurnsEitherWay) {
    WalkToCarousel();
    // The finger stays down through the frames below, because the title and the play button are
    // hidden only during the drag.
    Input::Down(0, {});
    stage.Step();
    Input::Move(0, {-LongDrag, 0});
    Play(0.1);
    EXPECT_FALSE(Shows("MAIN_STREAM_CHAPTER_Title"));
    EXPECT_FALSE(Shows("MidMenu/BtnPlay"));
    Input::Up(0, {-LongDrag, 0});
    Play(1.5);
    EXPECT_TRUE(Shows("MAIN_STREAM_CHAPTER_Title"));
    Swipe(-Flick);
    EXPECT_EQ(menus->GetMidMenu()->SelectedType, CHECK_TYPES::MOBILE);
    Swipe(Flick);
    EXPECT_EQ(menus->GetMidMenu()->SelectedType, CHECK_TYPES::MAIN_STREAM_CHAPTER);
}

TEST_F(EarlierWalk, AnAdultHearsOfFriends) {
    WalkToBar();
    Read({{"008", "Card"}, {"012", "Styling"}, {"009", "Gacha"}, {"010", "Shop"}, {"011", "Friends"}});
    // One more tap leads past a box between the shop or friends and the download line; only a
    // child sees the Coppa tip there.
    TapDim();
    EXPECT_FALSE(layout->Find("TipBox01_Coppa")->IsActive());
    Read({{"013", "Download"}});
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA));
}

TEST_F(EarlierWalk, AChildHearsNothingOfFriendsAndGetsItsOwnLastBox) {
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::CHILD_ALLOW);
    WalkToBar();
    Read({{"008", "Card"}, {"012", "Styling"}, {"009", "Gacha"}, {"010", "Shop"}});
    TapDim();
    EXPECT_TRUE(MainPageMenuBottom::FoldingState());
    EXPECT_TRUE(layout->Find("TipBox01_Coppa")->IsActive());
    Read({{"013", "Download"}});
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA));
}

} // namespace
} // namespace game
