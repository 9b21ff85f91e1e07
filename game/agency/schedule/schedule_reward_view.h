// What a schedule gives with the chosen members: stat experience, its condition bonus, and intimacy.
#pragma once
#include "engine/core/component.h"
#include "engine/tween/tween.h"
#include "game/agency/records.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

// One row of the rewards. Its icons stand for the four stats, and then for intimacy.
class ScheduleRewardRow : public Component {
    COMPONENT(ScheduleRewardRow)
  public:
    // Shows the row with this icon and name, and without emoticons.
    void Show(int icon, const std::string& nameKey);

    Ref<Text> StatName, StatValue, Bonus;
    std::vector<Ref<Object>> Icons, Emoticons; // the latter by condition step

  private:
    void OnWake() override;
};

class ScheduleRewardView : public Component {
    COMPONENT(ScheduleRewardView)
  public:
    using Members = std::vector<AgencyMemberConditionData>;

    // Hides both rows until the first update.
    void SetSchedule(const AgencyForceCheckData& check);
    // Previews a choice with counting numbers. `isSelectMemberAdd` celebrates its last member.
    void UpDateReward(const Members& chosen, bool isSelectMemberAdd);
    // Shows the reward of a running schedule at once.
    void UpdateRewardOngoing(const Members& working);

    // Returns whether the line's stat has reached its last level.
    static bool IsStatComplete(AgencyScheduleType line);
    // Returns whether the stat cannot grow: it is complete, or has reached the player's level.
    static bool IsStatCapped(AgencyScheduleType line);

  private:
    void ShowBaseReward();
    void ShowIntimacyRow();
    void MarkIntimacyOf(const Members& members);
    long BonusOf(const Members& members) const;
    void ShowBonus(double bonus);
    void ShowIntimacy(double intimacy);
    void CountIntimacy();
    void Celebrate(const AgencyMemberConditionData& member);
    void CheckStatLevelAccountLevel();

    AgencyForceCheckData check;
    Ref<ScheduleRewardRow> Reward01, Reward02;
    Ref<Object> intimacyMembers;
    long shownBonus = 0;
    int PrevIntimacyBonus = 0; // the intimacy that was last counted up
    Tween bonusCount, intimacyCount, emoticonFade, emoticonPunch, memberPunch;
};

} // namespace game
