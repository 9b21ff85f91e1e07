// The mission pages serve the story, the event stages and the second season. These functions answer for whichever is being played.
#pragma once
#include "engine/core/async.h"
#include "game/common/types/main_stream_type.h"
#include "game/publisher/log_codes.h"
#include "game/story/missions/mission_play_data.h"

namespace game {

struct PacketAnswer;

// Returns the second season's play state, or else that of the story, which the event stages use too.
MissionPlayState& CurrentPlayState();
const MissionConceptData& CurrentConcept();
// Returns whether the event stage, or the second season's mission, favours this card. The story has no bonus cards.
bool IsBonusCard(long cardId);
LogStageMode CurrentLogStageMode();

// Asks the server for the chapter of the mission in play again. Throws PacketException.
engine::Async<> ReloadCurrentChapter();
// Does the same for the mission in play on this map.
engine::Async<> ReloadChapter(MAIN_STREAM_TYPE kind);
// Returns to the map.
void EndCurrentMission();
// Returns whether the story scene in play has given its reward already, which it does only once.
bool HasStoryPaid();
// Keeps what the story scene that has just been read has given, for the map that comes next.
void KeepSceneReward();
// Returns it. Only the first call for a scene returns anything.
std::optional<RewardDB> TakeSceneReward();
// Shows the level that the player has reached since the play began, if it is a new one, and waits until the player has seen it. Other
// popups go first.
engine::Async<> TellOfNewLevel();
// Makes a new play key, and logs that the player has entered the mission.
void BeginAttempt(const MissionData& mission);

// Returns a random key for the game logs of one attempt.
std::string NewPlayKey();
// Returns whether today's condition raises the cards of a mission that starts now.
bool DoesTodayConditionCount();
// Takes today's condition off the cards again, when the player leaves a mission or story of any kind.
void EndTodayCondition();
// Sends the game logs of a result or a sweep.
void LogMissionResultOf(const PacketAnswer& answer, int stars);

} // namespace game
