// JSON: free values, and records by their field lists.
#include "engine/data/json.h"
#include "engine/core/thread_clock.h"
#include "engine/data/utf8.h"
#include <gtest/gtest.h>
#include <random>

using namespace engine;

namespace {

// Reads JSON text into free values and into records, and checks what comes out and how it is
// written again. Json::Parse makes a value, As fills a fresh record from it by its field list, and
// ToJson or Print turns it back into text. The records have members of many types, and their
// defaults show whether a value was taken.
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
    // The trailing underscore is needed because concept is a keyword; the field list below gives
    // the name used in the text.
    int concept_ = 2;
    Json extra;
    std::optional<Item> item;
    std::vector<Item> items;
    std::vector<std::string> names;
    OrderedMap<int, Item> places;
    std::string memo;
};

FIELDS(Item, id, name);
FIELDS(Base, token, n);
// Fields are written in this order, with those of Base after the card's own, and the expected
// texts below depend on it.
DESCRIBE(Card, Base, FIELD(gdid), FIELD(level), FIELD(isNew), FIELD(rank), FIELD(rate), FIELD(place), FIELD(concept_, "concept"),
         FIELD(extra), FIELD(item), FIELD(items), FIELD(names), FIELD(places), FIELD(memo));

Card Read(const char* text) { return Json::Parse(text).As<Card>(); }

// Some names differ in case, some numbers come as texts, and there is an unknown member, a null
// among the items and a key that is no number. The test with random damage starts from this text
// too.
const char full[] =
    R"({"concept":"7","GDID":"9007199254740993","level":12,"isNew":1,"rank":"SS+","rate":"0.25","place":"3, 4","unknown":[1],
    "item":{"id":5,"name":"a"},"items":[{"id":1},null,{"ID":"3"}],"names":["x",2],"places":{"9":{"id":1},"x":{},"-2":{"id":2}},
    "extra":{"a":[1,2.50]},"memo":{"b":null},"token":"\u00e9\ud83d\ude00"})";

TEST(JsonRecords, AreReadByNameWhateverFormTheirValuesTake) {
    Card card = Read(full);
    EXPECT_EQ(card.concept_, 7);
    // This is 2^53 + 1, which a double cannot hold: read through one, it would end in 992.
    EXPECT_EQ(card.gdid, 9007199254740993);
    EXPECT_EQ(card.level, 12);
    EXPECT_TRUE(card.isNew);
    EXPECT_EQ(card.rank, Rank::SS_PLUS);
    EXPECT_EQ(card.rate, 0.25f);
    EXPECT_EQ(card.place, (Vec2{3, 4}));
    EXPECT_EQ(card.item->id, 5);
    EXPECT_EQ(card.token, "é😀");
    ASSERT_EQ(card.items.size(), 3u);
    EXPECT_EQ(card.items[1].id, -1);
    EXPECT_EQ(card.items[2].id, 3);
    EXPECT_EQ(card.names, (std::vector<std::string>{"x", "2"}));
    // The key "x" is no int and is dropped, which leaves 9 and -2 in the order of the text.
    EXPECT_EQ(card.places.Size(), 2);
    EXPECT_EQ(card.places.begin()->first, 9);
    EXPECT_EQ(card.places[-2].id, 2);
    EXPECT_EQ(card.extra["a"].Print(), "[1,2.50]");
    EXPECT_EQ(card.memo, R"({"b":null})");
    EXPECT_EQ(Read(R"({"n":1,"N":2})").n, 1) << "the exact name wins, wherever it stands";
    EXPECT_EQ(Read(R"({"N":2,"n":1})").n, 1);
}

TEST(JsonRecords, WhatDoesNotConvertLeavesItsMemberAlone) {
    // Apart from the last, the values do not fit their members: 70000 is more than a short's
    // 32767, 1e39 more than a float's 3.4e38, and 99999999999 more than an int holds. The last one
    // is good and shows that reading goes on after the others.
    Card card = Read(R"({"gdid":"12x","level":70000,"isNew":"maybe","rank":"T","rate":1e39,"place":"1","item":5,"items":{},"names":"a",
        "places":[],"n":99999999999,"token":null,"concept":3})");
    EXPECT_EQ(card.gdid, -1);
    EXPECT_EQ(card.level, 1);
    EXPECT_FALSE(card.isNew);
    EXPECT_EQ(card.rank, Rank::None);
    EXPECT_EQ(card.rate, 0);
    EXPECT_FALSE(card.item);
    EXPECT_TRUE(card.items.empty());
    EXPECT_TRUE(card.names.empty());
    EXPECT_EQ(card.n, 0);
    EXPECT_EQ(card.token, "t");
    EXPECT_EQ(card.concept_, 3);
}

TEST(JsonRecords, AreWrittenAsTheirReaderWantsThem) {
    Card card;
    card.gdid = 1L << 60;
    // Widened to a double, this would be written as 0.10000000149; the expected text has the
    // shortest digits that give the float back.
    card.rate = 0.1f;
    card.names = {"a\"\n"};
    card.rank = Rank::S;
    card.places[3].id = 4;
    EXPECT_EQ(ToJson(card),
              R"({"gdid":1152921504606846976,"level":1,"isNew":false,"rank":3,"rate":0.1,"place":{"x":0,"y":0},"concept":2,"extra":null,)"
              R"("items":[],"names":["a\"\n"],"places":{"3":{"id":4,"name":""}},"memo":"","token":"t","n":0})");
    // With allTexts a list or a record becomes JSON inside a text, and the empty extra, items and
    // memo are left out.
    EXPECT_EQ(
        ToJson(card, {.allTexts = true}),
        R"({"gdid":"1152921504606846976","level":"1","isNew":"false","rank":"3","rate":"0.1","place":"{\"x\":0,\"y\":0}","concept":"2",)"
        R"("names":"[\"a\\\"\\n\"]","places":"{\"3\":{\"id\":4,\"name\":\"\"}}","token":"t","n":"0"})");
    EXPECT_TRUE(ToValue(card, {.withNulls = true}).Has("item"));
    EXPECT_FALSE(ToValue(card).Has("item"));
    EXPECT_EQ(ToJson(Item{.id = 3, .name = "b"}, {.indented = true}), "{\n    \"id\": 3,\n    \"name\": \"b\"\n}");
    EXPECT_EQ(ToJson(ToValue(card).As<Card>()), ToJson(card));
}

TEST(JsonValues, KeepTheirOrderAndTheirDigits) {
    char text[] = R"({"b":18446744073709551615,"a":1.10,"B":null,"c":[true,"5",[],{}]})";
    Json value = Json::Parse(text);
    EXPECT_EQ(value.Print(), text);
    EXPECT_TRUE(value.Has("B"));
    EXPECT_FALSE(value["B"]);
    EXPECT_FALSE(value.Has("d"));
    EXPECT_EQ(value["A"].Number(), 1.1);
    EXPECT_EQ(value.Name(2), "B");
    EXPECT_EQ(value["c"][1].Int(), 5);
    EXPECT_EQ(value["c"][0].Int(), 1);
    EXPECT_EQ(value["c"][9].Int(), -1);
    EXPECT_EQ(value["d"]["e"][2].Text("none"), "none");
}

TEST(JsonValues, CopiesStayAsTheyAre) {
    Json value = Json::Parse(R"({"a":1,"b":{"x":[1,2,3,4,5]},"c":3})"), copy = value, inner = value["b"];
    value.Set("b", "new");
    value.Remove("a");
    for (int i = 0; i < 20; ++i) value.Set("n" + std::to_string(i), i);
    // The value goes into itself as it was before the call, so no circle arises.
    inner.Set("self", inner);
    EXPECT_EQ(copy.Print(), R"({"a":1,"b":{"x":[1,2,3,4,5]},"c":3})");
    EXPECT_EQ(inner.Print(), R"({"x":[1,2,3,4,5],"self":{"x":[1,2,3,4,5]}})");
    EXPECT_EQ(value.Size(), 22);
    EXPECT_EQ(value.Name(0), "b");
    EXPECT_EQ(value["n19"].Int(), 19);

    Json list = copy["b"]["x"];
    // The other holders are emptied, so the list must keep its items alive by itself.
    copy = value = inner = Json();
    for (int i = 6; i <= 3000; ++i) list.Add(i);
    EXPECT_EQ(list.Size(), 3000) << "a part outlives its document";
    EXPECT_EQ(list[0].Int(), 1);
    EXPECT_EQ(list[2999].Int(), 3000);
    EXPECT_EQ(Json::Object({{"a", Json::List({1, 0.5, "x", Json()})}}).Print(), R"({"a":[1,0.5,"x",null]})");
}

TEST(JsonValues, ALongListOfShortItemsTakesLinearTime) {
    double start = ThreadSeconds();
    // Copying the earlier items for each new one would make about 5 billion copies for 100,000
    // items.
    Json list = Json::List(std::vector<Json>(100'000, Json(7)));
    EXPECT_EQ(list.Size(), 100'000);
    EXPECT_LT(ThreadSeconds() - start, 5) << "copying the list again and again would take half a minute";
}

TEST(JsonValues, TextsMayBeWrittenInManyWays) {
    for (auto [written, text] : {std::pair(R"("\"\\\/\b\f\n\r\t")", "\"\\/\b\f\n\r\t"),
                                 {R"("\u0041\u00E9\u20ac\ud83d\ude00.")", "Aé€😀."},
                                 {R"("é€😀")", "é€😀"},
                                 {R"("\ud83d\u0041\ud83d")", "\uFFFDA\uFFFD"}, // halves of pairs
                                 {R"("\ude00\n")", "\uFFFD\n"}})
        EXPECT_EQ(Json::Parse(written).Text(), text) << written;
    EXPECT_EQ(Json::Parse(R"("a\u0000b")").Text(), std::string("a\0b", 3));
    EXPECT_EQ(Json::Parse(" [ 1 ,\r\n\t-0.5e+3 , { } ] ").Print(), "[1,-0.5e+3,{}]");
}

TEST(JsonValues, TellWhereATextIsNone) {
    std::string error;
    EXPECT_EQ(Json::Parse(R"({"a":})", &error).GetKind(), Json::Kind::None);
    EXPECT_EQ(error, "Invalid value. (at byte 5)");
    Json::Parse("{a:1}", &error);
    EXPECT_EQ(error, "Missing a name for object member. (at byte 1)");
    for (std::string text : {"",   "{} x", "[1,]", "[1 2]", "{\"a\":1,}", "{\"a\" 1}", "{a:1}",   "nan",         "nulL", "01",     "1.",
                             ".5", "-",    "+1",   "1e",    "\"a",        "\"\t\"",    "\"\\x\"", "\"\\u12g4\"", "\"\\", "\"\\u00"})
        EXPECT_EQ(Json::Parse(text).GetKind(), Json::Kind::None) << text;
    // The first text has a null byte inside, so its length must be given. The second nests so
    // deeply that a reader without a limit could use up the stack.
    for (std::string text : {std::string("{}\0{}", 5), std::string(100000, '[')})
        EXPECT_EQ(Json::Parse(text).GetKind(), Json::Kind::None) << text.substr(0, 9);
    EXPECT_EQ(Json::Parse("\"a\xff\xe2\x82\"").Text(), "a\uFFFD\uFFFD\uFFFD") << "the text was cut inside a character";
}

TEST(JsonValues, NoTextCanBreakThem) {
    std::mt19937 random(1);
    for (int round = 0; round < 20000; ++round) {
        std::string text = full;
        // The count runs down to 0, so there are one to four changes.
        for (int changes = random() % 4; changes >= 0; --changes) {
            size_t at = random() % text.size();
            switch (random() % 4) {
                case 0: text[at] = char(random()); break;
                case 1: text.erase(at, random() % 20); break;
                case 2: text.insert(at, text, random() % text.size(), random() % 30); break;
                case 3: text[at] = "{}[],:\"\\0-.eE"[random() % 13]; break;
            }
            // An erase can empty the text, and the next remainder by its size would then divide by
            // zero.
            if (text.empty()) text = "0";
        }
        Json value = Json::Parse(text);
        if (value.GetKind() == Json::Kind::None) continue;
        std::string printed = value.Print();
        // The damaged text may hold spaces or escapes that printing changes, so it is the printed
        // form that must come back the same.
        ASSERT_EQ(Json::Parse(printed).Print(), printed) << text;
        ASSERT_TRUE(IsUtf8(printed)) << text;
        ASSERT_TRUE(Json::Parse(ToJson(value.As<Card>()))) << text;
    }
}

TEST(OrderedMaps, KeepTheOrderInWhichTheirKeysCame) {
    OrderedMap<std::string, int> map;
    // 7 and 1000 share no factor, so i * 7 % 1000 gives each key once, and not in the order of the
    // numbers.
    for (int i = 0; i < 1000; ++i) map[std::to_string(i * 7 % 1000)] = i;
    map["0"] = -1;
    for (int i = 1; i < 1000; i += 2) map.Remove(std::to_string(i * 7 % 1000));
    EXPECT_EQ(map.Size(), 500);
    EXPECT_EQ(*map.Find("14"), 2);
    EXPECT_FALSE(map.Has("7"));
    EXPECT_FALSE(map.Find("x"));
    int next = 0;
    // The keys of the odd steps are gone, so those left belong to steps 0, 2, 4 and so on: "0",
    // "14", "28".
    for (auto& [key, value] : map) EXPECT_EQ(key, std::to_string(2 * next++ * 7 % 1000));
    EXPECT_EQ(map.begin()->second, -1);
}

} // namespace
