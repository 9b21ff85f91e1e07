// The tutorial overlays that no tour reaches, and the rules that are a matter of timing.
#include "engine/data/preferences.h"
#include "engine/ui/text.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/missions/mission_manager.h"
#include "game/tutorial/gacha/popup_gacha_board_tutorial.h"
#include "game/tutorial/kit/shown_popup.h"
#include "game/tutorial/lobby/tutorial_main_lobby.h"
#include "game/tutorial/map/tutorial_get_card.h"
#include "game/tutorial/mission/popup_mission_tutorial.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "tests/game/mainpage_fixture.h"

namespace game {
namespace {

struct Overlays : LobbyFixture {
    // Taps the middle of the screen, and lets some time pass.
    void TapDim(double thenWait = 1.5) {
        Input::Down(0, {});
        Input::Up(0, {});
        Play(thenWait);
    }

    static std::string LineOf(Ref<Popup> overlay) {
        for (Ref<Text> text : overlay->GetObject().AllInChildren<Text>())
            if (text->GetObject().Parent().GetName() == "TextBox") return text->GetText();
        return "";
    }
};

TEST_F(Overlays, TheSpecialSlotsAreExplainedOnce) {
    MissionManager::CheckAndShow8ChapterTutorial();
    Ref<Popup_MissionTutorial> overlay = ShownPopup<Popup_MissionTutorial>();
    Play(1);
    for (int subStep : {8001, 8002, 8003}) {
        EXPECT_EQ(overlay->CurrentStep, subStep);
        EXPECT_EQ(overlay->HasSkip(), subStep != 8003);
        TapDim();
    }
    EXPECT_FALSE(overlay);
    MissionManager::CheckAndShow8ChapterTutorial();
    EXPECT_FALSE(ShownPopup<Popup_MissionTutorial>());
}

TEST_F(Overlays, TheMissionsSkipQuestionStopsTimeUntilItIsAnswered) {
    Ref<Popup_MissionTutorial> overlay = CPopupManager::MissionTutorial(300);
    overlay->OnBackKeyPress();
    EXPECT_TRUE(Time::IsStopped());
    CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_SKIP)->Close(SecondButton);
    EXPECT_FALSE(Time::IsStopped());
    EXPECT_EQ(overlay->CurrentStep, 301);
}

TEST_F(Overlays, WithoutASkipButtonTheBackKeyAsksToQuit) {
    CPopupManager::MissionTutorial(900)->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_SKIP));
    EXPECT_FALSE(CPopupManager::ShowExitPopup()) << "it is open already";
}

TEST_F(Overlays, AnUnknownSubStepClosesTheMissionOverlay) {
    CPopupManager::MissionTutorial(617);
    EXPECT_FALSE(ShownPopup<Popup_MissionTutorial>());
}

TEST_F(Overlays, ARevealWithoutItsCardClosesAtATap) {
    Ref<TutorialGetCard> overlay = CPopupManager::ShowTutorialCardGet();
    overlay->StageMapCardGet(MEMBER_TYPE::MEMBER_PELUN, MEMBER_TYPE::MEMBER_NONE, {});
    Play(0.1);
    TapDim();
    EXPECT_FALSE(overlay);
}

TEST_F(Overlays, TheBoardsTipsIgnoreHastyTapsAndAreRemembered) {
    Ref<PopupGachaBoardTutorial> overlay = CPopupManager::ShowGachaBoardTutorial();
    Play(0.1);
    TapDim();
    for (int tip = 1; tip <= 7; ++tip) {
        EXPECT_EQ(LineOf(overlay), "Tuto_GachaBoard_System_" + std::to_string(tip));
        EXPECT_FALSE(Preferences::Has("IsTutorial_GachaBoard"));
        TapDim();
    }
    EXPECT_FALSE(overlay);
    EXPECT_EQ(Preferences::Int("IsTutorial_GachaBoard"), 1);
}

TEST_F(Overlays, TheEarlierLobbyWalkPutsBackWhatItLiftedWhenItIsSkipped) {
    Enter(1600);
    Answer(170, "{}");
    Ref<Object> layout = Template::Load("UI/Tutorial/Prefab/Popup_MainLobby_Tutorial")->Copy(CStaticCanvas::Instance()->PopupLayer);
    Ref<TutorialMainLobby> overlay = layout->Get<TutorialMainLobby>();
    overlay->SetForceStep(1);
    Play(1);
    EXPECT_EQ(LineOf(overlay), "Tuto_MainLobby_String_002");
    Ref<Object> profile = layout->FindDeep("ProfileImage");
    ASSERT_TRUE(profile);

    overlay->OnBackKeyPress();
    CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)->Close(ThirdButton);
    Play(1);
    EXPECT_EQ(profile->Parent().GetName(), "Main");
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA));
}

TEST_F(Overlays, TheEarlierLobbyWalkTellsAChildNothingOfFriends) {
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::CHILD_ALLOW);
    Enter(1600);
    Answer(170, "{}");
    Ref<Object> layout = Template::Load("UI/Tutorial/Prefab/Popup_MainLobby_Tutorial")->Copy(CStaticCanvas::Instance()->PopupLayer);
    Ref<TutorialMainLobby> overlay = layout->Get<TutorialMainLobby>();
    overlay->SetForceStep(1);
    Play(1);
    auto read = [&](std::vector<std::string> lines) {
        for (const std::string& line : lines) {
            EXPECT_EQ(LineOf(overlay), "Tuto_MainLobby_String_" + line);
            TapDim();
        }
    };
    read({"002", "003", "004"});
    for (std::string line : {"007", "014"}) {
        Drag("MidMenu", -600);
        Play(1.5);
        EXPECT_EQ(layout->Find("SwipeArea/TextBox01/Text")->Get<Text>()->GetText(), "Tuto_MainLobby_String_" + line);
    }
    for (int click = 0; click < 2 && layout->Find("SwipeArea")->IsActive(); ++click) TapDim();
    read({"008", "012", "009", "010"});
    TapDim();
    EXPECT_TRUE(MainPageMenuBottom::FoldingState());
    read({"013"});
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA));
}

} // namespace
} // namespace game
