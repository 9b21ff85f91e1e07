// The departments: their model, their page and the study popup, which no screen opens yet.
#include "engine/ui/slider.h"
#include "game/agency/packets.h"
#include "game/agency/plan/parts_graph_control.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/plan/plan_page.h"
#include "game/agency/study/plan_part_slot_level_up.h"
#include "game/agency/study/popup_plan_part_study.h"
#include "game/player/items/inventory_manager.h"
#include "tests/game/agency_fixture.h"

using namespace game;
using enum PlanPart::StudyState;

namespace {

// SetPart writes the record straight into the model, so these tests change a study's state without
// any server answer. The popup tests pass the same part, together with check, to Init.
struct Departments : AgencyFixture {
    void SetPart(long last, long finish, long level = 3) {
        part->SetData({.exp = 300, .exp_max = 1000, .lv = level, .ability = 350, .ability_nx_lv = 400, .last = last, .finish = finish});
    }

    // The options are one for gold and five of item 51, an empty one, and one for gems.
    void OpenStudy(int optionInUse = 0) {
        CInventoryManager::SetNormalInvenItem({.idx = "51", .gdid = 51, .cnt = 12000});
        // The second option has neither time nor gain and counts as empty, so the third one moves
        // up into the second slot.
        check->items = {{.item_id = 51, .item_cnt = 5, .cost_tp = 5, .cost = 500, .seconds = 90, .get_exp = 200},
                        {.cost = 7},
                        {.cost_tp = 6, .cost = 20, .seconds = 3600, .get_exp = 700}};
        // Options are counted from 1 here; 0 means that no study is running.
        check->kind_sub = optionInUse;
        root = Template::Load("UI/Popup/Plan/Popup_PlanPartStudy")->Copy();
        root->Get<PopupPlanPartStudy>()->Init(part, check);
    }

    float GaugeAt(std::string path) const { return At(path)->Get<Slider>()->value; }

    Ref<PlanPart> part = CPlanManager::GetBusinessPart();
    std::shared_ptr<SC_PLAN_ENT> check = std::make_shared<SC_PLAN_ENT>();
};

TEST_F(Departments, TheStudyStateFollowsTheRecord) {
    // Remaining time outweighs the finish mark: 30 seconds with finish 1 is still ongoing. Time at
    // or below zero completes a study, except that 0 with finish 0 is a part at rest.
    for (auto [last, finish, state] :
         {std::tuple(0, 2, NONE), {0, 0, STANDBY}, {120, 0, ONGOING}, {30, 1, ONGOING}, {0, 1, COMPLETE}, {-5, 0, COMPLETE}}) {
        SetPart(last, finish);
        EXPECT_EQ(part->GetStudyState(), state) << last << " " << finish;
    }
    // Level 30 is Plan_MAX_LV in the fixture's table. At a lower level the same times would give
    // STANDBY.
    SetPart(0, 0, 30);
    EXPECT_EQ(part->GetStudyState(), MAX);
}

TEST_F(Departments, TheSegmentBarShowsWholeSegments) {
    root = Object::Create("Bar");
    std::vector<Ref<Object>> segments(4);
    for (Ref<Object>& segment : segments) segment = Object::Create("Segment", root);
    Ref<PartsGraphControl> bar = root->Add<PartsGraphControl>();
    bar->Object_List = segments;
    bar->SetMinxMax(0, 100);
    // Four segments over 0 to 100 stand for 25 each, and a started one is not shown: 49 gives one,
    // 50 gives two. Values outside the range show none or all four.
    for (auto [value, shown] : {std::pair(-3, 0), {25, 1}, {49, 1}, {50, 2}, {99, 3}, {150, 4}}) {
        bar->SetValue(value);
        EXPECT_EQ(std::ranges::count_if(segments, [](Ref<Object> segment) { return segment->IsActive(); }), shown) << value;
    }
}

TEST_F(Departments, ThePageWaitsForDataAndCountsAStudyDown) {
    root = Template::Load("UI/Plan/PlanPage")->Copy();
    root->Get<CPlanCanvasManager>()->EnterContent();
    // The part has no record yet, and waiting alone does not bring the page up.
    Play(1);
    EXPECT_FALSE(Shows("Parts"));
    SetPart(2, 0);
    root->Get<CPlanCanvasManager>()->SetMainPage();
    // After half a second 1.5 seconds are left, which are shown as 1. The next two seconds go past
    // the end, and the page completes the study without asking the server.
    Tap("PART_1/State/Studying", 0.5);
    EXPECT_EQ(TextAt("PART_1/State/Studying/Text"), "00: 01");
    Play(2);
    EXPECT_EQ(TextAt("PART_1/State/Complete/Text"), "00 : 00");
    EXPECT_TRUE(Shows("PART_1/Sparkles"));
    EXPECT_TRUE(sent.empty());
}

TEST_F(Departments, OptionsFillTheSlotsFromTheFront) {
    SetPart(0, 0);
    OpenStudy();
    EXPECT_EQ(TextAt("Option1/Time/Text"), "01:30");
    EXPECT_EQ(TextAt("Option1/Item/Count"), "9,999");
    // From an hour on the text changes from minutes and seconds to hours and minutes: 3600 seconds
    // are "01:00", while 90 seconds are "01:30".
    EXPECT_EQ(TextAt("Option2/Time/Text"), "01:00");
    EXPECT_FALSE(Shows("Option3"));
    // The option keeps its number from the record, 3, although it sits in slot 2.
    EXPECT_EQ(check->items[2].kind_sub, 3);
    EXPECT_FALSE(CanTap("OkBtn"));
}

TEST_F(Departments, AnOptionIsPreviewedAndNeverStarts) {
    SetPart(0, 0);
    OpenStudy();
    // The preview adds the gain to the 300 already there: 700 fills the gauge at 1,000 and brings
    // the next ability of 400, while option 1 adds 200 and stops at 500, half of the gauge.
    Tap("Option2", 0.7);
    EXPECT_EQ(TextAt("Box/Exp/Value"), "<color=#eb4c88>1,000</color> / 1,000");
    EXPECT_EQ(TextAt("Tag/Next/Value"), "400");
    Tap("Option1", 0.7);
    EXPECT_EQ(TextAt("Box/Exp/Value"), "<color=#144fa7>500</color> / 1,000");
    EXPECT_FLOAT_EQ(GaugeAt("Box/Exp/Preview"), 0.5f);
    Tap("OkBtn");
    EXPECT_TRUE(CanTap("OkBtn"));
    EXPECT_TRUE(sent.empty());
    // Option 1 costs 500 gold, so 200 are missing.
    CPlayer::Instance().GameMoney = 300;
    Tap("OkBtn");
    EXPECT_EQ(TextAt("Missing/Gold/Text"), "200");
}

TEST_F(Departments, ThePopupFollowsAStudyToItsEnd) {
    SetPart(60, 0);
    OpenStudy(1);
    Play(1.2);
    EXPECT_TRUE(Shows("CancelBtn"));
    EXPECT_FALSE(CanTap("Option2"));
    // The bar shows experience, not time: 300 of 1,000 while the study runs. Once it is complete,
    // the 200 of option 1 are counted in, which gives 0.5.
    EXPECT_FLOAT_EQ(At("Running/Fill")->GetPlacement().scale.x, 0.3f);
    SetPart(0, 1);
    Play(0.7);
    EXPECT_TRUE(Shows("CompleteBtn"));
    EXPECT_FLOAT_EQ(At("Done/Fill")->GetPlacement().scale.x, 0.5f);
    EXPECT_FALSE(Shows("LevelUp"));
    // The popup compares levels while it is open: the rise from 3 to 4 shows the level-up at once,
    // without a frame in between.
    SetPart(0, 0, 4);
    EXPECT_TRUE(Shows("LevelUp"));
    EXPECT_TRUE(CanTap("Option2")) << "a gem option is enabled again";
}

TEST_F(Departments, AFullGaugePlaysTheLevelUpBeforeTheCallback) {
    // The gain of 100 takes 900 exactly to 1,000, which is enough to fill the gauge.
    part->SetData({.exp = 900, .exp_max = 1000, .exp_next = 100, .lv = 3});
    root = Template::Load("UI/Plan/PlanPartLevelUp")->Copy();
    Ref<PlanPartSlotLevelUp> effect = root->Get<PlanPartSlotLevelUp>();
    bool hasEnded = false;
    effect->Init();
    effect->ShowEffectAndExcuteCallBack(PlanPartType::PART_1, {effect.Get(), [&hasEnded] { hasEnded = true; }});
    // At 1.15 seconds the gauge is full and the level-up is visible, but the effect is still
    // playing. The callback follows within the next half second.
    Play(1.15);
    EXPECT_TRUE(Shows("LevelUp"));
    EXPECT_EQ(TextAt("Line/Exp"), "<color=#d580fa>100</color><size=36>%</size>");
    EXPECT_FALSE(hasEnded);
    Play(0.5);
    EXPECT_TRUE(hasEnded);
}

} // namespace
