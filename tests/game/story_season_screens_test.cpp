/*
 * Drives the season's screens from their real templates: the gauge, the card selection, the
 * result, the tutorial, the map wheel and its markers, the introduction and the choice of season.
 * Most tests first put a mission in play, because the widgets read it from the manager, then load
 * a layout, let time pass and look at the objects. Several hide, close or restart something
 * halfway to see what is left behind. A Ref that tests false there means that its object has been
 * destroyed.
 */
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "game/cards/widgets/base_character_card_ui.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/player.h"
#include "game/story/map/chapters/chapter_list_item_control.h"
#include "game/story/map/popups/member_select_intro.h"
#include "game/story/map/popups/slot_member_select.h"
#include "game/story/missions/result/mission_reward_panels.h"
#include "game/story/season/another_two_data.h"
#include "game/story/season/another_two_records.h"
#include "game/story/season/map/another_two_circle_scroll_view_control.h"
#include "game/story/season/map/another_two_map_object_control.h"
#include "game/story/season/mission/another_two_card_select_control.h"
#include "game/story/season/mission/another_two_mission_gauge.h"
#include "game/story/season/mission/another_two_mission_pages.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/story/season/select/popup_another_season_select.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/restart_from_screens.h"
#include "tests/game/story_season_fixture.h"

namespace game {

namespace {

struct SeasonGauge : SeasonFixture {
    float AngleOf(const char* path) const { return root->Find(path)->GetPlacement().angles.z; }

    float LowFill() const { return root->Find("Dial/Low")->Get<Image>()->fill; }

    // Must stay above gauge, which is taken from it: members are built in the order of their
    // declaration, after the base has loaded the tables.
    Ref<Object> root = Template::Load("UI/Another2/Gauge")->Copy();
    Ref<AnotherTwoMissionGauge> gauge = root->Get<AnotherTwoMissionGauge>();
};

TEST_F(SeasonGauge, ABonusCardWidensTheBandsButNotTheCheck) {
    gauge->Init(Tables::GetMissionData(12), true);
    EXPECT_FLOAT_EQ(LowFill(), 0.1f);
    // The dial turns 180 degrees for the maximum of 10000. The band is 1000 wide around the goal
    // of 5000, so it begins at 4500, and 4500 / 10000 * 180 = 81.
    EXPECT_FLOAT_EQ(AngleOf("Dial/Low"), -81);
    gauge->SetAddHashTagCardUP({OwnWith(101, {})});
    // The card's bonus of 5000 makes the width half as large again, 1500. The band now begins at
    // 5000 - 750 = 4250, which is 76.5 degrees.
    EXPECT_FLOAT_EQ(AngleOf("Dial/Low"), -76.5f);
    // The first part counts 1.5 times, so 2900 gives 4350.
    gauge->SelectMoveArrow({2900, 0, 0, 0});
    EXPECT_FALSE(gauge->CheckInGauge()) << "4350 lies only in the widened band";
    // Adds to the earlier move: 3000 * 1.5 = 4500, exactly the lower edge of the plain band, which
    // still counts as inside.
    gauge->SelectMoveArrow({100, 0, 0, 0});
    EXPECT_TRUE(gauge->CheckInGauge());
    Play(0.6);
    EXPECT_NEAR(AngleOf("Arrow"), -81, 0.01);
}

TEST_F(SeasonGauge, TheNeedleStopsAtTheEndAndAGaugeWithoutMaximumIsEmpty) {
    // A copy, so that the changes below do not reach the shared table entry.
    auto mission = std::make_shared<AnotherTwoData>(*Tables::GetMissionData(12));
    mission->ClearScoreGoal = 3330;
    gauge->Init(mission, false);
    // 3330 / 10000 * 180 is 59.94; the target mark drops the fraction.
    EXPECT_EQ(AngleOf("Target"), -59);
    gauge->SetCurrentArrow(20000);
    EXPECT_EQ(AngleOf("Arrow"), -180);
    // The gauge is set up again with a maximum of 0, by which no score can be divided. The bands
    // have to be empty then.
    mission->ClearScoreMAX = 0;
    gauge->Init(mission, false);
    EXPECT_EQ(LowFill(), 0);
}

using SeasonScreens = SeasonFixture;

TEST_F(SeasonScreens, ACardShinesOnlyInAMissionThatFavoursIt) {
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MAINSTREAM_MISSION;
    auto widget = Template::Load("UI/MainStream/ListedCard")->Copy()->Get<BaseCharacterCardUI>();
    Ref<Object> mark = widget->GetObject().Find("Card/AnotherBonusIcon");
    PutInPlay(12);
    widget->SetData(OwnWith(101, {}));
    EXPECT_TRUE(mark->IsActive());
    auto plain = std::make_shared<AnotherTwoData>(*Tables::GetMissionData(12));
    // The same card in the same mission, but without hashtag groups: only the mission's wish
    // differs between the two checks.
    plain->HashTagGroupID = {};
    Season::Instance().Current.SetData(plain);
    widget->SetData(OwnWith(101, {}));
    EXPECT_FALSE(mark->IsActive());
}

TEST_F(SeasonScreens, AClosedChapterSaysWhatFriendshipItAsksFor) {
    auto row = Template::Load("UI/MainStream/Prefab/ChapterRow")->Copy()->Get<ChapterListItemControl>();
    // Chapter 2 is the one that asks for friendship, level 3; chapter 1 asks for 0. The row gets
    // its data first, then the closed state, then the reason.
    row->SetData(Tables::GetChapterData(2));
    row->SetState(ChapterListItemControl::ChapterItemState::DISABLED);
    row->SetUserLevelNotEnough();
    EXPECT_TRUE(row->GetObject().Find("Disabled/Info/StarCount/StarCountText")->IsActive());
}

TEST_F(SeasonScreens, ASecondInitPutsKeptCardsBackIntoSlots) {
    AnotherTwoMissionPlayData& play = PutInPlay(12);
    // Three cards are kept for a mission with two slots. Init fills both in order and drops card
    // 401 from the selection; -1 then says that no slot is empty.
    for (long id : {101, 201, 401}) play.AddSelectCard(OwnWith(id, {10, 20, 30, 40}));
    auto selection = Template::Load("UI/Another2/SelectPage")->Copy()->InChildren<AnotherTwoMissionMemberCardSelectControl>();
    selection->Init();
    EXPECT_EQ(Ids(play.Selected_Cards), (std::vector<long>{101, 201}));
    EXPECT_EQ(selection->GetEmptyMemberCardSlot(), -1);
}

TEST_F(SeasonScreens, AMatchKeepsItsDecimalsAndEarnsItsRewardAtTheExactRate) {
    AnotherTwoMissionPlayData& play = PutInPlay(12);
    auto mission = std::make_shared<AnotherTwoData>(*play.Data);
    // The rate is kept in hundredths of a percent, so 9500 is the 95 passed below: the rate that
    // just reaches the reward.
    mission->First_Clear_Point = 9500;
    play.Data = mission;
    Ref<Object> pages = Template::Load("UI/Another2/Prefabs/AnotherTwoMission")->Copy();
    pages->Find("Another2_MissionResultSuccess")->SetActive(true);
    Ref<MissionRewardAchievementRate> panel = pages->InChildren<MissionRewardAchievementRate>(true);
    panel->SetUI(95, 87.5f);
    Play(1);
    // The match is shown with its decimal, neither rounded to 88 nor cut to 87.
    EXPECT_EQ(panel->Find<Text>("Value")->GetText(), "87.5");
    EXPECT_EQ(panel->Find<Text>("Description")->GetText(), GetStringFormat("Another_S2_Mission_Rate_Complete", 95));
}

TEST_F(SeasonScreens, AnActionPointThatArrivesDuringARestartFindsTheMissionOfTheEntryPage) {
    PutInPlay(12);
    Ref<Object> pages = Template::Load("UI/Another2/Prefabs/AnotherTwoMission")->Copy();
    pages->Find("Another2_MissionEnter")->Get<AnotherTwoMissionEnter>()->Init(BaseMissionSubPage::InfoFace);
    RestartFromScreens();
    // Raises the points in each of ten frames, so that a change also falls into the frame in which
    // the restart drops the mission. An entry page that still listened would then read a mission
    // that is gone.
    for (int frame = 0; frame < 10; ++frame) {
        CPlayer::Instance().AP += 1;
        stage.Step();
    }
    EXPECT_FALSE(Season::Instance().Current.Data);
    EXPECT_EQ(Stage::Failures(), 0);
}

TEST_F(SeasonScreens, ATutorialThatAPauseClosesPutsBackWhatItHasLifted) {
    Ref<Object> pages = Template::Load("UI/Another2/Prefabs/AnotherTwoMission")->Copy();
    Ref<Object> start = pages->Find("Another2_MissionEnter")->Get<AnotherTwoMissionEnter>()->Tutorial_GetButtonOK();
    // The button's home, noted before the tutorial moves it.
    Ref<Object> place = &start->Parent();
    Ref<PopupAnotherTwoMissionTutorial> tutorial = StoryPopups::ShowPopupAnotherTwoMissionTutorial(pages);
    // Steps on to Text4, where the button hangs under another parent. The popups are then removed
    // without the tutorial reaching its own end.
    for (int step = PopupAnotherTwoMissionTutorial::Text1; step < PopupAnotherTwoMissionTutorial::Text4; ++step) tutorial->NextProcess();
    EXPECT_FALSE(place == &start->Parent());
    CPopupManager::RemoveAllPopup();
    Play(0.1);
    // Had the button stayed where the tutorial put it, it would have gone with the popup. The test
    // stops here in that case, as the next line uses it.
    ASSERT_TRUE(start);
    EXPECT_TRUE(place == &start->Parent());
}

TEST_F(SeasonScreens, TheWheelRestsAtItsFarEnd) {
    auto wheel = Template::Load("UI/Another2/Prefabs/Another2_Map")->Copy()->InChildren<AnotherTwoCircleScrollViewControl>();
    wheel->SetMapMoveObj(Object::Create("Background"));
    wheel->Init();
    for (int row = 0; row < 10; ++row) wheel->AddItem(Object::Create("Row"));
    EXPECT_EQ(wheel->GetMaxAngle(), -320);
    EXPECT_EQ(wheel->GetFocusAngle(2), 0);
    EXPECT_EQ(wheel->GetFocusAngle(5), -100);
    // Both numbers lie beyond the ten rows, so they give the same last angle.
    EXPECT_EQ(wheel->GetFocusAngle(19), wheel->GetFocusAngle(20));
    wheel->RotateToMaxPosition(12);
    Play(2);
    // The container turns by the largest angle with its sign reversed. At that end the first row
    // is switched off and the last one is on.
    EXPECT_EQ(wheel->GetContainer()->GetPlacement().angles.z, 320);
    EXPECT_FALSE(wheel->GetItemList().front()->IsActiveSelf());
    EXPECT_TRUE(wheel->GetItemList().back()->IsActiveSelf());
}

TEST_F(SeasonScreens, ANewMarkerThatReturnsToViewKeepsItsStarAndDropsItsCloud) {
    Ref<Object> root = Template::Load("UI/Another2/Marker")->Copy();
    Ref<AnotherTwoMapObjectControl> marker = root->Get<AnotherTwoMapObjectControl>();
    marker->Init();
    marker->SetData(Tables::GetMissionData(11));
    marker->SetNew();
    Play(0.5);
    // Found before the marker is hidden, so the later check asks whether this very star has
    // survived, not whether a new one was made.
    Ref<Object> star = root->Find("Fx_Another2_MapObject_StageOpen_star");
    root->SetActive(false);
    root->SetActive(true);
    Play(0.1);
    EXPECT_TRUE(star);
    EXPECT_FALSE(root->Find("Fx_Another2_MapObject_StageOpen_cloud")->IsActive());
}

TEST_F(SeasonScreens, TheIntroductionHandsOverAfter27SecondsAndEndsOnce) {
    auto intro = Template::Load("UI/Popup/Popup_AnotherStoryIntro")->Copy()->Get<MemberSelectIntro>();
    Routine direction;
    direction = intro->StartDirection();
    // The two checks enclose the end: still running at 26.8 seconds, over at 27.4.
    Play(26.8);
    EXPECT_TRUE(direction.IsRunning());
    Play(0.6);
    EXPECT_FALSE(direction.IsRunning());
    Play(2);
    // Closing comes well after the direction has ended by itself. The popup must then go away,
    // which empties the Ref.
    intro->Close();
    Play(1);
    EXPECT_FALSE(intro);
}

struct SeasonSelection : SeasonFixture {
    // The tutorial step has to be set before the popup opens, because it decides whether the
    // introduction plays. After one second that is still running, unless saving the step was
    // refused.
    Ref<PopupAnotherSeasonSelect> OpenInTutorial() {
        TutorialManager::Instance().CurrentStep = TutorialSteps::MemberStory;
        Ref<PopupAnotherSeasonSelect> popup = StoryPopups::ShowAnotherSeasonSelectPopup(1, -1, -1);
        Play(1);
        return popup;
    }

    static bool ShowsSeasons(Ref<PopupAnotherSeasonSelect> popup) { return popup->GetObject().Find("Season_Select")->IsActive(); }
};

TEST_F(SeasonSelection, TheBackKeyFirstEndsOnlyTheIntroduction) {
    Ref<PopupAnotherSeasonSelect> popup = OpenInTutorial();
    EXPECT_FALSE(ShowsSeasons(popup));
    // The first press ends the introduction and leaves the popup open on the seasons; only the
    // second closes it.
    popup->OnBackKeyPress();
    Play(0.1);
    EXPECT_TRUE(ShowsSeasons(popup));
    popup->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::IsOpen(popup));
}

TEST_F(SeasonSelection, AFinishedStoryFreezesTheSeasonsUntilItsEffectIsOver) {
    // The last argument names the member whose story has just been finished. Gavro stands in the
    // last row, so the list must scroll before the effect can be seen there.
    Ref<PopupAnotherSeasonSelect> popup = StoryPopups::ShowAnotherSeasonSelectPopup(1, -1, int(MEMBER_TYPE::MEMBER_GAVRO));
    Ref<ListView> seasons = popup->Find<ListView>("Season_Select/Season/Scroll View");
    Play(2);
    EXPECT_FALSE(seasons->scrollable);
    Ref<Object> effect = popup->GetObject().Find("Season_Select")->FindDeep("ClearFx(Clone)");
    ASSERT_TRUE(effect) << "the last row has been scrolled into view";
    EXPECT_EQ(effect->InParents<SlotMemberSelect>()->MemberType(), MEMBER_TYPE::MEMBER_GAVRO);
    // The list can be moved again only once the effect has destroyed itself, here within 4.5
    // seconds of opening.
    Play(2.5);
    EXPECT_TRUE(seasons->scrollable);
    EXPECT_FALSE(effect);
}

TEST_F(SeasonSelection, ARefusedSaveShowsTheSeasonsWithoutTheIntroduction) {
    // Must come before the popup opens, since the step is saved while it does so. The same opening
    // hides the seasons in the back key test; here the refusal shows them at once.
    Refuse(TUTORIAL_STEP_SAVE, INVALID_ACTION);
    EXPECT_TRUE(ShowsSeasons(OpenInTutorial()));
}

} // namespace

} // namespace game
