// JSON: free values, and records by their field lists.
#include "engine/data/json.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

enum class Rank { None, S = 3, SS_PLUS };
NAMES(Rank, None, S, (SS_PLUS, "SS+"));

struct Item {
    RECORD(Item)
    int id = -1;
    std::string name;
};
struct Base {
    RECORD(Base)
    std::string token = "t";
    int n = 0;
};
struct Card : Base {
    RECORD(Card)
    long gdid = -1;
    short level = 1;
    bool isNew = false;
    Rank rank = Rank::None;
    float rate = 0;
    Vec2 place;
    int concept_ = 2;
    Json extra;
    std::optional<Item> item;
    std::vector<Item> items;
    std::vector<std::string> names;
    std::string memo;
};
FIELDS(Item, id, name);
FIELDS(Base, token, n);
DESCRIBE(Card, Base, FIELD(gdid), FIELD(level), FIELD(isNew), FIELD(rank), FIELD(rate), FIELD(place), FIELD(concept_, "concept"), FIELD(extra),
         FIELD(item), FIELD(items), FIELD(names), FIELD(memo));

Card Read(const char* text) { return Json::Parse(text).As<Card>(); }

TEST(JsonRecords, AreReadByNameWhateverFormTheirValuesTake) {
    Card card = Read(R"({"concept":"7","GDID":"9007199254740993","level":12,"isNew":1,"rank":"SS+","rate":"0.25","place":"3, 4","unknown":[1],
        "item":{"id":5,"name":"a"},"items":[{"id":1},null,{"ID":"3"}],"names":["x",2],"extra":{"a":[1,2]},"memo":{"b":null},"token":"base"})");
    EXPECT_TRUE(card.concept_ == 7 && card.gdid == 9007199254740993 && card.level == 12 && card.isNew && card.rank == Rank::SS_PLUS);
    EXPECT_TRUE(card.rate == 0.25f && card.place == (Vec2{3, 4}) && card.item->id == 5 && card.token == "base");
    ASSERT_EQ(card.items.size(), 3u);
    EXPECT_TRUE(card.items[1].id == -1 && card.items[2].id == 3 && card.names == (std::vector<std::string>{"x", "2"}));
    EXPECT_EQ(card.extra["a"][1].Int(), 2);
    EXPECT_EQ(card.memo, R"({"b":null})");
}

} // namespace
