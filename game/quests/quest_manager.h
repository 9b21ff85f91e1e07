// The player's daily quests. The server counts them; the client lists them and claims their rewards.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/common/singleton.h"
#include "game/quests/achieve_db.h"
#include "game/quests/quest_data_manager.h"

namespace game {

class PopupDailyQuest;

// The player's state of one daily quest.
struct QuestInfo {
    explicit QuestInfo(const ACHIEVEDB& record) { SetQuestStatus(record); }

    // Recomputes every member from a progress record.
    void SetQuestStatus(const ACHIEVEDB& record);

    long UniqueID = 0;
    bool IsAchieve = false, IsReceive = false;
    int CurrentValue = 0, TargetValue = 0;
    std::shared_ptr<const QuestData> QuestAttr;
};

class CQuestManager : public Singleton<CQuestManager, Forgets::AtRestart> {
  public:
    using Quest = std::shared_ptr<const QuestInfo>;

    // Both return whether the answer carried quests, and throw PacketException. A claim during another one sends nothing.
    Async<bool> SendPacket_GetQuestList();
    Async<bool> SendPacket_GetQuestReward(long idx);

    // Merges progress records into the list. A record without a table row is skipped.
    void SetQuestDatas(const std::vector<ACHIEVEDB>& records);
    void SetQuestData(const ACHIEVEDB& record);
    // Returns the claimable quests, then the others by their progress, then the received ones.
    std::vector<Quest> GetQuestInfoList() const;
    // Returns how many rewards wait to be claimed.
    int GetAchieveCount() const;
    // Returns the popup if it is open, or null.
    static Ref<PopupDailyQuest> GetPopupDailyQuest();
    // Forgets what belongs to the signed-in account.
    void OnRestart();

    std::optional<RewardDB> RewardData;

  private:
    std::map<int, std::shared_ptr<QuestInfo>> QuestList;
    // This guard is true while no claim is in flight.
    bool m_isRewardConnting = true;
};

} // namespace game
