// Fills the log context for the game logs of missions and event stages.
// A `record` is the player's saved record of the mission; its "tries" and "fails" are kept here.
#pragma once
#include "server/call.h"

namespace server {

// The kinds of story, as the game logs number them.
enum class LoggedStory { Group = 1, Member, EventStage, SecondSeason };

// The member is 0 for a chapter of the whole group.
void LogChapter(Call& call, LoggedStory story, long member, long chapter);
// The kind is 0 for a story, 1 for a film and 2 for a card mission.
void LogMission(Call& call, long mission, long kind);
void LogStart(Call& call, Node& record);
// Call this before the result is written into the record. `bonus` is the part of the score that bonus cards have added.
void LogResult(Call& call, Node& record, long stars, long score, long bonus = 0);
void LogSweep(Call& call, const Node& record);

} // namespace server
