// The demo world keeps its promises: what the game shows can be had, and every link, prize and goal leads somewhere.
#include "tests/server/account_fixture.h"
#include "tests/source_tree.h"
#include <algorithm>
#include <regex>
#include <set>

namespace server {
namespace {

using enum GoodsType;

// The kinds of links in the table "Navigation", as far as things come from there. No link leads to Elsewhere.
enum Place { Elsewhere = 0, Story = 1, MemberStory = 2, Cards = 3, Gacha = 4, SecondSeason = 15, MagicShop = 16, EventStage = 20 };

// The part is a mission of a story, a card to craft, or the member whose story it is or whose card evolves.
struct Source {
    // An empty Source means Elsewhere: the thing can be had, but from no place that a link leads
    // to. A part of 0 names no part.
    long place = Elsewhere, part = 0;
    // A std::set needs an order for its entries; this one compares the place first and then the
    // part.
    auto operator<=>(const Source&) const = default;
};

// The meaning of a name depends on its position in the list: rewards have type, id and count,
// while the other lists name columns that are read one by one.
struct Columns {
    const char* table;
    std::vector<std::string> names;
};

// Type, id and count of rewards. In a name, # stands for 1 to 3.
const Columns Rewards[] = {
    {"QuestData", {"Reward_Type#", "Reward_ID#", "Reward_Value#"}},
    {"mainquest", {"RewardType#", "RewardID#", "RewardValue#"}},
    {"Achieve_Mission", {"CollectionItem_Type#", "CollectionItem#", "CollectionItem#Vol"}},
    {"attendancetable", {"reward_type", "reward_value", "reward_value_1"}},
    {"Letters", {"Type", "Item", "Count"}},
    {"BingoDays", {"Type", "Item", "Count"}},
    {"BingoLines", {"Type#", "Id#", "Count#"}},
    {"EventStageLadder", {"Type#", "Id#", "Count#"}},
    {"ShopContents", {"Type", "Item", "Count"}},
    {"photoalbum", {"RewardType", "RewardID", "RewardVol"}},
    {"photoalbum_set", {"RewardType", "RewardID", "RewardVol"}},
    {"CosmeticCollection", {"RewardType", "RewardID", "RewardVol"}},
    {"MemberCard", {"MemberCard_IntimacyWay1_#", "MemberCard_IntimacyReward1_#", "MemberCard_IntimacyRewardVol1_#"}},
    {"MemberCard", {"MemberCard_IntimacyWay2_#", "MemberCard_IntimacyReward2_#", "MemberCard_IntimacyRewardVol2_#"}},
    {"MemberCard", {"MemberCard_IntimacyWay3_#", "MemberCard_IntimacyReward3_#", "MemberCard_IntimacyRewardVol3_#"}},
    {"Mainstream_Chapter", {"1st_Product_Type_#", "1st_Product_ID_#", "1st_Product_Count_#"}},
    {"Mainstream_Chapter", {"2nd_Product_Type_#", "2nd_Product_ID_#", "2nd_Product_Count_#"}},
    {"Mainstream_Chapter", {"3rd_Product_Type_#", "3rd_Product_ID_#", "3rd_Product_Count_#"}},
    {"anotherstory_chapter", {"GetStar_01_RewardType_0#", "GetStar_01_RewardID_0#", "GetStar_01_RewardValue_0#"}},
    {"anotherstory_chapter", {"GetStar_02_RewardType_0#", "GetStar_02_RewardID_0#", "GetStar_02_RewardValue_0#"}},
    {"anotherstory_chapter", {"GetStar_03_RewardType_0#", "GetStar_03_RewardID_0#", "GetStar_03_RewardValue_0#"}},
};

// The items that the player must bring.
const Columns ItemsTaken[] = {
    {"Custom_Evolution", {"EVOL_Item1", "EVOL_Item2", "EVOL_Item3", "EVOL_Item4"}},
    {"Custom_Making", {"Making_Piece"}},
    {"Agency_Member_Condition", {"Grade1_Item", "Grade2_Item", "Grade3_Item"}},
    {"ShopProducts", {"Price_ID"}},
    {"magic_shop_gacha_item", {"Price_ID"}},
};

// The column of each table that names the deed its goals wait for.
const Columns Deeds[] = {
    {"QuestData", {"Deed"}}, {"mainquest", {"Deed"}}, {"Achieve_Mission", {"AchieveMissionType"}}, {"BingoDays", {"Deed"}}};

// Gathers from the tables, the new player's belongings and the gacha's packet what can be had and
// where it comes from. The constructor fills the map anew for each test, and the tests then hold
// the shown things, the links and the goals against it. Something that is given in a new way has
// to be added here, or the tests will report it as having no source.
struct DemoWorld : AccountFixture {
    // The key leaves out the count, since one way to get a thing is enough. The set keeps all the
    // places of a thing, as several links may lead to it.
    std::map<std::pair<GoodsType, long>, std::set<Source>> sources;

    DemoWorld() {
        AddFirstBelongings();
        for (const Columns& reward : Rewards)
            for (const Row& row : call.Table(reward.table).Rows())
                for (const Goods& goods : RewardsOfRow(row, reward.names[0], reward.names[1], reward.names[2])) Add(goods);
        AddMissions();
        AddCardManagement();
        AddGacha();
        for (const Row& row : call.Table("magic_shop_gacha_item").Rows())
            Add(GoodsOf(row, "Reward_Type", "Reward_Sub_Type", "Count"), {MagicShop});
    }

    // A wanted part of 0 accepts any part of the place. {Story} is met by each mission that gives
    // the thing, but {Story, 101141102} by that mission alone.
    bool ComesFrom(GoodsType type, long id, const Source& wanted) const {
        auto found = sources.find({type, id});
        return found != sources.end() && std::ranges::any_of(found->second, [&](const Source& source) {
                   return source.place == wanted.place && (wanted.part == 0 || source.part == wanted.part);
               });
    }

    // Checks each link in the direction that the player follows it: from the thing, through its
    // row in "Navigation", to a place that must give this very thing.
    void ExpectLinksToSources(const char* table, const char* column, GoodsType type) {
        for (const Row& thing : call.Table(table).Rows()) {
            // A thing with 0 here has no row of links to check.
            if (thing.Int(column) == 0) continue;
            const Row& links = call.Table("Navigation").At(thing.Int(column));
            for (std::string link : {"Navi1_", "Navi2_", "Navi3_", "Navi4_"}) {
                Source target{links.Int(link + "Type"), links.Int(link + "SubType")};
                // A row has room for four links, and a type of 0 marks one that is not used.
                if (target.place != 0)
                    EXPECT_TRUE(ComesFrom(type, thing.Id(), target)) << "no link of type " << target.place << " gives " << thing.Id();
            }
        }
    }

  private:
    // Ids of 0 from empty columns also end up in the map, so a test that walks through it has to
    // let them pass.
    void Add(const Goods& goods, const Source& source = {}) { sources[{goods.type, goods.id}].insert(source); }

    void AddFirstBelongings() {
        for (const Node& item : call.player["items"].Items()) Add({ITEM, item["gdid"].Int()});
        for (const Node& costume : call.player["costumes"].Items()) Add({COSTUME, costume["gdid"].Int()});
        for (const Row& gift : call.Table("TutorialGifts").Rows()) Add({ITEM, gift.Int("Item")});
    }

    // Adds what one play can give: the experience and the contents of the drop boxes. The boxes
    // are names of columns in the goal's row, and each of them holds a box_id of "droplist".
    void AddPlay(const Row& goal, const char* experience, std::initializer_list<const char*> boxes, const Source& source) {
        // Experience has no id of its own, so its key is {ACCOUNT_EXP, 0}, which the test of the
        // level guide looks up.
        if (goal.Int(experience) > 0) Add({ACCOUNT_EXP}, source);
        for (const char* box : boxes)
            for (const Row* drop : call.Table("droplist").Where("box_id", goal.Int(box)))
                Add(GoodsOf(*drop, "product_type", "product_id", "product_count"), source);
    }

    void AddMissions() {
        // The auto makes this a std::initializer_list, whose array lives as long as the variable,
        // so the calls below can share it.
        auto boxes = {"droptabl_index_1", "droptabl_index_2"};
        // The costume stands in the mission's own row, but the experience and the drops are in the
        // concept that it names. A mission without a concept adds no more than its costume entry.
        for (const Row& mission : call.Table("Mainstream_Mission").Rows()) {
            Add({COSTUME, mission.Int("Mission_Star_index2")}, {Story, mission.Id()});
            if (const Row* goal = call.Table("Mainstream_Concept").Find(mission.Int("Mission_Concept")))
                AddPlay(*goal, "Concept_AccountExp", boxes, {Story, mission.Id()});
        }
        for (const Row& mission : call.Table("Scenario_Mission").Rows()) {
            // Here the part is the member and not the mission, because links to these stories name
            // a member. The mission leads to the member through its chapter.
            long member = call.Table("Scenario_Chapter").At(mission.Int("Scenario_ChapterNo")).Int("ScenarioC_QUELT");
            Add({COSTUME, mission.Int("Scenario_Star_index2")}, {MemberStory, member});
            if (const Row* goal = call.Table("Scenario_Concept").Find(mission.Int("Scenario_Concept")))
                AddPlay(*goal, "Concept_AccountExp", boxes, {MemberStory, member});
        }
        // This table and the next have no separate concept: experience and drops stand in the
        // mission's row.
        for (const Row& mission : call.Table("anotherstory_mission").Rows())
            AddPlay(mission, "ClearAccountExp", boxes, {SecondSeason, mission.Id()});
        for (const Row& mission : call.Table("EventStageMission").Rows())
            AddPlay(mission, "Exp", {"drop_index1", "drop_index2"}, {EventStage, mission.Id()});
    }

    // Cards are evolved, crafted and exchanged there.
    void AddCardManagement() {
        // The part is the member of the card that evolves, as a link to an evolution names the
        // member.
        for (const Row& card : call.Table("MemberCard").Rows())
            Add({MEMBER_CARD, card.Int("MemberCard_Change")}, {Cards, card.Int("MemberCard_Member")});
        // For crafting, the part is the crafted card itself.
        for (const Row& recipe : call.Table("Custom_Making").Rows())
            Add({MEMBER_CARD, recipe.Int("Making_Card")}, {Cards, recipe.Int("Making_Card")});
        // Exchanged items have no part, so a link to them must not name one either.
        for (const Row& exchange : call.Table("Custom_Break").Rows())
            for (const char* item : {"Break_Item1", "Break_Item2", "Break_Item3", "Break_Item4"}) Add({ITEM, exchange.Int(item)}, {Cards});
    }

    void AddGacha() {
        for (const Row& product : call.Table("GachaProducts").Rows()) {
            long box = product.Int("GachaData_id");
            for (const Row* entry : call.Table("GachaBoxes").Where("boxID", box))
                Add(GoodsOf(*entry, "product_type", "product_id", "count"), {Gacha});
            // These cards come from the handler's answer, so the map has what the server really
            // lists for the box. Each card's Index is its id.
            const Node cards = Send(PacketId::GACHA_SELECT_LIST, Json::Object({{"box_id", box}}))["gacha"]["gd_list"];
            for (const Node& card : cards.Items()) Add({MEMBER_CARD, card["Index"].Int()}, {Gacha});
        }
        // One slot stands for a whole series of ids: a First_ID of 10, a Step of 5 and a Series of
        // 3 give 10, 15 and 20. They get no place, since no link leads to the board.
        for (const Row& slot : call.Table("GachaBoardSlots").Rows())
            for (long i = 0; i < slot.Int("Series"); ++i) Add({GoodsType(slot.Int("Type")), slot.Int("First_ID") + i * slot.Int("Step")});
    }
};

TEST_F(DemoWorld, EverythingShownHasASource) {
    constexpr long Background = 5; // Everybody has the backgrounds.
    // Any source will do here, including Elsewhere; whether the links are right is left to another
    // test.
    for (const Row& card : call.Table("MemberCard").Rows())
        EXPECT_TRUE(sources.contains({MEMBER_CARD, card.Id()})) << "nothing gives the card " << card.Id();
    for (const Row& costume : call.Table("CosmeticData").Rows())
        if (costume.Int("ITEM_Type") != Background)
            EXPECT_TRUE(sources.contains({COSTUME, costume.Id()})) << "nothing gives the costume " << costume.Id();
    // An item that is asked for but never given would block its recipe or product for good.
    // Columns with 0 ask for nothing.
    for (const auto& [table, columns] : ItemsTaken)
        for (const Row& row : call.Table(table).Rows())
            for (const std::string& column : columns)
                if (long item = row.Int(column)) EXPECT_TRUE(sources.contains({ITEM, item})) << table << " asks for the item " << item;
}

TEST_F(DemoWorld, EveryItemGivenHasAUse) {
    constexpr long NameTag = 101640001, Material = 2, PracticeBook = 1;
    // The 0 covers the empty columns that have put an item 0 into the map.
    std::set<long> useful = {0, NameTag};
    for (const auto& [table, columns] : ItemsTaken)
        for (const Row& row : call.Table(table).Rows())
            for (const std::string& column : columns) useful.insert(row.Int(column));

    // Goes the other way round from the test above: what is given must be taken somewhere. Items
    // in ItemsTaken and tickets pass at once, and the rest must be practice books.
    for (const auto& [thing, places] : sources) {
        auto [type, id] = thing;
        if (type != ITEM || useful.contains(id) || IsTicket(call, {ITEM, id})) continue;
        const Row& item = call.Table("ItemData").At(id);
        EXPECT_TRUE(item.Int("ITEM_Type") == Material && item.Int("Item_SubType_ID") == PracticeBook) << "nothing takes the item " << id;
    }
}

TEST_F(DemoWorld, EveryLinkLeadsToASource) {
    ExpectLinksToSources("ItemData", "Item_Navi", ITEM);
    ExpectLinksToSources("MemberCard", "MemberCard_Navi", MEMBER_CARD);
    ExpectLinksToSources("CosmeticData", "Cosmetic_Navi", COSTUME);
    // These links also stand in the cards themselves, where one that names no card and no member leads nowhere.
    for (const Row& card : call.Table("MemberCard").Rows()) {
        const Row& links = call.Table("Navigation").At(card.Int("MemberCard_Navi"));
        for (std::string link : {"Navi1_", "Navi2_", "Navi3_", "Navi4_"})
            if (links.Int(link + "Type") == Cards) EXPECT_NE(links.Int(link + "SubType"), 0) << card.Id();
    }
    // The guide names a place without a part, so experience from anywhere in that place is enough.
    for (const Row& guide : call.Table("LevelGuide").Rows())
        EXPECT_TRUE(ComesFrom(ACCOUNT_EXP, 0, {guide.Int("Main_Type")})) << guide.Text("Desc") << " gives no experience";
}

// A slot of type 1 to 7 lists one member's cards, but looks like any other.
TEST_F(DemoWorld, ASlotForOneMemberSaysSo) {
    // The second text is the start of a column name, to which the loop adds the number of the
    // slot, as in "Concept_Card1".
    std::pair<const char*, std::string> tables[] = {
        {"Mainstream_Concept", "Concept_Card"}, {"Scenario_Concept", "Concept_Card"}, {"anotherstory_mission", "Card"}};
    for (const auto& [table, column] : tables)
        for (const Row& goal : call.Table(table).Rows())
            for (int slot = 1; slot <= MemberCount; ++slot) {
                // MemberCount serves twice: as the number of slots in a goal and as the highest
                // type that stands for a single member.
                long type = goal.Int(column + std::to_string(slot));
                EXPECT_FALSE(type >= 1 && type <= MemberCount) << table << " " << goal.Id() << ", slot " << slot;
            }
}

// The names stand in calls such as Did({"gacha_drawn", 1, id}).
TEST_F(DemoWorld, EveryGoalNamesADeedThatIsCounted) {
    static const std::regex quoted("\"(\\w+)\"");
    // Goals may wait for "level" although it is not looked for among the reports.
    std::set<std::string> counted = {"level"};
    for (const SourceLine& line : LinesBelow("server")) {
        // The search for names starts at the call, so quoted words before it on the line do not
        // count. All those after it do, which covers a call that chooses between two names. A name
        // on the next line would not be found, so a report has to keep its names on the line of
        // its Did.
        size_t report = line.text.find("Did({");
        if (report == line.text.npos) continue;
        for (std::sregex_iterator name(line.text.begin() + long(report), line.text.end(), quoted), end; name != end; ++name)
            counted.insert((*name)[1]);
    }
    // A misspelt deed in a table would leave its goal waiting forever without any error, and this
    // is where it shows up.
    for (const auto& [table, columns] : Deeds)
        for (const Row& goal : call.Table(table).Rows())
            EXPECT_TRUE(counted.contains(goal.Text(columns[0])))
                << table << " " << goal.Id() << " waits for " << goal.Text(columns[0]) << ", which no Did() reports";
}

} // namespace
} // namespace server
