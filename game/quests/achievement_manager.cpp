/*
 * Requests the player's achievements from the server and sorts them for display. The summary
 * supplies the categories; a category's records then enter DeactiveAchieveList, from where they
 * move to the active or completed list, while hidden unfinished ones stay behind. The lists share
 * their entries by pointer, so a claim that updates an entry shows wherever it is held.
 * m_isSendPacket serves the three requests as a common lock, and it is true when a request may
 * start.
 */
#include "game/quests/achievement_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/quests/packets.h"
#include "game/quests/quest_manager.h"
#include "game/quests/screens/popup_daily_quest.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/canvas/network_loading.h"
#include <algorithm>
#include <utility>

namespace game {

using Achievement = CAchievementManager::Achievement;

// Copies the table row into the entry without a null check, which is why SetAchieveDataDB looks
// the row up before it builds or updates an entry.
void AchieveMissionInfo::SetAchieveStatus(const ACHIEVEDB& record) {
    MissionAttr = *CAchieveDataManager::GetMissionData(record.gdid);
    UniqueID = record.idx;
    IsAchieve = record.IsCompleted();
    IsRecieve = record.IsRewarded();
    AccrueValue = record.cur;
    TargetValue = record.tar;
    // The integer division drops the remainder: 25 towards a goal of 10 gives 2. A goal of 0 gives
    // 0 instead of dividing by zero.
    AchievePercent = MissionAttr.AchieveMissionValue > 0 ? AccrueValue / MissionAttr.AchieveMissionValue : 0;
}

void CAchievementManager::Initialize() {
    achieveCategoryList.Clear();
    achieveCategoryIDList.clear();
    for (ByCategory* list : {&ActiveAchieveList, &DeactiveAchieveList, &AchieveList}) list->Clear();
}

// The exchange sets the flag and returns its old value, so later calls leave loaded lists alone.
// OnRestart calls Initialize directly because the flag is already set by then.
void CAchievementManager::SetAchieveDefaultDatas() {
    if (!std::exchange(_isInit, true)) Initialize();
}

// The lock is left alone here, since the request that holds it releases it when its scope ends.
void CAchievementManager::OnRestart() {
    Initialize();
    _currentMissionCount.clear();
    _totalMissionCount.clear();
    NewMarkDic.clear();
    RewardData.reset();
}

// Requests.

Async<> CAchievementManager::AwaitTurn() {
    NetworkLoading indicator;
    while (!m_isSendPacket) co_await NextFrame();
}

// The wait comes before Initialize so that the answer of a running request cannot refill the lists
// after they were cleared.
Async<bool> CAchievementManager::ReloadAchieveTop() {
    co_await AwaitTurn();
    Initialize();
    co_return co_await SendPacket_GetAchieveTop();
}

Async<bool> CAchievementManager::SendPacket_GetAchieveTop() {
    co_await AwaitTurn();
    co_await Outlive();
    // The lock is taken for this scope and released on every way out, including a PacketException.
    ScopedValue requesting(m_isSendPacket, false, true);
    auto answer = co_await Send<SC_ACHIEVE_TOP>(PACKET_ID::ACHIEVE_TOP);
    if (!answer) co_return false;
    // Category 0 is not stored as a category.
    for (const ACHIEVETOP& summary : answer->top)
        if (summary.cate != 0) SetCategory(summary);
    // Gives each known category an entry in all three lists, even before its records are
    // requested. Lists that exist already keep their contents.
    for (int cate : achieveCategoryIDList)
        for (ByCategory* list : {&ActiveAchieveList, &DeactiveAchieveList, &AchieveList})
            if (!list->Has(cate)) (*list)[cate] = {};
    co_return true;
}

// The counts are taken only when the category is new, so a repeated summary leaves them unchanged
// until Initialize has forgotten the categories. The summary itself and the new mark are refreshed
// each time: 5 completed and 3 rewarded sets the mark, 5 and 5 clears it.
void CAchievementManager::SetCategory(const ACHIEVETOP& summary) {
    if (!achieveCategoryList.Has(summary.cate)) {
        achieveCategoryIDList.push_back(summary.cate);
        _currentMissionCount[summary.cate] = summary.completed;
        _totalMissionCount[summary.cate] = summary.total;
    }
    achieveCategoryList[summary.cate] = summary;
    NewMarkDic[summary.cate] = summary.completed != summary.rewarded;
}

Async<bool> CAchievementManager::SendPacket_GetAchieveList(int cate) {
    if (!m_isSendPacket) co_return false;
    co_await Outlive();
    ScopedValue requesting(m_isSendPacket, false, true);
    CS_ACHIEVE_LIST request{.cate = cate};
    auto answer = co_await Send(request);
    if (!answer) co_return false;
    // The records must be stored before SetAchieveList runs, because it sorts only what
    // DeactiveAchieveList holds.
    SetAchieveDatas(answer->list, cate);
    SetAchieveList();
    UnlockAchievement(answer->list);
    co_return true;
}

Async<bool> CAchievementManager::SendPacket_GetAchieveReward(long idx) {
    if (!m_isSendPacket) co_return false;
    co_await Outlive();
    ScopedValue requesting(m_isSendPacket, false, true);
    CS_ACHIEVE_REWARD request{.idx = idx};
    auto answer = co_await Send(request);
    if (!answer) co_return false;

    const ACHIEVEDB& result = answer->result;
    // A claim is applied only to an entry already in the completed list. Otherwise neither
    // RewardData nor the display changes, but the claim is still logged and reported as answered.
    if (Achievement* claimed = AchieveList[result.cate].Find(result.gdid)) {
        (*claimed)->SetAchieveStatus(result);
        RewardData = answer.Reward;
        if (Ref<PopupDailyQuest> popup = CQuestManager::GetPopupDailyQuest()) popup->RewardEffect(answer.Reward);
        else RefreshHudCurrencies(); // No icon flies to the header.
    }
    CorvaneLog::SendCorvaneLog_Achievements(LogQuestKind::Achievement, result.gdid, &answer.Reward);
    co_return true;
}

// Merging.

void CAchievementManager::SetAchieveDatas(const std::vector<ACHIEVEDB>& records, int cate) {
    for (const ACHIEVEDB& record : records)
        if (record.cate == cate) SetAchieveDataDB(record);
}

// Skips a completed record without an id, and a record whose table row is absent. An existing
// entry is updated in place, so other holders of the pointer see the new state.
void CAchievementManager::SetAchieveDataDB(const ACHIEVEDB& record) {
    constexpr long NoRecordId = -1;
    if (record.IsCompleted() && record.idx == NoRecordId) return;
    if (!CAchieveDataManager::GetMissionData(record.gdid)) return;
    Achievement& info = DeactiveAchieveList[record.cate][record.gdid];
    if (info) info->SetAchieveStatus(record);
    else info = std::make_shared<AchieveMissionInfo>(record);
}

void CAchievementManager::SetAchieveList() {
    for (int cate : achieveCategoryIDList) {
        // A category with sorted entries is not sorted again until its lists are cleared.
        if (ActiveAchieveList[cate].Size() > 0 || AchieveList[cate].Size() > 0) continue;
        OrderedMap<int, Achievement> unsorted = DeactiveAchieveList[cate]; // Sorting removes from the original.
        for (const auto& [index, info] : unsorted) SetAchieveData(info);
    }
}

// The pointer is taken by value, which keeps the entry and the row reference into it alive while
// it is removed from DeactiveAchieveList. An entry already at the target place is kept.
void CAchievementManager::SetAchieveData(Achievement info) {
    const AchieveMissionData& row = info->MissionAttr;
    if (!info->IsAchieve && row.AchieveMissionHide != 0) return;
    ByCategory& list = info->IsAchieve ? AchieveList : ActiveAchieveList;
    Achievement& place = list[row.AchieveMissionCategory][row.Index];
    if (!place) place = info;
    DeactiveAchieveList[row.AchieveMissionCategory].Remove(row.Index);
}

void CAchievementManager::SetAcquireAchieve(AchieveMissionInfo& info) {
    info.IsAchieve = true;
    info.IsRecieve = true;
}

// Display orders.

static std::vector<Achievement> ValuesOf(const OrderedMap<int, Achievement>& achievements) {
    std::vector<Achievement> values;
    for (const auto& [index, info] : achievements) values.push_back(info);
    return values;
}

// Measures against the target in the server's record, whereas AchievePercent uses the goal in the
// table row.
static float ProgressOf(const Achievement& info) { return DivideOrZero(float(info->AccrueValue), float(info->TargetValue)); }

std::vector<Achievement> CAchievementManager::GetOnGoingList(int cate) {
    std::vector<Achievement> list = ValuesOf(AchieveList[cate]);
    std::erase_if(list, [](const Achievement& info) { return info->IsRecieve; });

    std::vector<Achievement> inProgress = ValuesOf(ActiveAchieveList[cate]);
    // The progress is negated so that an ascending sort puts the furthest first: 8 of 10 gives
    // -0.8 and precedes 3 of 10 with -0.3. Equal progress falls back to the lower row index.
    std::ranges::sort(inProgress, {},
                      [](const Achievement& info) { return std::tuple(info->IsRecieve, -ProgressOf(info), info->MissionAttr.Index); });
    list.insert(list.end(), inProgress.begin(), inProgress.end());
    return list;
}

std::vector<Achievement> CAchievementManager::GetAchievementList(int cate) {
    std::vector<Achievement> list = ValuesOf(AchieveList[cate]);
    std::erase_if(list, [](const Achievement& info) { return !info->IsRecieve; });
    // Sorts by whole times the goal was reached, highest first; the stable sort keeps the map's
    // order among equals.
    std::ranges::stable_sort(list, std::greater(), &AchieveMissionInfo::AchievePercent);
    return list;
}

} // namespace game
