/*
 * Shows what a schedule pays in two rows: stat experience with its condition bonus, and intimacy
 * with the members who gain it. SetSchedule comes first, since both update paths read the record
 * it stores. UpDateReward counts towards the numbers of the new choice and remembers what it has
 * shown between calls, while UpdateRewardOngoing writes the final numbers at once. With at least
 * one member, both end by zeroing the experience if the stat is capped.
 */
#include "game/agency/schedule/schedule_reward_view.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/resources/strings.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(ScheduleRewardRow, Component, FIELD(StatName, "StatName"), FIELD(StatValue, "StatValue"), FIELD(Bonus, "Bonus"),
         FIELD(Icons, "Icon"), FIELD(Emoticons, "emotion"));
DESCRIBE(ScheduleRewardView, Component, FIELD(Reward01, "Reward01"), FIELD(Reward02, "Reward02"), FIELD(intimacyMembers, "RewardIntimacy"));

constexpr float CountSeconds = 1;

static Tween Punch(Object& object, float strength) {
    constexpr float Seconds = 0.3f, Elasticity = 0.02f;
    constexpr int Vibrations = 2;
    // A punch stopped halfway may leave the object scaled, and the next one would then swing
    // around the wrong size.
    object.SetScale({1, 1, 1});
    return PunchScale(object, {strength, strength, strength}, Seconds, Vibrations, Elasticity);
}

// Once reversed, the list can be indexed by a member's State.
void ScheduleRewardRow::OnWake() { std::ranges::reverse(Emoticons); }

void ScheduleRewardRow::Show(int icon, const std::string& nameKey) {
    SetActive(true);
    ShowOnly(Icons, icon);
    ShowOnly(Emoticons, -1);
    StatName->SetText(GetString(nameKey));
}

static AgencyStatData StatOf(AgencyScheduleType line) { return CAgencyManager::GetStat(CAgencyManager::GetStatEntryNumber(line)); }

// Only the last level's gauge is ever full.
bool ScheduleRewardView::IsStatComplete(AgencyScheduleType line) {
    AgencyStatData stat = StatOf(line);
    // Without the first test, an empty record would count as complete, as 0 >= 0.
    return stat.exp_max > 0 && stat.exp >= stat.exp_max;
}

bool ScheduleRewardView::IsStatCapped(AgencyScheduleType line) {
    return IsStatComplete(line) || StatOf(line).lv >= CPlayer::GetStatusValue(PLAYER_STATUS::LV);
}

void ScheduleRewardView::SetSchedule(const AgencyForceCheckData& schedule) {
    check = schedule;
    Reward01->SetActive(false);
    Reward02->SetActive(false);
    intimacyMembers->SetActive(false);
}

void ScheduleRewardView::UpDateReward(const Members& chosen, bool isSelectMemberAdd) {
    // intimacyCount is left running on purpose. CountIntimacy does not restart it for an unchanged
    // amount, so stopping it here would freeze the number halfway.
    for (const Tween& tween : {bonusCount, emoticonFade, emoticonPunch, memberPunch}) tween.Stop();
    ShowBaseReward();
    if (check.HasTimeLimit() && check.checkData.RewardIntimacy) ShowIntimacyRow();
    if (chosen.empty()) {
        intimacyCount.Stop();
        Reward02->StatValue->SetText("");
        Reward01->Bonus->SetText("");
        // With both values back at 0, the next first member makes the bonus and the intimacy count
        // up from the start again.
        shownBonus = 0;
        PrevIntimacyBonus = 0;
        return;
    }
    MarkIntimacyOf(chosen);
    CountIntimacy();
    // ShowBonus updates shownBonus during the count, so a choice made halfway goes on from the
    // visible number instead of jumping.
    bonusCount = Tween::Of(this, shownBonus, BonusOf(chosen), CountSeconds, &Self::ShowBonus);
    // This relies on the caller appending the new member at the end of the list.
    if (isSelectMemberAdd) Celebrate(chosen.back());
    // This must follow the start of bonusCount, which would otherwise overwrite the zero of a
    // capped stat.
    CheckStatLevelAccountLevel();
}

void ScheduleRewardView::UpdateRewardOngoing(const Members& working) {
    ShowBaseReward();
    Reward01->Bonus->SetText("");
    if (working.empty()) return;
    MarkIntimacyOf(working);
    if (check.checkData.RewardIntimacy) ShowIntimacy(check.checkData.RewardIntimacy);
    ShowBonus(BonusOf(working));
    ShowOnly(Reward01->Emoticons, int(working.back().State));
    CheckStatLevelAccountLevel();
}

void ScheduleRewardView::ShowBaseReward() {
    Reward01->Show(CAgencyManager::GetStatEntryNumber(check.kind), CAgencyManager::GetStatExpText(check.kind));
    Reward01->StatValue->SetText("+ " + CountTexts::GetThousandCommaText(check.checkData.Exp));
    ShowOnly(intimacyMembers->Children(), -1);
}

void ScheduleRewardView::ShowIntimacyRow() {
    Reward02->Show(int(Reward02->Icons.size()) - 1, "Agency_Intimacy_Exp");
    Reward02->Bonus->SetText("");
}

void ScheduleRewardView::MarkIntimacyOf(const Members& members) {
    if (!check.checkData.RewardIntimacy) return;
    ShowIntimacyRow();
    for (const AgencyMemberConditionData& member : members)
        intimacyMembers->Child(CMemberManager::GetMemberIndex(member.member))->SetActive(true);
}

// The members' rates are added up first and the result is cut to a whole number once. With Exp 150
// and rates of 500 and 1000, the bonus is 150 * 1500 / 10000 = 22. State 0 adds nothing, and a
// State beyond the five steps makes at() throw.
long ScheduleRewardView::BonusOf(const Members& members) const {
    constexpr long Scale = 10000;
    const AgencyForceCheckData::CheckData& terms = check.checkData;
    std::array bonusOfStep{0, terms.BonusExp_Step2, terms.BonusExp_Step3, terms.BonusExp_Step4, terms.BonusExp_Step5};
    long sum = 0;
    for (const AgencyMemberConditionData& member : members) sum += bonusOfStep.at(size_t(member.State));
    return terms.Exp * sum / Scale;
}

void ScheduleRewardView::ShowBonus(double bonus) {
    shownBonus = long(bonus);
    Reward01->Bonus->SetText("+ " + std::to_string(shownBonus));
}

void ScheduleRewardView::ShowIntimacy(double intimacy) {
    Reward02->StatValue->SetText(GetStringFormat("Agency_Intimacy_Member", long(intimacy)));
}

void ScheduleRewardView::CountIntimacy() {
    int intimacy = check.checkData.RewardIntimacy;
    // The amount does not depend on how many members are chosen, so a second member does not
    // replay the count.
    if (intimacy == 0 || intimacy == PrevIntimacyBonus) return;
    Reward02->StatValue->SetText("0");
    intimacyCount = Tween::Of(this, 0, intimacy, CountSeconds, &Self::ShowIntimacy);
    PrevIntimacyBonus = intimacy;
}

void ScheduleRewardView::Celebrate(const AgencyMemberConditionData& member) {
    constexpr float MemberPunch = 0.1f, EmoticonPunch = 0.5f, FadeSeconds = 1;
    if (check.checkData.RewardIntimacy)
        memberPunch = Punch(*intimacyMembers->Child(CMemberManager::GetMemberIndex(member.member)), MemberPunch);
    Ref<Graphic> emoticon = Reward01->Emoticons.at(size_t(member.State))->Get<Graphic>();
    emoticon->SetActive(true);
    emoticon->SetAlpha(1);
    // The emoticon ends hidden but opaque again, so that it is visible when it is next switched
    // on.
    emoticonFade = emoticon->FadeTo(0, FadeSeconds).AtEnd(this, [emoticon] {
        emoticon->SetAlpha(1);
        emoticon->SetActive(false);
    });
    emoticonPunch = Punch(emoticon->GetObject(), EmoticonPunch);
}

void ScheduleRewardView::CheckStatLevelAccountLevel() {
    if (!IsStatCapped(check.kind)) return;
    bonusCount.Stop();
    // This also resets shownBonus, so a later count does not start from a bonus that was never
    // granted.
    ShowBonus(0);
    Reward01->StatValue->SetText("+ 0");
}

} // namespace game
