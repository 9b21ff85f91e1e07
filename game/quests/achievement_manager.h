// The player's achievements by category, and their copies on the platform's game centre.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/common/singleton.h"
#include "game/quests/achieve_data_manager.h"
#include "game/quests/achieve_db.h"
#include <map>

namespace game {

// The player's state of one achievement.
struct AchieveMissionInfo {
    AchieveMissionInfo() = default;

    explicit AchieveMissionInfo(const ACHIEVEDB& record) { SetAchieveStatus(record); }

    // Recomputes every member from a progress record, whose achievement must have a table row.
    void SetAchieveStatus(const ACHIEVEDB& record);

    long UniqueID = 0;
    bool IsAchieve = false, IsRecieve = false;
    int AccrueValue = 0, TargetValue = 0;
    // Counts how many whole times the row's goal has been reached.
    int AchievePercent = 0;
    AchieveMissionData MissionAttr;
};

class CAchievementManager : public Singleton<CAchievementManager, Forgets::AtRestart> {
  public:
    using Achievement = std::shared_ptr<AchieveMissionInfo>;
    // Maps a category and a row index to the achievement.
    using ByCategory = OrderedMap<int, OrderedMap<int, Achievement>>;

    struct Counts {
        int achieveCount = 0, totalCount = 0;
    };

    // One request runs at a time. Each returns whether its answer was applied, and throws PacketException.
    // The summary waits for its turn; the other two send nothing while a request is in flight.
    Async<bool> SendPacket_GetAchieveTop();
    Async<bool> SendPacket_GetAchieveList(int cate);
    Async<bool> SendPacket_GetAchieveReward(long idx);
    // Waits until none of these requests is in flight.
    Async<> AwaitTurn();
    // Waits for the request in flight, forgets the categories and their lists, and requests the summary.
    Async<bool> ReloadAchieveTop();

    // Returns the achievements that can be claimed, and then those in progress, the furthest first.
    std::vector<Achievement> GetOnGoingList(int cate);
    // Returns the achievements whose reward has been received.
    std::vector<Achievement> GetAchievementList(int cate);

    // Returns the counts as they were when the category arrived.
    Counts GetCount(int cate) { return {_currentMissionCount[cate], _totalMissionCount[cate]}; }

    // Returns null for an unknown category.
    const ACHIEVETOP* GetCategoryInfo(int cate) const { return achieveCategoryList.Find(cate); }

    // Forgets the categories and their lists. The counts and new marks stay.
    void Initialize();
    // Runs Initialize, the first time only.
    void SetAchieveDefaultDatas();
    // Forgets everything that belongs to the signed-in account.
    void OnRestart();
    // Stores the category's records in DeactiveAchieveList, from where SetAchieveList sorts them into the other two.
    void SetAchieveDatas(const std::vector<ACHIEVEDB>& records, int cate);
    void SetAchieveDataDB(const ACHIEVEDB& record);
    void SetAchieveList();
    void SetAchieveData(Achievement info);
    static void SetAcquireAchieve(AchieveMissionInfo& info);

    // Unlocks the completed ones on the platform, if its channel is linked. This and the next return at once.
    static void UnlockAchievement(std::vector<ACHIEVEDB> records);
    // Uploads all completed achievements after this channel has been linked.
    static void SetAchieveDataToLeaderBoard(int channelCode);
    // Uploads all completed achievements, unless that has succeeded before.
    static Async<> UploadAchievementsForConnnectChannel();
    // Hands the completed records that have a platform key to this channel, after a short delay.
    Async<> UnlockAchievementAsObservable(std::vector<ACHIEVEDB> records, int channelCode);
    // Requests a category's records beside any other request, and stores nothing. It throws PacketException.
    Async<std::vector<ACHIEVEDB>> GetAchieveListByCategoryAsObservable(int cate);
    // Requests all categories together and unlocks what is complete. Returns whether every request was answered.
    Async<bool> UploadAllCompletedAchievements(int channelCode);

    OrderedMap<int, ACHIEVETOP> achieveCategoryList;
    std::vector<int> achieveCategoryIDList;
    // These hold the achievements in progress, the unsorted or hidden ones, and the completed ones.
    ByCategory ActiveAchieveList, DeactiveAchieveList, AchieveList;
    // Says for each category whether a reward waits.
    std::map<int, bool> NewMarkDic;
    std::optional<RewardDB> RewardData;

  private:
    void SetCategory(const ACHIEVETOP& summary);

    // Returns whether the category's request was answered.
    Async<bool> UploadCategory(int cate, int channelCode);
    Async<> Upload(int channelCode, bool remembersSuccess);

    std::map<int, int> _currentMissionCount, _totalMissionCount;
    // This guard is true while no request is in flight.
    bool m_isSendPacket = true;
    bool _isInit = false;
};

} // namespace game
