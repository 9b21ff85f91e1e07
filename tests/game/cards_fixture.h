// Small card tables, an inventory, and the real card screen over a scripted server.
// Cards: 101 > 102 > 103 (Bexo, 3 to 5 stars, 101 can be crafted), 201 (Pelun, 2 stars) and 401 (Tovik, 2 stars).
#pragma once
#include "engine/data/preferences.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/list/management_card_list_ui.h"
#include "game/data/tables/data_define.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/find_object.h"
#include "tests/game/scripted_server.h"

namespace game {

// The constructor fills the tables and runs their loaders, so a test can hand out cards and items
// at once with Own and OwnItems. OpenScreen or OpenDetail then builds the real screen, and the
// helpers that take a path work only after that. Requests of the screen go to the scripted server
// of the base class.
struct CardsFixture : ScriptedServer {
    // These ids have to match the ID column of the ItemData table below.
    static constexpr long SmallNote = 101600001, MediumNote = 101600002, LargeNote = 101600003;
    static constexpr long Stone = 101602101, Stardust = 51, Piece = 52;

    CardsFixture() {
        SetTable("Configure", {"str_Type", "value_ID"},
                 {{"MEMBERCARD_2ND_MOBILE_REWARD_LV", "50"}, {"MEMBERCARD_3RD_MOBILE_REWARD_LV", "70"}, {"DEFAULT_PROFILE_IMAGE", "9"}});
        SetTable("ItemData", {"ID", "ITEM_Type", "Item_SubType_ID", "Item_Value"},
                 {{"101600001", "2", "1", "100"},
                  {"101600002", "2", "1", "500"},
                  {"101600003", "2", "1", "1000"},
                  {"101602101", "2", "3", "0"},
                  {"51", "2", "4", "0"},
                  {"52", "2", "5", "0"}});
        // MemberCard_Change links the cards: 101 turns into 102 at level 30 and 102 into 103 at
        // level 50, where a 0 ends the chain. MemberCard_Evolution names the row of
        // Custom_Evolution that holds the price.
        SetTable("MemberCard",
                 {"index", "MemberCard_Member", "MemberCard_Grade", "MemberCard_LvLimit", "MemberCard_ChangeLV", "MemberCard_Change",
                  "MemberCard_Evolution", "MemberCard_Active_Basic", "MemberCard_Lv", "Get_Mobile", "MemberCard_IntimacyLV1"},
                 {{"101", "1", "3", "30", "30", "102", "1", "100", "1", "0", "0"},
                  {"102", "1", "4", "50", "50", "103", "2", "200", "1", "0", "0"},
                  {"103", "1", "5", "70", "0", "0", "0", "300", "1", "0", "0"},
                  {"201", "2", "2", "30", "0", "0", "0", "333", "1", "7", "10"},
                  {"401", "4", "2", "30", "0", "0", "0", "333", "1", "0", "0"}});
        // Index 1 stands here twice and another row has index 0; the differing values, 7 and 99,
        // show which row was taken.
        SetTable("MemberCard_LV", {"Index", "MemberCard_Active_Lv"}, {{"1", "7"}, {"1", "99"}, {"0", "99"}});
        std::vector<std::vector<std::string>> levels;
        // Rows run from 1 to 29, since the step from 29 reaches the limit of 30. A step costs 100,
        // exactly one small note, or 1200, more than one large note gives.
        for (int level = 1; level < 30; ++level) {
            levels.push_back({"1", "3", std::to_string(level), "100"});
            levels.push_back({"1", "2", std::to_string(level), "1200"});
        }
        levels.push_back({"1", "4", "30", "1000"});
        SetTable("Custom_LVUP", {"Index", "LVUP_Index", "LVUP_LV", "LVUP_EXP"}, levels);
        SetTable("Custom_Making", {"Index", "Making_Card", "Making_Piece", "Making_Piece_Vol"}, {{"8", "101", "52", "20"}});
        SetTable("Custom_Break", {"Index", "Break_Card", "Break_Item1", "Break_Item1_Vol"}, {{"1", "201", "101600001", "10"}});
        // Row 1 is the price for 101, ten stones. Row 2, for 102, asks for one stardust on top; a
        // 0 as the item leaves the second place unused.
        SetTable("Custom_Evolution", {"Index", "EVOL_Item1", "EVOL_Item1_Vol", "EVOL_Item2", "EVOL_Item2_Vol"},
                 {{"1", "101602101", "10", "0", "0"}, {"2", "101602101", "10", "51", "1"}});
        // The loaders read the tables set above, so they have to run after the last SetTable.
        for (auto load :
             {CDefines::LoadConfigure, CItemManager::LoadNormalItemData, CItemManager::LoadMemberCardItemData,
              CardManagementManager::LoadLvData, CardManagementManager::LoadCustomLvUpData, CardManagementManager::LoadCustomMakingData,
              CardManagementManager::LoadCustomBreakData, CardManagementManager::LoadCustomEvolutionData})
            load();
        // Both hints count as seen before the screen opens, so that it does not treat the player
        // as a newcomer.
        for (const char* hint : {ExchangeHintSeenKey, EvolutionHintSeenKey}) Preferences::Set(hint, 1);
    }

    // Returns a card's record as JSON. `members` replaces those of a seen card at level 1.
    static std::string Record(long id, std::string members = R"("lv": 1)", int count = 1) {
        // The outer braces are added outside Format, which uses braces for its placeholders. Since
        // a comma stands before the members, they must not be empty. Card 101 gives {"idx": "101",
        // "gdid": 101, "cnt": 1, "read": 1, "lv": 1}.
        return "{" + Format(R"("idx": "{0}", "gdid": {0}, "cnt": {1}, "read": 1, )", id, count) + members + "}";
    }

    // The card goes through JSON like a record from the server, and the result is the inventory's
    // own item, the one to pass on to the screen.
    static Ref<CMemberCardItem> Own(long id, std::string members = R"("lv": 1)", int count = 1) {
        CInventoryManager::SetMemberCardInvenItem(Json::Parse(Record(id, members, count)).As<CARDDB>());
        return CInventoryManager::GetMemberCard(id);
    }

    static void OwnItems(long id, int count) {
        CInventoryManager::SetNormalInvenItem({.idx = std::to_string(id), .gdid = id, .cnt = count});
    }

    // Keeps the order of the list, so a test can check sorting as well as content.
    static std::vector<long> Ids(const CardList& cards) {
        std::vector<long> ids;
        for (const Ref<CMemberCardItem>& card : cards) ids.push_back(card->GetItemID());
        return ids;
    }

    // The copy gets one frame before EnterContent and 0.3 seconds after it. Only then are the list
    // and the detail view fetched; until this has run, all three references are empty.
    void OpenScreen() {
        screen = Template::Load("UI/scenes/CardManagementUI")->Copy()->Get<CardManagementCanvasManager>();
        stage.Step();
        screen->EnterContent();
        Play(0.3);
        list = ManagementCardListUI::Instance();
        detail = ManagementCardInfoUI::Instance();
    }

    // Opens the screen only if the test has not done so. The card comes first and the tab second,
    // as the tab belongs to the detail view of that card.
    void OpenDetail(Ref<CMemberCardItem> card, MANAGEMENT_CATEGORY_TAB tab = MANAGEMENT_CATEGORY_TAB::Strengthen) {
        if (!screen) OpenScreen();
        list->OpenCardInfo(card, false);
        detail->OnBtnCategoryTab(tab);
        Play(0.3);
    }

    Ref<Object> At(std::string path) const { return FindObject(screen->GetObject(), path); }

    std::string TextAt(std::string path) const { return At(path)->Get<Text>()->GetText(); }

    // Calls the button directly, wherever it lies, and then lets 0.6 seconds pass for what it sets
    // off. Press is the one that tests real touches.
    void Click(std::string path) {
        At(path)->Get<Button>()->Click();
        Play(0.6);
    }

    // Sends a touch to the object's place on the screen, so whatever lies there receives it. A
    // longer time makes it a held press; the last frame lets the release be handled.
    void Press(std::string path, double seconds = 0.03) {
        Vec2 place = At(path)->GetWorldPosition();
        Input::Down(0, place);
        Play(seconds);
        Input::Up(0, place);
        stage.Step();
    }

    // Errors that the stage only counted during a test make it fail here.
    void TearDown() override { EXPECT_EQ(Stage::Failures(), 0); }

    Ref<CardManagementCanvasManager> screen;
    Ref<ManagementCardListUI> list;
    Ref<ManagementCardInfoUI> detail;
};

} // namespace game
