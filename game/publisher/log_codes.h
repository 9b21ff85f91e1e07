// The numbers by which game logs say how something happened.
#pragma once

namespace game {

enum class LogStageMode { GroupStory = 1, MemberStory, EventStage, SecondSeason };
enum class LogMissionResult { Success, Failure, GivenUp };
// The way by which the player left a failed mission.
enum class LogFailAction { Ok, Gacha, Agency, Cards, Retry, GivenUp };
// Where a nickname is entered.
enum class LogNicknameOrigin { FirstLaunch = 1, Profile };

} // namespace game
