/*
 * Drives the mission pages built from their templates: choosing cards, entering a mission,
 * presenting the score and showing the result. The tests change the shared play or the player
 * first, then open a page, click its controls and let time pass with Play. They look at what the
 * player would see, such as active objects, texts and popups, and at the requests sent. Pages read
 * the shared play when they are opened or initialised, so the data has to be in place before that.
 */
#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/common/types/ids.h"
#include "game/common/types/main_stream_type.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "game/shared_ui/player/slot_navi_list.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/pages/mission_enter_page.h"
#include "game/story/missions/pages/mission_member_select_page.h"
#include "game/story/missions/pages/mission_reward_page_navigation_control.h"
#include "game/story/missions/present/mission_member_card_result_control.h"
#include "game/story/missions/result/mission_result_success_page.h"
#include "game/story/missions/result/mission_sotang_page.h"
#include "game/story/missions/select/mission_member_card_list_scroll.h"
#include "game/story/missions/select/mission_member_card_select_control.h"
#include "game/story/missions/select/mission_member_card_selected_slot_control.h"
#include "game/story/missions/select/popup_mission_card_item_list.h"
#include "game/story/missions/select/popup_mission_item_list.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/missions/widgets/mission_start_button_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/restart_from_screens.h"
#include "tests/game/story_missions_fixture.h"

namespace game {
namespace {

// Starts each test inside mission 12 with one card each of Bexo, Pelun and Tovik. The card members
// are initialised after the base fixture and before the constructor's body, so the tables are
// loaded by then and the cards are owned before the mission is entered.
struct MissionScreens : MissionsFixture {
    MissionScreens() { Enter(12); }

    // Opens the selection page for the given slot codes; array places that are left out are zero.
    // The page is kept in a member so that Listed and Tap can search it, and a second call
    // replaces it.
    void OpenSelection(std::array<int, 7> slots) {
        // Works on a copy, so the new slots do not reach the concept object that was selected
        // before.
        MissionConceptData goal = *Current().Selected_Concept;
        goal.Concept_Card = slots;
        Current().Selected_Concept = std::make_shared<MissionConceptData>(goal);
        page = Template::Load("UI/MainStream/SelectPage")->Copy();
        selection = page->InChildren<MissionMemberCardSelectControl>();
        selection->Init();
        Play(1);
    }

    std::vector<long> Listed() const {
        std::vector<long> ids;
        for (auto thumbnail : page->InChildren<MissionMemberCardListScroll>()->GetMemberCardList())
            ids.push_back(thumbnail->GetData()->GetItemID());
        return ids;
    }

    // Clicks the thumbnail as a player would. A card that is not listed at that moment is passed
    // over without an error, so a test has to check the selection afterwards.
    void Tap(long card) const {
        for (auto thumbnail : page->InChildren<MissionMemberCardListScroll>()->GetMemberCardList())
            if (thumbnail->GetData()->GetItemID() == card) thumbnail->GetObject().Get<Button>()->Click();
    }

    Ref<CMemberCardItem> bexo = OwnWith(101, {100, 10, 0, 0}), pelun = OwnWith(201, {333, 1, 2, 3}), tovik = OwnWith(401, {5, 300, 20, 0});
    Ref<Object> page;
    Ref<MissionMemberCardSelectControl> selection;
};

TEST_F(MissionScreens, TheListFollowsTheFirstEmptySlotAlsoWhenOneIsFreed) {
    OpenSelection({4, 2});
    EXPECT_EQ(Listed(), (std::vector<long>{401}));
    selection->SelectCard(tovik);
    // Tovik fills the first slot, so the list now serves the slot for Pelun. The chosen card 401
    // stays listed, which lets the player take it back.
    EXPECT_EQ(Listed(), (std::vector<long>{201, 401}));
    selection->RemoveCard(tovik);
    EXPECT_EQ(Listed(), (std::vector<long>{401}));
    // The thumbnail in the freed slot may go a little later than the selection, so time passes
    // before the slot is checked.
    Play(1);
    EXPECT_FALSE(selection->GetFirstSelectedCardSlot()->InChildren<CharacterCardThumItemUI>()) << "the slot looks empty again";
}

TEST_F(MissionScreens, ASlotWithARequirementGoesFirstAndTakesNoOtherCard) {
    OpenSelection({8, 400});
    // Tovik's card would fit both slots. It is sent to the one with the requirement, at index 1,
    // which keeps the open slot free for cards that cannot meet it.
    EXPECT_EQ(selection->GetEmptyMemberCardSlot(tovik), 1);
    selection->SelectCard(bexo);
    selection->SelectCard(pelun);
    // Bexo takes the open slot. Pelun's card does not meet the requirement of the slot that is
    // left, so it is not selected.
    EXPECT_EQ(Ids(Current().Selected_Cards), (std::vector<long>{101}));

    OpenSelection({400, 2});
    EXPECT_EQ(Listed().size(), 3u) << "it draws from all cards, also before a slot for one member";
}

// Card 102 belongs to the same member as 101 and is refused, although a slot is still empty when
// it is tapped. That slot then goes to 201, and 401 meets the requirement of the first one.
TEST_F(MissionScreens, SlotsForDifferentMembersTakeNobodyTwiceAlsoBesideARequirement) {
    OwnWith(102, {1, 1, 1, 1});
    OpenSelection({400, 9, 9});
    for (long card : {101, 102, 201, 401}) Tap(card);
    EXPECT_EQ(Ids(Current().Selected_Cards), (std::vector<long>{101, 201, 401}));
}

TEST_F(MissionScreens, ALinkToAMissionOpensOnceTheStoryHasComeThere) {
    auto link = Template::Load("UI/Common/SlotNaviList")->Copy()->InChildren<SlotNaviBtn>();
    // The story stands at 12. Links to 11 and 12 are therefore open, the current mission included,
    // and 13 is still closed.
    CMainPageDataManager::Instance().MainTopDB->GetMainstreamMissionDB(MainPageDB::Normal).gdid = 12;
    for (auto [mission, isOpen] : {std::pair{11, true}, {12, true}, {13, false}}) {
        link->SetScenarioUI(CONTENTS_TYPE::MAINSTREAM_MISSION, mission);
        EXPECT_EQ(link->GetObject().Find("Btn")->IsActiveSelf(), isOpen) << mission;
    }
}

TEST_F(MissionScreens, TheEntryPageAsksForNewPlaysOnceWhenTheAnswerHasNoResetTime) {
    // The row of 41 names no concept, so a copy gets one, and the loaded row stays as it is.
    MissionData mission = *MissionDataManager::GetMissionData(41);
    mission.Mission_Concept = 7;
    Current().SetData(std::make_shared<MissionData>(mission));
    // All five plays are used and the reset is one second away, so the page has a reason to ask
    // for new data as soon as that second is over.
    MissionManager::GetPlayLog(41).cnt = mission.Mission_Limit;
    MissionManager::GetCurrentChapterPlayData().ReSetTime = 1;
    Answer(MISSION_INFO, R"({"ms": {"list": [{"gdid": 41, "cnt": 5}]}})");
    auto entry = Template::Load("UI/MainStream/Prefab/MainStreamMission")->Copy()->InChildren<MissionEnterPage>(true);
    entry->Show();
    entry->Init(BaseMissionSubPage::InfoFace);
    // Six seconds leave room for several more requests after the first. The answer brings no new
    // reset time, and an expired time that still counted would make the page ask again and again.
    Play(6);
    EXPECT_EQ(std::ranges::count(sent, MISSION_INFO), 1);
}

TEST_F(MissionScreens, TheDisabledStartButtonOpensTheShopForMissingActionPoints) {
    MissionData mission = *Current().Data;
    // The mission costs 6. With exactly 6 points the shop must stay closed, and with 5 it opens,
    // so the two clicks test both sides of the limit.
    mission.Mission_Feather = 6;
    Current().SetData(std::make_shared<MissionData>(mission));
    auto entry = Template::Load("UI/MainStream/Prefab/MainStreamMission")->Copy()->InChildren<MissionEnterPage>(true);
    // The touches of the disabled button are a separate object, and the test calls their handler
    // directly.
    Ref<PointerEvents> start =
        entry->Find<MissionStartButtonControl>("MissionInfo/CenterInfoBox/Buttons/StartButton")->GetDisabledTouches();
    entry->Show();
    entry->Init(BaseMissionSubPage::InfoFace);
    CPlayer::Instance().AP = 6;
    start->clicked({});
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::BUY_MONEY));
    CPlayer::Instance().AP = 5;
    start->clicked({});
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::BUY_MONEY));
}

TEST_F(MissionScreens, ARewardSlotThatOneMissionHidesIsShownForTheNext) {
    Ref<Object> info = Template::Load("UI/MainStream/EnterPage")->Copy()->Find("MissionInfo");
    info->SetActive(true);
    auto rewards = info->InChildren<MissionRewardPageNavigationControl>();
    Ref<Object> slot = info->Find("CenterInfoBox/RewardArea/RewardList/2");
    rewards->SetData(MissionDataManager::GetMissionData(12));
    ASSERT_FALSE(slot->IsActive()) << "its drop table is missing";
    // Neither mission row names a drop box. The row for box 0 is enough to fill the slot, so
    // SetData has to switch on again what it switched off for mission 12.
    SetTable("droptable", {"box_id"}, {{"0"}});
    MissionDataManager::LoadDropTable();
    rewards->SetData(MissionDataManager::GetMissionData(13));
    EXPECT_TRUE(slot->IsActive());
}

// Uses the plain fixture because MissionScreens would give the player three cards. Mission 12 is
// therefore entered by hand.
TEST_F(MissionsFixture, TheTutorialsShortcutSendsNothingWithoutACard) {
    Enter(12);
    auto page = Template::Load("UI/MainStream/Prefab/MainStreamMission")->Copy()->InChildren<MissionMemberSelectPage>(true);
    page->Show();
    page->TutorialSkip300();
    Play(1);
    EXPECT_TRUE(sent.empty());
}

// The children are named by ability number, and their order in the row is the order on screen.
// 20000, 15000 and 10001 give 3, 4, 2, while a weight of exactly 10000 is neutral and hides its
// keyword.
TEST_F(MissionScreens, KeywordsStandByWeight) {
    Ref<Object> row = Template::Load("UI/MainStream/Keywords")->Copy();
    row->Get<MissionKeywordPanelControl>()->InitKeyword({10000, 10001, 20000, 15000});
    std::string order;
    for (Ref<Object> keyword : row->Children())
        if (keyword->IsActive()) order += keyword->GetName();
    EXPECT_EQ(order, "342");
}

TEST_F(MissionScreens, ASkippedPresentationEndsAtTheCardScore) {
    Current().Selected_Cards = {bexo, pelun, tovik};
    page = Template::Load("UI/MainStream/CardResult")->Copy();
    page->SetActive(true);
    page->Get<MissionMemberCardResultControl>()->Init();
    page->Find("SkipButton")->Get<Button>()->Click();
    Play(8);
    EXPECT_FALSE(page->IsActiveSelf());
    // Each card is cut to a whole number before the sum. Pelun has 333 times 1.5 plus 6, or 505.5,
    // and Tovik 7.5 plus 320, or 327.5. Adding first and cutting later would give 993 instead of
    // 992.
    EXPECT_EQ(page->Find("Total/Text")->Get<Text>()->GetText(), std::to_string(160 + 505 + 327));

    // The same page object is presented again, so whatever the skipped run left in the gauge has
    // to be reset by Init.
    page->SetActive(true);
    page->Get<MissionMemberCardResultControl>()->Init();
    EXPECT_FALSE(page->Find("Gauge/Slider/Fill/Saved")->IsActiveSelf()) << "the next presentation begins with an empty gauge";
}

// The restart comes 0.1 seconds into the presentation, while it is still running. The two seconds
// after it give any leftover step time to fail on objects that are gone.
TEST_F(MissionScreens, ARestartEndsThePresentation) {
    Current().Selected_Cards = {bexo};
    page = Template::Load("UI/MainStream/CardResult")->Copy();
    page->SetActive(true);
    page->Get<MissionMemberCardResultControl>()->Init();
    Play(0.1);
    RestartFromScreens();
    Play(2);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(MissionScreens, AConceptWithoutATopScoreIsPresentedToItsEnd) {
    // This concept sets no scores, so the gauge has no top to divide by. The position of its line
    // must stay finite all the same.
    Current().Selected_Concept = std::make_shared<MissionConceptData>(MissionConceptData{.Concept_Params = {10000}});
    Current().Selected_Cards = {bexo};
    page = Template::Load("UI/MainStream/CardResult")->Copy();
    page->SetActive(true);
    page->Get<MissionMemberCardResultControl>()->Init();
    Play(8);
    // Only the first ability has a weight. Bexo's 100 counts once and the 10 of the second ability
    // adds nothing.
    EXPECT_EQ(page->Find("Total/Text")->Get<Text>()->GetText(), "100");
    EXPECT_TRUE(std::isfinite(page->Find("Gauge/Slider/Line")->GetPlacement().position.x));
}

TEST_F(MissionScreens, ACardThatTheEventDoesNotFavourAddsItsBaseScore) {
    PlayStory(MAIN_STREAM_TYPE::Event_Stage);
    Current().Selected_Cards = {bexo};
    page = Template::Load("UI/MainStream/CardResult")->Copy();
    page->SetActive(true);
    page->Get<MissionMemberCardResultControl>()->Init();
    Play(8);
    // The base score of Bexo's card is 100 times 1.5 plus 10. A card without the event's favour
    // must still add these 160 to the event's sum, not zero.
    EXPECT_EQ(EventStageMissionManager::Instance().m_StageMissionCardBonusValue, 160);
}

TEST_F(MissionScreens, AResultThatIsLeftAtOnceStillTellsOfTheNewLevel) {
    // Both levels need a row here, since the gauge runs from level 3 to level 4.
    SetTable(EDataDefine::DATA_TABLE_EXP, {"Lv", "EXP", "Max_AP"}, {{"3", "200", "62"}, {"4", "300", "63"}});
    CPlayerDataManager::LoadExpData();
    Ref<Object> pages = Template::Load("UI/MainStream/Prefab/MainStreamMission")->Copy();

    struct {
        Ref<BaseMissionSubPage> Page;
        const char* Gauge;
    } results[] = {{pages->InChildren<MissionSotangPage>(true), "SafeArea/Gains/Exp"},
                   {pages->InChildren<MissionResultSuccessPage>(true), "SafeArea/ResultPanel/ResultArea/Exp"}};

    pages->InChildren<MissionSotangPage>(true)->SetType(MissionSotangPage::SOTANG_TYPE::RESULT);
    for (const auto& [result, gauge] : results)
        for (const char* button : {"SafeArea/Bottom/Retry", "SafeArea/Bottom/Ok"}) {
            // The rise from 3 to 4 is set up again for each button, so every round starts from the
            // same state whatever the last one changed.
            Current().PrevLevel = 3;
            CPlayer::Instance().Level = 4;
            result->Show();
            PlayExpGain(*result->Find<LevelExpPanelControl>(gauge));
            // The click follows without any Play in between, so the gain has had no time to run to
            // its end. The popup must open and the gauge must already show level 4.
            result->Find<Button>(button)->Click();
            EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_UP)) << gauge << " " << button;
            EXPECT_EQ(result->Find<LevelExpPanelControl>(gauge)->Find<Text>("Level/Text")->GetText(), "4") << "beneath the popup";
            // Without this the popup of one round would still be found in the next and hide a
            // button that opens none.
            CPopupManager::RemovePopupType(POPUP_TYPE::LEVEL_UP);
        }
}

TEST_F(MissionScreens, TheChoicePopupsNeedAMarkAndIgnoreTheBackKey) {
    Current().AddSelectCard(pelun);
    auto cards = CPopupManager::SetPopupUI<PopupMissionCardItemList>();
    cards->Init({MEMBER_TYPE::MEMBER_BEXO, MEMBER_TYPE::MEMBER_PELUN});
    // Bexo and Pelun are both asked for, but Pelun's card is already selected and is left out of
    // the list.
    EXPECT_EQ(cards->GetObject().Find("Box/List/Content")->ChildCount(), 1);
    // No card is marked yet, so the choice cannot be confirmed.
    EXPECT_FALSE(cards->Find<Button>("Box/Ok")->interactable);
    auto items = CPopupManager::SetPopupUI<PopupMissionItemList>();
    items->Init();
    CPopupManager::BackKeyEvent();
    EXPECT_TRUE(CPopupManager::IsOpen(items));
}

} // namespace
} // namespace game
