// The largest game log, a card mission's result, from its first key to the line in the data folder.
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "game/common/records/reward_db.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "tools/bench/bench.h"

using namespace game;

// Returns a context in which every number and all seven cards are present.
static LogInfoDB FullContext() {
    Json context = Json::Object();
    for (const Member* member = LogInfoDB::Type().members; member->name; ++member) {
        std::string_view name = member->name;
        if (name.starts_with("SelectCardResult")) context.Set(name, Json::Parse(R"({"idx":301100007,"lv":30,"score":12000})"));
        else if (member->shape.kind == Kind::Maybe) context.Set(name, name.starts_with("Use") ? -2 : 2);
    }
    context.Set("GetMailbox", Json::List(std::vector(5, Json::Parse(R"({"idx":1,"type":12,"id":101600001,"cnt":3})"))));
    context.Set("MyIntimacy", Json::Parse(R"([{"btid":2,"amount":40}])"));
    return context.As<LogInfoDB>();
}

static const Bench gameLog("game_log", [] {
    std::string folder = "build/bench_game_log";
    DeleteAll(folder);
    Stage stage({.data = folder});
    CPlayer::SetLogInfo(FullContext());
    auto reward = Json::Parse(R"({"gold":100,"ap":5,"exp":40,"intimacy":[{"btid":2,"amount":15}]})").As<RewardDB>();
    reward.items.assign(10, {.gdid = 101600001, .cnt = 2, .inven = {.gdid = 101600001, .cnt = 70}});
    auto send = [&reward] { CorvaneLog::SendCorvaneLog_Mission_Result(&reward, LogMissionResult::Success, 3); };
    ReportFigure("game_log.ms", Median(200, [&send] { return Milliseconds(send); }), "ms");
});
