// The card lists with 2,000 owned cards: the longest frame while one opens or is sorted anew.
#include "engine/scene/template.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/common/records/card_db.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/select/mission_member_card_select_control.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/widgets/tab_control.h"
#include "game/ui/widgets/tab_controller.h"
#include "tests/game/data_table_bytes.h"
#include "tools/bench/bench.h"

using namespace game;

constexpr int CardCount = 2000;

// Gives the player one card of each id. The member is id % 7 + 1 and the grade id % 5 + 1, so card
// 1 has member 2 and grade 2; as 7 and 5 share no factor, all 35 pairs occur. The table is set and
// loaded before the records that refer to its ids are added.
static void OwnManyCards() {
    std::vector<std::vector<std::string>> rows;
    for (int id = 1; id <= CardCount; ++id)
        rows.push_back({std::to_string(id), std::to_string(id % 7 + 1), std::to_string(id % 5 + 1), "30", "30"});
    SetTable("MemberCard", {"index", "MemberCard_Member", "MemberCard_Grade", "MemberCard_LvLimit", "MemberCard_ChangeLV"}, rows);
    CItemManager::LoadMemberCardItemData();
    for (int id = 1; id <= CardCount; ++id) {
        CARDDB record{{.idx = std::to_string(id), .gdid = id, .cnt = 1}};
        record.read = 1;
        // The remainders scatter the values, so that the order of ids is not already a sorted one:
        // id 27 gives 999 for CurActive, and id 28 gives 27. Ties occur too, as ids 1 and 1010
        // both give 37.
        record.z = {.CurActive = id * 37 % 1009, .CurManage = id * 91 % 997};
        CInventoryManager::SetMemberCardInvenItem(record);
    }
}

// Returns the longest frame in which a new copy of the layout opens its list or sorts it by another tab.
template <class Open, class Sort> static double LongestFrame(Stage& stage, Ref<Template> layout, Open open, Sort selectTab) {
    // Each run opens a copy that has not been opened before. Making it and its first frame stay
    // outside the timer.
    Ref<Object> screen = layout->Copy();
    stage.Step();
    double longest = Milliseconds([&] {
        open(*screen);
        stage.Step();
    });
    // Starting with 1 and ending with 0 makes each selection differ from the one before it. Every
    // selection is timed together with the frame that follows it.
    for (int tab : {1, 2, 0})
        longest = std::max(longest, Milliseconds([&] {
                               selectTab(*screen, tab);
                               stage.Step();
                           }));
    // The copy is removed and a frame is stepped before returning, so the next run does not have
    // this screen beside its own.
    screen->Destroy();
    stage.Step();
    return longest;
}

static const Bench cards("cards", [] {
    Stage stage({.content = BUILT_CONTENT "/builtin"});
    OwnManyCards();
    Ref<Template> layout = Template::Load("UI/scenes/CardManagementUI");
    auto open = [](Object& screen) { screen.Get<CardManagementCanvasManager>()->Initialize(); };
    auto selectTab = [](Object& screen, int tab) { screen.InChildren<TabController>()->SelectTab(tab); };
    ReportFigure("cards.open.ms", Median(11, [&] { return LongestFrame(stage, layout, open, selectTab); }), "ms");
});

static const Bench missionCards("mission_cards", [] {
    Stage stage({.content = BUILT_CONTENT "/builtin"});
    OwnManyCards();
    TutorialManager::Instance().CurrentStep = TutorialSteps::AgencyIntro;
    constexpr int Anyone = int(MEMBER_SLOT_TYPE::MEMBER_WHOEVER);
    // This is a reference, so the two assignments below change the manager's current play itself,
    // which has to be ready before the page is opened.
    MissionPlayData& play = MissionManager::Instance().Current;
    play.SetData(std::make_shared<MissionData>());
    play.Selected_Concept = std::make_shared<MissionConceptData>(MissionConceptData{.Concept_Card = {Anyone, Anyone, Anyone, Anyone}});
    Ref<Template> layout = Template::Load("UI/MainStream/SelectPage");
    // Each opening overwrites this count, and the value of the last run is reported beside the
    // time. It shows how long the list was, since a list with few cards would open fast for the
    // wrong reason.
    int listed = 0;
    auto open = [&listed](Object& page) {
        page.InChildren<MissionMemberCardSelectControl>()->Init();
        listed = page.InChildren<MissionMemberCardListScroll>()->GetListCount();
    };
    auto selectTab = [](Object& page, int tab) { page.InChildren<TabControl>()->Select(tab); };
    ReportFigure("mission_cards.open.ms", Median(11, [&] { return LongestFrame(stage, layout, open, selectTab); }), "ms");
    ReportFigure("mission_cards.listed", listed, "cards");
});
