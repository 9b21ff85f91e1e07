// The largest record of an answer, read and written, against the JSON library's own time for the same text.
#include "game/net/records/event_stages.h"
#include "tools/bench/bench.h"
#include <rapidjson/reader.h>
#include <rapidjson/writer.h>

using namespace game;

// Turns the text of 60 stages into objects and back, and divides the median time by that of a
// RapidJSON reader whose events go straight into a writer, with no objects in between.
static const Bench record([] {
    EventStageList stages;
    stages.list.resize(60);
    for (auto& stage : stages.list) {
        // The place in the list numbers the stages from 7000000000000 to 7000000000059, so that
        // ids and titles differ.
        stage.gdid = 7'000'000'000'000 + long(&stage - stages.list.data());
        stage.title = stage.desc = stage.clear_text1 = "EventStage_Mission_Title_" + std::to_string(stage.gdid);
        stage.bonus_Info.resize(3);
        for (auto& bonus : stage.bonus_Info) bonus.cards = {101001, 102002, 103003};
    }
    std::string text = ToJson(stages);

    double ours = Median(200, [&] { return Milliseconds([&] { ToJson(Json::Parse(text).As<EventStageList>()); }); });
    double theirs = Median(200, [&] {
        return Milliseconds([&] {
            rapidjson::Reader reader;
            rapidjson::StringStream in(text.c_str());
            rapidjson::StringBuffer buffer;
            rapidjson::Writer<rapidjson::StringBuffer> out(buffer);
            reader.Parse(in, out);
        });
    });
    Tell("record.ratio", ours / theirs, "times");
});
