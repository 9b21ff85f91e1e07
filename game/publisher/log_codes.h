// The numbers by which game logs say how something happened.
#pragma once

namespace game {

enum class LogStageMode { GroupStory = 1, MemberStory, EventStage, SecondSeason };
enum class LogMissionResult { Success, Failure, GivenUp };
// The way by which the player left a failed mission.
enum class LogFailAction { Ok, Gacha, Agency, Cards, Retry, GivenUp };
// The steps from the end of a story scene to the request for its reward.
enum class LogStageEndStep { StoryEnded = 1, SceneFinished, RewardWanted, RewardChosen, ResultSent = 10 };
// Where a nickname is entered.
enum class LogNicknameOrigin { FirstLaunch = 1, Profile };
// The screen whose movie player reports a step, or that the player could not be set up.
enum class LogPlayerFlow { PhotoAlbum = 1, Archive, SetUpFailed = 999 };
enum class LogQuestKind { Achievement = 1, DailyQuest, MainQuest };
// What a card's level reward consists of.
enum class LogCardReward { Item = 1, PhoneEvent };
enum class LogSocialType { Other = -1, Facebook = 1, Google, GameCenter, EmailAuth, Twitter, SignInWithApple };
enum class LogConnectType { Unlinked, Linked };

// The places where adverts are offered, as the logs name them.
struct AdPlacement {
    static constexpr const char* TodayCondition = "ad_condition";
    static constexpr const char* Gacha = "ad_item_box";
    static constexpr const char* Mailbox = "mailbox_reward";
};

} // namespace game
