/*
 * Keeps a sum for each part of a team and moves the shown numbers to new sums with tweens. An
 * update works out the targets and what the last card brings, then starts a score tween for each
 * part, with a bonus tween beside it where that card gains from its weight and the sum does not
 * fall. The ends of the tweens share bonus_cnt and complete_cnt, which decide when the settled
 * callback runs. Reset has to come first, as the tweens write to the panel it stores.
 */
#include "game/story/missions/select/mission_live_score.h"
#include "engine/core/async.h"
#include "game/app/core/callback.h"
#include "game/player/items/member_card_item.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/widgets/mission_parameter_weighted.h"

namespace game {

void MissionLiveScore::Reset(Ref<MissionParameter_Weighted> newPanel, Callback settled) {
    panel = newPanel;
    onSettled = settled;
    for (Part& part : parts) {
        part.score.Stop();
        part.bonus.Stop();
        part = {};
    }
}

void MissionLiveScore::UpdateNumber(const std::vector<Ref<CMemberCardItem>>& team, const PartWeights& newWeights) {
    weights = newWeights;
    std::array<long, PartCount> lastCard;
    bonus_cnt = 0;
    complete_cnt = 0;
    for (int index = 0; index < PartCount; ++index) {
        Part& part = parts[index];
        part.target = 0;
        for (const Ref<CMemberCardItem>& card : team) part.target += card->GetAbilityAddValue(index, NeutralWeight);
        if (!team.empty()) {
            part.lastCardWeighted = team.back()->GetAbilityAddValue(index, weights[index]);
            part.lastCardPlain = team.back()->GetAbilityOriginalValueByPart(index);
        }
        lastCard[index] = part.lastCardPlain;
        if (part.lastCardWeighted > part.lastCardPlain && IsEmphasised(weights[index])) ++bonus_cnt;
    }
    bool hasTicker = false; // Only the first part that moves is heard.
    for (int index = 0; index < PartCount; ++index) {
        Part& part = parts[index];
        // The last card is strong in its own best parts, and only where the sum does not drop
        // below the number now shown.
        part.isLastCardStrong = part.lastCardPlain >= SecondHighest(lastCard) && part.target >= long(part.shown);
        bool ticks = !hasTicker && double(part.target) != part.shown;
        hasTicker |= ticks;
        PlayTweenPartValue(index, ticks);
    }
}

void MissionLiveScore::PlayTweenPartValue(int index, bool hasSound) {
    constexpr double MoveSeconds = 0.8;
    Part& part = parts[index];
    // An update during a running tween carries on from the number reached so far instead of
    // jumping.
    long from = long(part.shown);
    long bonus = part.lastCardWeighted - part.lastCardPlain;
    part.score.Stop();
    part.bonus.Stop();
    part.score = Tween::Of(this, double(from), double(part.target), MoveSeconds, [this, index, hasSound](double value) {
        parts[index].shown = value;
        panel->SetScore_part(index, long(value), parts[index].isLastCardStrong);
        if (hasSound) ticker.Step();
    });
    part.score.AtEnd(this, [this, index] { OnScoreEnd(index); });
    panel->ShowGreat_ByCard(index, part.isLastCardStrong, false);
    if (bonus < 1 || part.target < from) return;
    part.bonus =
        Tween::Of(this, 0, double(bonus), MoveSeconds, [this, index](double value) { panel->ShowPartBonusScore(index, int(value)); });
    part.bonus.AtEnd(this, [this, index] { OnBonusEnd(index); });
}

void MissionLiveScore::OnScoreEnd(int index) {
    panel->SetScore_part(index, parts[index].target, parts[index].target > 0 && MatchingParts()[index]);
    // The short circuit leaves complete_cnt alone while bonuses are due, so that OnBonusEnd does
    // the counting. With bonus_cnt at 0 the last of PartCount score tweens runs the callback; with
    // 2, the second bonus to end does.
    if (bonus_cnt == 0 && ++complete_cnt >= PartCount) onSettled();
}

void MissionLiveScore::OnBonusEnd(int index) {
    panel->HidePartBonusScore(index);
    if (++complete_cnt >= bonus_cnt) onSettled();
}

MissionLiveScore::Flags MissionLiveScore::MatchingParts() const {
    // Ties can let more than two parts through: sums of 50, 40, 40 and 30 set the bar at 40, which
    // three parts reach.
    long second = SecondHighest<long>({parts[0].target, parts[1].target, parts[2].target, parts[3].target});
    Flags matches;
    for (int index = 0; index < PartCount; ++index) matches[index] = IsEmphasised(weights[index]) && parts[index].target >= second;
    return matches;
}

bool MissionLiveScore::DoAllPartsMatch() const {
    // Matches are always a subset of the emphasised parts, so equal counts mean equal sets. With
    // no emphasised part the result is true.
    return std::ranges::count(MatchingParts(), true) == std::ranges::count_if(weights, IsEmphasised);
}

} // namespace game
