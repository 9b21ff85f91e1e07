// A large record: read from its text and written again, against what the parser beneath takes for the text alone.
#include "engine/data/json.h"
#include "engine/core/describe.h"
#include "tools/bench/bench.h"
#include <rapidjson/reader.h>
#include <rapidjson/writer.h>

using namespace engine;

namespace {

struct Reward {
    RECORD(Reward)
    int type = -1, cnt = 0;
    long id = -1;
};
struct Card {
    RECORD(Card)
    long gdid = -1, regdate = 0, upddate = 0;
    int idx = -1, lv = 1, exp = 0, grade = 0, member = 0, skill1 = 0, skill2 = 0, skill3 = 0;
    bool isLock = false, isNew = false;
    float rate = 0;
    std::string nick, memo;
    std::vector<Reward> rewards;
};
struct Inventory {
    RECORD(Inventory)
    std::vector<Card> cards;
};
FIELDS(Reward, type, cnt, id);
FIELDS(Card, gdid, regdate, upddate, idx, lv, exp, grade, member, skill1, skill2, skill3, isLock, isNew, rate, nick, memo, rewards);
FIELDS(Inventory, cards);

std::string Plainly(const std::string& text) {
    rapidjson::Reader reader;
    rapidjson::StringStream in(text.c_str());
    rapidjson::StringBuffer out;
    rapidjson::Writer<rapidjson::StringBuffer> writer(out);
    reader.Parse(in, writer);
    return {out.GetString(), out.GetSize()};
}

const Bench record([] {
    Inventory all;
    for (int i = 0; i < 200; ++i)
        all.cards.push_back({.gdid = 9007199254740993 + i,
                             .regdate = 1700000000000 + i,
                             .idx = i,
                             .rate = i * 0.25f,
                             .nick = "Card " + std::to_string(i),
                             .memo = "a memo in \"two\"\nlines",
                             .rewards = {{}, {}}});
    std::string text = ToJson(all), again;
    auto ours = [&] { again = ToJson(Json::Parse(text).As<Inventory>()); };
    auto plain = [&] { again = Plainly(text); };
    Tell("record.ratio", Median(501, [&] { return Milliseconds(ours) / Milliseconds(plain); }), "times");
});

} // namespace
