// The numbers under which the publisher files each game log.
#pragma once

namespace game {

// Names the pair of numbers that GameLog::Send passes to the SDK for each log. The first number
// groups related logs and the second picks one within the group. Details repeat between groups, as
// in {8, 1} and {9, 1}, so a log is known by the pair and not by either number alone.
struct LogId {
    int id, detail;
};

namespace LogIds {

// The account and the start.
constexpr LogId AccountSignIn{1, 1};
constexpr LogId AccountLogin{1, 2};
constexpr LogId AccountFunnel{1, 10};
constexpr LogId CreateNickNameStart{1, 30};
constexpr LogId MakeNickNameEnd{1, 31};
constexpr LogId Tutorial{1, 33};
constexpr LogId GameLogin{1, 34};
constexpr LogId RealNameAuth{1, 40};
constexpr LogId DownloadCenter{1, 80};
constexpr LogId InvalidResource{1, 98};
// Details have gaps and need not follow on from each other. A new log needs a pair that isn't
// taken, and changing an existing pair files its log elsewhere.
constexpr LogId PatchDetailInfo{1, 99};

// Shops and draws.
constexpr LogId ShopInGame{2, 2};
constexpr LogId ShopUsePackage{2, 3};
constexpr LogId ShopGacha{2, 7};
constexpr LogId ShopGachaBoardStart{2, 8};
constexpr LogId ShopGachaBoardPick{2, 9};
constexpr LogId MagicShopBuy{2, 10};
constexpr LogId MagicShopReset{2, 11};

// Missions.
constexpr LogId MissionStart{3, 1};
constexpr LogId MissionResult{3, 2};
constexpr LogId StageChapterReward{3, 3};
constexpr LogId MissionCountReset{3, 4};
constexpr LogId StageEndFlow{3, 99};
constexpr LogId MissionStartCost{3, 100};
constexpr LogId MissionFail{3, 200};
constexpr LogId EventStageReward{3, 300};

// Quests and challenges.
constexpr LogId Achievements{7, 1};
constexpr LogId ChallengeSelect{7, 2};
constexpr LogId ChallengeReward{7, 3};
constexpr LogId ChallengeBingoReward{7, 4};
constexpr LogId ChallengeImmediately{7, 5};

// Attendance.
constexpr LogId Attendance{8, 1};

// Mail.
constexpr LogId Mail{9, 1};

// Adverts.
constexpr LogId AdView{85, 1};
constexpr LogId AdListener{85, 2};
constexpr LogId AdReward{85, 3};

// Cards.
constexpr LogId CardCreate{101, 3};
constexpr LogId CardLvUp{101, 4};
constexpr LogId CardUpgrade{101, 5};
constexpr LogId CardLvUpReward{101, 6};
constexpr LogId CardExchange{101, 7};
// The single exchange describes a card passed to it, while this one takes its card lists from the
// reward.
constexpr LogId CardExchangeMulti{101, 8};

// The agency.
constexpr LogId PlanForce{102, 1};
constexpr LogId PlanPartUpgrade{102, 2};
constexpr LogId ConditionRecovery{102, 3};
constexpr LogId ScheduleCooltimeDel{102, 4};

// The phone and today's condition.
constexpr LogId MobileGameStart{103, 1};
constexpr LogId MobileGameResult{103, 2};
// This log carries the gems spent; those of the start and the result carry the reset count
// instead.
constexpr LogId MobileGameReset{103, 3};
constexpr LogId TodayConditionResult{103, 4};
constexpr LogId TodayConditionReset{103, 5};

// Friends.
constexpr LogId Friends{104, 1};
constexpr LogId FriendsSendWing{104, 2};

// The closet.
constexpr LogId Cosmetic{105, 1};
// Serves movies and goods alike; CollectionRewardType inside the log tells them apart.
constexpr LogId CosmeticCollectionReward{105, 2};
constexpr LogId CosmeticSaveCosmetic{105, 3};
// Like the log for saving, it has no keys beyond the common ones.
constexpr LogId CosmeticShareCosmetic{105, 4};

// Level-ups, which share one id.
constexpr LogId LevelUp{107, 101};
// Equal to LevelUp in both numbers, so only the keys written into the log can show which kind of
// level rose.
constexpr LogId IntimacyLevelUp{107, 101};

// Linked accounts.
constexpr LogId SocialConnect{108, 101};

// The photo album.
constexpr LogId PhotoAlbumReward{109, 1};
constexpr LogId PhotoSnapshot{109, 2};

// The video player.
constexpr LogId PlayerError{200, 10};
constexpr LogId PlayerEnd{200, 11};
constexpr LogId PlayerFlow{200, 12};

} // namespace LogIds

} // namespace game
