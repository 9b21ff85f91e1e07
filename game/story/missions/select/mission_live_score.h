// The part values of a card selection, which move to their new sums after every change of the team.
#pragma once
#include "game/app/core/callback.h"
#include "game/story/missions/widgets/mission_parameter_weighted.h"
#include "game/story/missions/widgets/mission_ui.h"

namespace game {

class CMemberCardItem;

class MissionLiveScore : public Host {
  public:
    using Flags = MissionParameter_Weighted::Flags;

    // Starts from zeros. The callback runs when the values have come to rest after an update.
    void Reset(Ref<MissionParameter_Weighted> panel, Callback onSettled);
    void UpdateNumber(const std::vector<Ref<CMemberCardItem>>& team, const PartWeights& weights);
    // Returns the emphasised parts that are among the two highest sums.
    Flags MatchingParts() const;
    bool DoAllPartsMatch() const;

  private:
    struct Part {
        double shown = 0;
        long target = 0;
        long lastCardWeighted = 0, lastCardPlain = 0;
        bool isLastCardStrong = false;
        Tween score, bonus;
    };

    void PlayTweenPartValue(int part, bool hasSound);
    void OnScoreEnd(int part);
    void OnBonusEnd(int part);

    Ref<MissionParameter_Weighted> panel;
    Callback onSettled;
    PartWeights weights{};
    std::array<Part, PartCount> parts;
    ScoreTicker ticker;
    int bonus_cnt = 0, complete_cnt = 0;
};

} // namespace game
