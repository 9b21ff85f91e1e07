/*
 * Describes a play in the call's log context and keeps the counters that tell first tries and
 * first failures. LogStart raises "tries" before LogPlayByHand reads it, and LogResult compares
 * with the "stars_max" from before this play.
 */
#include "server/mission_log.h"

namespace server {

static void LogPlayByHand(Call& call, const Node& record) {
    call.LogContext()["SotangMode"] = "N";
    call.LogContext()["FirstTry"] = int(record["tries"].Int() == 1 && record["stars_max"].Int() == 0);
}

void LogChapter(Call& call, LoggedStory story, long member, long chapter) {
    call.LogContext().Merge(Json::Object({{"StageMode", long(story)}, {"MemberType", member}, {"ChapterNo", chapter}}));
}

void LogMission(Call& call, long mission, long kind) {
    call.LogContext().Merge(Json::Object({{"MissionNo", mission}, {"StageAttribute", kind}}));
}

void LogStart(Call& call, Node& record) {
    record["tries"] += 1;
    LogPlayByHand(call, record);
}

void LogResult(Call& call, Node& record, long stars, long score, long bonus) {
    LogPlayByHand(call, record);
    Node& context = call.LogContext();
    // Stars now and none before make a first clear.
    context["FirstClear"] = int(stars > 0 && record["stars_max"].Int() == 0);
    context["MissionScore"] = score;
    context["AddScore"] = bonus;
    if (stars > 0) return;
    // Reached only with 0 stars. The count is raised first, so 1 means the first failure.
    record["fails"] += 1;
    context["FirstFail"] = int(record["fails"].Int() == 1);
}

void LogSweep(Call& call, const Node& record) {
    call.LogContext().Merge(
        Json::Object({{"SotangMode", "Y"}, {"FirstTry", 0}, {"FirstClear", 0}, {"MissionScore", record["score_max"].Int()}}));
}

} // namespace server
