// Measures how long the largest record of the protocol takes to be read and written, compared with a plain JSON parser.
#include "engine/data/json.h"
#include "game/story/event/packets.h"
#include "tools/bench/bench.h"
#include <rapidjson/reader.h>
#include <rapidjson/writer.h>

using namespace game;

// Parses and prints the text without a record.
static std::string ParseAndPrint(const std::string& text) {
    // The reader hands each token straight to the writer, so no tree of values is built in
    // between. The input stream only points into the text, which therefore has to outlive the
    // parse.
    rapidjson::Reader reader;
    rapidjson::StringStream in(text.c_str());
    rapidjson::StringBuffer out;
    rapidjson::Writer<rapidjson::StringBuffer> writer(out);
    reader.Parse(in, writer);
    return {out.GetString(), out.GetSize()};
}

// Servers may send the members in any order; by name is the usual one.
static Json WithSortedMembers(const Json& value) {
    // Sorts from the inside out: the children are rebuilt by recursion before their parent. Both
    // vectors are filled because the kind is looked at only at the end. An object uses the sorted
    // members, a list uses the items in their old order, since order has meaning there, and other
    // values are returned as they are.
    std::vector<std::pair<std::string, Json>> members;
    std::vector<Json> items;
    for (int i = 0; i < value.Size(); ++i) {
        items.push_back(WithSortedMembers(value[i]));
        members.emplace_back(value.Name(i), items.back());
    }
    std::ranges::sort(members, {}, &std::pair<std::string, Json>::first);
    if (value.GetKind() == Json::Kind::Object) return Json::Object(members);
    return value.GetKind() == Json::Kind::List ? Json::List(items) : value;
}

static const Bench record("record", [] {
    EventStageList event;
    for (int i = 0; i < 60; ++i)
        event.list.push_back({.gdid = 220100001 + i,
                              .type = 1,
                              .stars = i % 4,
                              .score_max = 12000 + i,
                              .title = "Event_Stage_Title_" + std::to_string(i),
                              .image = "event/stage_" + std::to_string(i),
                              .seq = i + 1,
                              .coin_id = 101700001,
                              .npc_name = "Event_Npc_Name",
                              .clear_score1 = 1000,
                              .clear_text1 = "Event_Clear_Text",
                              .slot_count = 5,
                              .bonus_Info = {{.title = "Event_Bonus", .cards = {301100007, 301100008}, .para = 10}}});
    // The text is made once, outside the timers, and both conversions below start from it and
    // write to the same output.
    std::string text = WithSortedMembers(Json::Parse(ToJson(event))).Print(), output;
    auto convertRecord = [&] { output = ToJson(Json::Parse(text).As<EventStageList>()); };
    auto convertText = [&] { output = ParseAndPrint(text); };
    // Each ratio comes from two runs made back to back, so a slow spell of the machine tends to
    // hit both and cancel out. A record taking 3 ms against 1.5 ms for the plain text gives 2.
    ReportFigure("record.ratio", Median(501, [&] { return Milliseconds(convertRecord) / Milliseconds(convertText); }), "times");
});
