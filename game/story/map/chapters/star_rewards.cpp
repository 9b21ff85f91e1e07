/*
 * Gathers a chapter's reward tiers, the player's stars and the claimed flags into one StarRewards,
 * whichever season the chapter is from. A tier's position in the list is also its position in
 * Chapter_Rewards of the play data, so the order in which tiers are added matters.
 */
#include "game/story/map/chapters/star_rewards.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {

static constexpr int SecondSeasonMode = 2;

// Returns a reference into the play data, so what MarkTaken writes through it is seen by the next
// StarRewards built.
static std::vector<int>& TakenFlags(int mode) {
    return mode == SecondSeasonMode ? AnotherTwoMissionManager::GetCurrentChapterPlayData().Chapter_Rewards
                                    : MissionManager::GetCurrentChapterPlayData().Chapter_Rewards;
}

static void AddTier(StarRewards& rewards, const ChapterRewardTier& tier) {
    const std::vector<int>& taken = TakenFlags(rewards.mode);
    // The size before the push is the new tier's index. With flags {1, 0} the third tier has index
    // 2, finds no flag and counts as unclaimed.
    size_t index = rewards.tiers.size();
    rewards.tiers.push_back({tier.Score, index < taken.size() && taken[index] != 0, tier.Products});
}

template <class Chapter, class Progress> static StarRewards RewardsOf(const Chapter& chapter, const Progress& progress, int mode) {
    StarRewards rewards{chapter.Index, mode, progress.CurrentStarScore, progress.TotalStarScore, {}};
    for (const ChapterRewardTier& tier : chapter.RewardTiers) AddTier(rewards, tier);
    return rewards;
}

StarRewards StarRewards::OfCurrentChapter() {
    auto chapter = MissionManager::GetCurrentChapter();
    // Without a chapter the result has no tiers, so nothing can be claimed.
    return chapter ? RewardsOf(*chapter, MissionManager::GetCurrentChapterPlayData(), chapter->SceneType()) : StarRewards();
}

StarRewards StarRewards::OfSecondSeason() {
    auto chapter = AnotherTwoMissionManager::GetCurrentChapter();
    if (!chapter) return {};
    StarRewards rewards = RewardsOf(*chapter, AnotherTwoMissionManager::GetCurrentChapterPlayData(), SecondSeasonMode);
    // Added after the regular tiers, so that its flag is the one following theirs.
    AddTier(rewards, {chapter->Chapter_GetStar_Special, {}});
    return rewards;
}

// The tier must be a valid index into tiers. Both this copy and the play data are marked.
void StarRewards::MarkTaken(int tier) {
    tiers[tier].isTaken = true;
    std::vector<int>& taken = TakenFlags(mode);
    // The play data may hold fewer flags than there are tiers; the missing ones are added as 0,
    // unclaimed.
    if (taken.size() < tiers.size()) taken.resize(tiers.size());
    taken[tier] = 1;
}

} // namespace game
