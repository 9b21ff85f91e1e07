// The star rewards of the chapter in play, in one form for both seasons.
#pragma once
#include "game/story/missions/chapter_data.h"
#include <vector>

namespace game {

struct StarRewards {
    struct Tier {
        int stars = 0;
        bool isTaken = false;
        std::array<MissionRewardItem, 3> products;
    };

    // The group's and the members' chapters have three tiers.
    static StarRewards OfCurrentChapter();
    // The second season's have a fourth, whose reward is a film and has no products.
    static StarRewards OfSecondSeason();

    // Notes in the chapter's play data that a tier has been claimed.
    void MarkTaken(int tier);

    long chapter = 0;
    // The story, as the request for a reward numbers it.
    int mode = 0;
    int stars = 0, totalStars = 0;
    std::vector<Tier> tiers;
};

} // namespace game
