/*
 * Shows the stars won against the total and lights a badge while an unclaimed reward is within
 * reach, judging by freshly read StarRewards and not by the numbers given to SetScore.
 */
#include "game/story/map/chapters/map_total_score_control.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/story/map/chapters/star_rewards.h"
#include <algorithm>

namespace game {

DESCRIBE(MapTotalScoreControl, Component, FIELD(ScoreText), FIELD(TotalScoreText));

void MapTotalScoreControl::SetScore(int total, int score) {
    TotalScoreText->SetText("/" + std::to_string(total));
    ScoreText->SetText(std::to_string(score));
    UpdateBadge();
}

StarRewards MapTotalScoreControl::Rewards() const { return StarRewards::OfCurrentChapter(); }

void MapTotalScoreControl::UpdateBadge() {
    StarRewards rewards = Rewards();
    // With 12 stars, an unclaimed tier at 10 lights the badge and one at 15 does not; exactly 10
    // stars are enough for the first.
    auto canBeClaimed = [&](const StarRewards::Tier& tier) { return !tier.isTaken && rewards.stars >= tier.stars; };
    GameObjectHelperUtils::SetBadge(ObjectRef(), std::ranges::any_of(rewards.tiers, canBeClaimed));
}

} // namespace game
