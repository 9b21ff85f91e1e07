/*
 * Keeps the player's daily quests in a map by table id and updates it from server answers. Both
 * the list and the claim request end in SetQuestData, the one place where entries are added. The
 * screen reads sorted snapshots and the count of claimable rewards from the same map.
 */
#include "game/quests/quest_manager.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/quests/packets.h"
#include "game/quests/screens/popup_daily_quest.h"
#include "game/ui/popup/shown_popup.h"
#include <algorithm>

namespace game {

void QuestInfo::SetQuestStatus(const ACHIEVEDB& record) {
    UniqueID = record.idx;
    IsAchieve = record.IsCompleted();
    IsReceive = record.IsRewarded();
    CurrentValue = record.cur;
    TargetValue = record.tar;
    // This is null for an unknown gdid. SetQuestData rules that out before it calls here, and the
    // sorting relies on it.
    QuestAttr = CQuestDataManager::GetQuestData(record.gdid);
}

Async<bool> CQuestManager::SendPacket_GetQuestList() {
    co_await Outlive();
    CS_QUEST_LIST request;
    auto answer = co_await Send(request);
    if (!answer) co_return false;
    SetQuestDatas(answer->daily);
    co_return true;
}

Async<bool> CQuestManager::SendPacket_GetQuestReward(long idx) {
    if (!m_isRewardConnting) co_return false;
    co_await Outlive();
    // The guard is false while the claim runs and goes back to true when the scope ends, also if
    // Send throws. Without that, one failed claim would block all later ones.
    ScopedValue claiming(m_isRewardConnting, false, true);
    CS_QUEST_REWARD request{.idx = idx};
    auto answer = co_await Send(request);
    if (!answer) co_return false;

    // The entry is updated before the popup hears of the reward, so a popup that redraws its list
    // finds the quest already received.
    SetQuestData(answer->result);
    RewardData = answer.Reward;
    // The popup may have been closed while the request was under way.
    if (Ref<PopupDailyQuest> popup = GetPopupDailyQuest()) popup->RewardEffect(answer.Reward);
    CorvaneLog::SendCorvaneLog_Achievements(LogQuestKind::DailyQuest, answer->result.gdid, &answer.Reward);
    co_return true;
}

// Quests that the records don't mention stay in the list unchanged.
void CQuestManager::SetQuestDatas(const std::vector<ACHIEVEDB>& records) {
    for (const ACHIEVEDB& record : records) SetQuestData(record);
}

void CQuestManager::SetQuestData(const ACHIEVEDB& record) {
    // Must come before the lookup below, since operator[] would leave a null entry for an unknown
    // quest.
    if (!CQuestDataManager::GetQuestData(record.gdid)) return;
    std::shared_ptr<QuestInfo>& quest = QuestList[record.gdid];
    // Updating in place means that snapshots handed out earlier show the new state too.
    if (quest) quest->SetQuestStatus(record);
    else quest = std::make_shared<QuestInfo>(record);
}

std::vector<CQuestManager::Quest> CQuestManager::GetQuestInfoList() const {
    std::vector<Quest> quests;
    for (const auto& [id, quest] : QuestList) quests.push_back(quest);
    std::ranges::sort(quests, {}, [](const Quest& quest) {
        float progress = DivideOrZero(float(quest->CurrentValue), float(quest->TargetValue));
        // False sorts before true, so unreceived and achieved quests lead. Progress is negated to
        // put the highest first: 8 of 10 gives -0.8 and precedes 3 of 10 with -0.3. The table
        // index settles ties.
        return std::tuple(quest->IsReceive, !quest->IsAchieve, -progress, quest->QuestAttr->Index);
    });
    return quests;
}

int CQuestManager::GetAchieveCount() const {
    return int(std::ranges::count_if(QuestList, [](const auto& entry) { return entry.second->IsAchieve && !entry.second->IsReceive; }));
}

Ref<PopupDailyQuest> CQuestManager::GetPopupDailyQuest() { return ShownPopup<PopupDailyQuest>(); }

// The claim guard is left alone, because a running claim restores it itself.
void CQuestManager::OnRestart() {
    QuestList.clear();
    RewardData.reset();
}

} // namespace game
