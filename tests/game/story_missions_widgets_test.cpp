// The mission widgets that no screen of the demo holds, or that its tours do not drive to their ends.
#include "engine/scene/styles.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/agency/plan/plan_manager.h"
#include "game/common/types/main_stream_type.h"
#include "game/mainpage/menu/quelt_stage_button.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player_data_manager.h"
#include "game/story/current_play.h"
#include "game/story/missions/pages/sotang_preview_page.h"
#include "game/story/missions/present/mission_plan_effects.h"
#include "game/story/missions/present/mission_plan_part_control.h"
#include "game/story/missions/result/mission_event_item_result_page.h"
#include "game/story/missions/select/mission_member_card_slot_control.h"
#include "game/story/missions/widgets/dialogue_text_control.h"
#include "game/story/missions/widgets/item_tendency_labels.h"
#include "game/story/missions/widgets/mission_friendly_control.h"
#include "game/story/missions/widgets/mission_menu_buttons.h"
#include "game/story/missions/widgets/mission_parameter_bars.h"
#include "game/story/missions/widgets/mission_progress_controls.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/story_missions_fixture.h"

namespace game {
namespace {

using enum MEMBER_TYPE;

// Base of the widget tests. The constructor sets the tables and enters mission 12 before a test
// body runs. Open stores the layout in root, and Shown, IsShown and Tap look up or press objects
// from there, so they speak of the layout opened last.
struct MissionWidgets : MissionsFixture {
    MissionWidgets() {
        // The points that each level holds: 100, 200 and 400. The table must be set before
        // LoadIntimacyData reads it, and the sums of the intimacy tests below rest on these three
        // numbers.
        SetTable("Intimacy", {"Lv", "Intimacy_Exp"}, {{"1", "100"}, {"2", "200"}, {"3", "400"}});
        CPlayerDataManager::LoadIntimacyData();
        MakeEventItem(Stardust, 1, 2);
        MakeEventItem(Piece, 2, 9);
        Enter(12);
    }

    // Changes the item data in place, so the id must already be in the item table: the result of
    // the lookup is used without a check.
    static void MakeEventItem(long id, int tendency, int ability) {
        auto item = CItemManager::GetNormalItemData(id);
        item->Type = int(NORMAL_ITEM_TYPE::EVENT_ITEM);
        item->SubType = tendency;
        item->Item_Value2 = ability;
    }

    // Replaces root, so a second call in one test lets go of the former layout. An object that
    // must outlive the call needs a Ref of its own, as the anchor of the bubble test has.
    template <class T> Ref<T> Open(const std::string& layout) {
        root = Template::Load("UI/MainStream/" + layout)->Copy();
        stage.Step();
        return root->InChildren<T>(true);
    }

    std::string Shown(const char* path) const { return root->Find(path)->Get<Text>()->GetText(); }

    bool IsShown(const char* path) const { return root->Find(path)->IsActive(); }

    void Tap(Ref<Object> button) {
        button->Get<Button>()->Click();
        Play(0.6);
    }

    // Works on a copy of the concept and then swaps the pointer, so the shared concept keeps its
    // weights. With the weights {1, 0, 1, 0}, two parts share the top score: 9001 / 2 gives 4500
    // in whole numbers.
    static void SetWeights(PartWeights weights) {
        MissionConceptData goal = *Current().Selected_Concept;
        goal.Concept_Params = weights;
        goal.Mission_Score3 = 9001;
        Current().Selected_Concept = std::make_shared<MissionConceptData>(goal);
    }

    // Marks the first entry of the open popup's list, and confirms it.
    void ChooseFirst() {
        // A popup must be open, since the pointer is used unchecked. The Tap before this call
        // gives it 0.6 seconds to appear.
        Object& popup = CPopupManager::GetCurrentPopup()->GetObject();
        Tap(&popup.Find("Box/List/Content")->InChildren<Button>()->GetObject());
        Tap(popup.Find("Box/Ok"));
    }

    // The four numbers are the card's values by part. They are chosen so that the order of the
    // cards changes with the weights.
    Ref<CMemberCardItem> bexo = OwnWith(101, {100, 10, 0, 0}), pelun = OwnWith(201, {333, 1, 2, 3}), tovik = OwnWith(401, {5, 300, 20, 0});
    Ref<Object> root;
};

TEST_F(MissionWidgets, AMemberSlotIsFilledFromItsPopupAndEmptiedByATap) {
    auto slot = Open<MissionMemberCardSlotControl>("MemberSlot");
    slot->SetData(MEMBER_SLOT_TYPE::MEMBER_PELUN);
    Tap(root);
    ChooseFirst();
    EXPECT_EQ(slot->GetSelectedCard(), pelun);
    // No ChooseFirst follows this second tap: on a filled slot the tap alone has to empty it.
    Tap(root);
    EXPECT_TRUE(slot->IsEmptyState);
}

TEST_F(MissionWidgets, AMemberSlotChoosesAmongFreeCardsOfFreeMembers) {
    auto slot = Open<MissionMemberCardSlotControl>("MemberSlot");
    // Only the first and third parts count now: bexo has 100 + 0, pelun 333 + 2 and tovik 5 + 20,
    // so tovik is the smallest. Over all four parts it would be bexo with 110, which shows that
    // the weights are applied.
    SetWeights({1, 0, 1, 0});
    slot->SetData(MEMBER_SLOT_TYPE::MEMBER_WHOEVER);
    slot->AutoSelect();
    EXPECT_EQ(slot->GetSelectedCard(), tovik) << "the smallest sum";
    // With Bexo's card selected, Bexo must be missing from the list below. The comparison also
    // fixes the order of the members that remain.
    Current().AddSelectCard(bexo);
    slot->SetData(MEMBER_SLOT_TYPE::MEMBER_WHOEVER_WITHOUT_EXIST);
    EXPECT_EQ(slot->GetFilteredList(MEMBER_SLOT_TYPE::MEMBER_WHOEVER_WITHOUT_EXIST),
              (std::vector{MEMBER_DRAVO, MEMBER_ELVO, MEMBER_GAVRO, MEMBER_FENRO}));
}

TEST_F(MissionWidgets, ParameterBarsShareTheTopScore) {
    root = Template::Load("UI/Popup/Popup_MemberCard_Select")->Copy();
    auto bars = root->InChildren<MissionParametersPanelControl>();
    SetWeights({1, 0, 1, 0});
    bars->InitParametersCurrentMission();
    // Index 0 is the bar named "1". The 6000 exceed its share of 4500, so the value stops there
    // and the slider is full. The bar "2" is hidden because its weight is 0.
    bars->IncreasePlanPartValue(0, 6000);
    Play(1.1);
    EXPECT_EQ(bars->Find<MissionParameterControl>("1")->GetValue(), 4500);
    EXPECT_EQ(bars->Find<Slider>("1")->value, 1);
    EXPECT_FALSE(IsShown("Box/Parameters/2"));
}

TEST_F(MissionWidgets, AnItemSlotsButtonFillsAndEmptiesIt) {
    Open<Component>("ItemSlots");
    // The second button is used while the first slot is still empty, so a widget that filled the
    // first free slot would fail here.
    Tap(root->Find("Buttons/2"));
    ChooseFirst();
    EXPECT_TRUE(IsShown("Slots/2"));
    EXPECT_FALSE(IsShown("Slots/1"));
    Tap(root->Find("Buttons/2"));
    EXPECT_FALSE(IsShown("Slots/2"));
    // Emptying must not open the item popup again.
    EXPECT_FALSE(CPopupManager::GetCurrentPopup());
}

TEST_F(MissionWidgets, AnItemResultOrdersTheTeamByItsAbility) {
    auto page = Open<MissionEventItemResultPage>("EventItemResultPage");
    // The team starts in the reverse of the expected order, so the check on the ids fails if
    // nothing sorts it.
    Current().Selected_Cards = {tovik, pelun};
    // Three cases: a row without a card, a row with one, and a row whose number is 0, which stays
    // hidden. The constructor gave Stardust the ability 2 and Piece the ability 9: the first row
    // shows icon 2, while 9 leaves the second row without an icon.
    page->Item_Results[0]->SetData({}, 1);
    page->Item_Results[1]->SetData(bexo, 2);
    page->Item_Results[2]->SetData(bexo, 0);
    EXPECT_EQ(Ids(Current().Selected_Cards), (std::vector<long>{201, 401}));
    EXPECT_TRUE(IsShown("Results/1/Icons/2/Fail"));
    EXPECT_FALSE(IsShown("Results/1/Icons/3"));
    EXPECT_FALSE(IsShown("Results/1/Item"));
    EXPECT_FALSE(IsShown("Results/2/Icons/1")) << "its item names no ability";
    EXPECT_FALSE(IsShown("Results/3"));
}

TEST_F(MissionWidgets, TendencyLabelsServeAllButTheirLastEntry) {
    // Each entry is a case of its own: 3 is a real part and gives its colour, 5 lies beyond the
    // four parts and leaves the text empty, and 0 hides its label.
    Open<MissionTendencyPanelControl>("TendencyPanel")->Init({3, 5, 0, 1});
    EXPECT_EQ(root->Find("1/Ground")->Get<Image>()->GetColor(), StyleColor("part-3"));
    EXPECT_EQ(Shown("2/Text"), "");
    EXPECT_FALSE(IsShown("3"));
}

TEST_F(MissionWidgets, AProgressBarFillsTheBandsThatTheScoreReaches) {
    auto bar = Open<MissionProgressBarControl>("ProgressBar");
    bar->InitAchieveValue(100, 200, 300);
    // 150 passes the first goal of 100, so band 1 is lit up to its step 5. It is halfway from 100
    // to 200, and half of five steps is 2.5, so band 2 lights two steps and not the third.
    bar->SetValue(150);
    EXPECT_TRUE(IsShown("Graphs/1/Steps/5"));
    EXPECT_TRUE(IsShown("Graphs/2/Steps/2"));
    EXPECT_FALSE(IsShown("Graphs/2/Steps/3"));
    EXPECT_FALSE(IsShown("Graphs/3/Steps/1"));
    int arrivals = 0;
    // The callback holds a reference to the local counter, so the effect has to finish inside this
    // test. Five seconds leave room for a second, wrong arrival to be counted too.
    bar->PlayEffect(150, {bar.Get(), [&arrivals] { ++arrivals; }});
    Play(5);
    EXPECT_EQ(arrivals, 1);

    Open<MissionProgressGraphControl>("ProgressGraph")->SetGraph(0.25f);
    EXPECT_EQ(root->Get<Slider>()->value, 0.25f);
}

TEST_F(MissionWidgets, AStatBubbleSwitchesPartsAndHidesOnTheSameOne) {
    // Loaded without Open, which would put the anchor into root, where the next line replaces it.
    Ref<Object> anchor = Template::Load("UI/MainStream/MemberSlot")->Copy();
    auto bubble = Open<StatDetailPop>("StatDetail");
    bubble->Show(PlanPartType(1), anchor);
    // Follows the first Show with no time between, so the switch happens while the bubble is still
    // appearing. It must end up 220 above the anchor and ready for use.
    bubble->Show(PlanPartType(2), anchor);
    Play(0.4);
    EXPECT_TRUE(bubble->sharedCanExecute);
    EXPECT_NEAR(root->GetWorldPosition().y - anchor->GetWorldPosition().y, 220, 1);
    // The same part again closes the bubble at once: no time is played before the check.
    bubble->Show(PlanPartType(2), anchor);
    EXPECT_FALSE(root->IsActive());
}

TEST_F(MissionWidgets, AStarReturnsFromItsFlightAlthoughThePlanStepHasClosed) {
    auto effect = Open<MissionPartPlanEffectControl>("PlanStep");
    root->SetActive(true);
    Ref<Object> star = effect->GetObject().Find("Flying");
    // Taken before the flight starts, as the star must be back at exactly this place afterwards.
    Vec3 home = star->GetPlacement().position;
    effect->SetDestPosition(0, 1);
    Play(0.5);
    EXPECT_TRUE(star->IsActive());
    // Hides the step in the middle of the flight. Under a hidden root the star is out of view
    // anyway, so the check asks for its own flag with IsActiveSelf.
    root->SetActive(false);
    Play(3);
    EXPECT_FALSE(star->IsActiveSelf());
    EXPECT_EQ(star->GetPlacement().position, home);
}

TEST_F(MissionWidgets, ThePlanStepBeginsWithoutTheStarsOfAMissionThatWasGivenUp) {
    Ref<Object> step = Open<MissionPlanPartControl>("SelectPage")->ObjectRef();
    // The first run lasts 2.9 seconds and is then cut off; the second is looked at after 0.2
    // seconds. Stars left over from the first run would still have their size then, so a scale of
    // 0 proves that the start resets them.
    for (double seconds : {2.9, 0.2}) {
        step->SetActive(false);
        step->SetActive(true);
        Play(seconds);
    }
    EXPECT_EQ(step->Find("Parts/4/Stars")->GetPlacement().scale.x, 0);
}

TEST_F(MissionWidgets, TheAgencyPanelsShowThePlayersLevel) {
    // The levels before and after differ, so the panel has to end on the new one, 4, and not stay
    // at 3.
    Current().PrevLevel = 3;
    CPlayer::Instance().Level = 4;
    Open<MissionPlanAgencyInfoPanelControl>("AgencyInfo")->Init();
    Play(5);
    EXPECT_EQ(Shown("Level/Text"), "4");

    Open<SotangPreviewPage>("SweepPreviewPage");
    EXPECT_EQ(Shown("Agency/Level/Text"), "4");
    Tap(root->Find("StartButton"));
    EXPECT_FALSE(root->IsActive()) << "without a handler, the button hides the page";
}

TEST_F(MissionWidgets, TheStageButtonNamesTheLastPlayedMission) {
    auto button = Open<QueltStageButton>("StageButton");
    button->SetMissionData();
    EXPECT_TRUE(IsShown("IconLock"));
    // Until here the record names no mission and the button shows its lock. The record changes
    // behind the button's back, so SetMissionData is called again before the checks.
    CMainPageDataManager::Instance()
        .MainTopDB->GetMainstreamMissionDB(MainPageDB::Normal)
        .SetMissionData(MissionDataManager::GetMissionData(21));
    button->SetMissionData();
    EXPECT_EQ(Shown("Stage/Text"), "1-3");
    EXPECT_FALSE(IsShown("IconLock"));
}

TEST_F(MissionWidgets, AMenuBadgeLeavesALockedButtonAlone) {
    CMainPageDataManager::Instance().Badge = MainPageBadgeInfo{.gacha = 1};
    for (bool isLocked : {false, true}) {
        root = Template::Load("UI/Kit/MenuButton")->Copy();
        // The button is off while its lock and ContentsType are set, so the badge control finds
        // both in place when it is switched on. The badge count is 1 in both passes; only the lock
        // differs.
        root->SetActive(false);
        root->Find("IconLock")->SetActive(isLocked);
        root->GetOrAdd<MissionMenuBadgeControl>()->ContentsType = CONTENTS_TYPE::GACHA;
        root->SetActive(true);
        stage.Step();
        EXPECT_EQ(IsShown("NewIcon"), !isLocked);
    }
}

TEST_F(MissionWidgets, ALabelMovesToTheMiddleWhileItsNeighbourIsHidden) {
    // Both paths lead from the label to its siblings. The label's own x is -80 and the target's is
    // 7, so the two positions can't be confused.
    root = Template::Read(R"(<Object name="Button"><Object name="Cost"/><Object name="Middle" size="0 0" pos="7 0"/>
        <Text name="Label" size="100 50" pos="-80 0"><MissionEnterPageButtonAlign ObservingObject="../Cost" AlignTarget="../Middle"/></Text>
        </Object>)",
                          "button")
               ->Copy();
    // Hidden comes first, so the second pass also proves that the label finds its way back from 7
    // to -80.
    for (bool hasCost : {false, true}) {
        root->Find("Cost")->SetActive(hasCost);
        Play(0.1);
        EXPECT_EQ(root->Find("Label")->GetPlacement().position.x, hasCost ? -80 : 7);
    }
}

TEST_F(MissionWidgets, TypingEndsWithItsTextOrHoldsAtAFullBox) {
    auto box = Open<DialogueTextControl>("StaffDialogue");
    // One box serves both passes, so the button that the first pass has shown must be hidden again
    // before the second. Eight lines overfill the box: the button appears, but bEnd stays false
    // because text remains.
    for (bool fits : {true, false}) {
        box->dialogueText = fits ? "Hello" : "1\n2\n3\n4\n5\n6\n7\n8";
        box->NextButtonActive(false);
        box->StartProgress();
        Play(0.1);
        EXPECT_FALSE(IsShown("Box/BtnNext"));
        Play(2);
        EXPECT_TRUE(IsShown("Box/BtnNext"));
        EXPECT_EQ(box->bEnd, fits);
    }
}

TEST_F(MissionWidgets, IntimacyInPointsCarriesOverUpToTheTopLevel) {
    auto panel = Open<MissionFriendlyControl>("Friendly");

    struct {
        int added;
        // Each case starts from level 1 with 60 points. Adding 40 makes exactly 100, which is
        // level 2 with 0 points. Adding 290 makes 350, and 350 - 100 - 200 leaves 50 at level 3.
        // Adding 9000 stops at the 400 of the top level.
        const char *level, *points;
    } cases[] = {{10, "1", "70"}, {40, "2", "0"}, {290, "3", "50"}, {9000, "3", "400"}};

    for (const auto& one : cases) {
        panel->SetIntimacy(true, MEMBER_BEXO, 1, 60, one.added);
        Play(6);
        EXPECT_EQ(Shown("Info/Lv/LvText"), one.level) << one.added;
        EXPECT_EQ(Shown("Info/Exp/ExpValueText"), one.points) << one.added;
    }

    // The record holds the gain of 90, then level and points before and after: 60 + 90 - 100 = 50
    // at level 2. Level 2 holds 200 points, so the slider stands at 50 / 200 = 0.25.
    Current().IntimacyRewardInfo = {{MEMBER_BEXO, 90, 1, 60, 2, 50}};
    panel->SetIntimacy(true, CMemberManager::GetMemberData(MEMBER_BEXO), 90);
    Play(3);
    EXPECT_EQ(root->Find("Info/Slider")->Get<Slider>()->value, 0.25f) << "the other form shows ratios";
}

TEST_F(MissionWidgets, TheSecondSeasonShowsAGainOfIntimacyOnce) {
    PlayStory(MAIN_STREAM_TYPE::Another_Two);
    Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_BEXO);
    member->preIntimacyLevel = member->IntimacyLevel = 2; // A later answer has brought the new values again.
    member->preIntimacy = member->Intimacy = 50;
    // The record must decide what is shown. Adding the 90 to the member's present 50 points would
    // count the gain twice and show 140.
    CurrentPlayState().IntimacyRewardInfo = {{MEMBER_BEXO, 90, 1, 60, 2, 50}};
    Open<MissionFriendlyControl>("Friendly")->ShowGainOfPlay();
    Play(4);
    EXPECT_EQ(Shown("Info/Lv/LvText"), "2");
    EXPECT_EQ(Shown("Info/Exp/ExpValueText"), "50");
}

} // namespace
} // namespace game
