// The agency's schedules, the members' conditions and the four stats, as the server last told them.
#pragma once
#include "engine/core/value.h"
#include "game/agency/records.h"
#include "game/common/singleton.h"
#include <map>

namespace game {

class CNormalItemAttr;
enum class eNotiType;
struct RewardDB;

class CAgencyManager : public Singleton<CAgencyManager, Forgets::AtRestart> {
  public:
    // The name of the countdown to the next free refresh.
    static constexpr const char* RefreshTimer = "ScheduleRefreshTimer";
    using Schedule = std::shared_ptr<AgencyScheduleData>; // shared with its slot, whose countdowns change it

    // These two read their tables on a worker.
    static void LoadMemberConditionTableData();
    static void LoadShceduleTableData();
    // These two return null if there is no such row.
    static std::shared_ptr<const AgencyScheduleTableData> GetScheduleTableData(long id);
    static std::shared_ptr<const AgencyMemberConditionTableData> GetMemberConditionTableData(MEMBER_TYPE member);

    // A refused request throws PacketException. An answer is applied even if nobody awaits it any longer.
    static Async<> LoadAgencyTop();
    static Async<> LoadScheduleRefresh(bool for_free);
    // Returns null if the answer holds no check record.
    static Async<std::shared_ptr<const AgencyForceCheckData>> LoadAgencyScheduleForceCheck(AgencyScheduleType kind);
    // `members` lists the numbers of the members in the order of choosing, such as "5,1".
    static Async<> LoadAgencyScheduleForce(const AgencyForceCheckData& check, std::string members);
    // With `cash_flag`, a schedule that still runs is finished for gems.
    static Async<> LoadAgencyScheduleFinish(AgencyScheduleType kind, bool cash_flag);
    // `items` has one entry for each unit to use.
    static Async<RewardDB> LoadAgencyMemberConditionUp(std::vector<std::shared_ptr<CNormalItemAttr>> items, MEMBER_TYPE member);

    // Notifies the listeners even if the value is unchanged.
    static void SetScheduleRefreshCooltime(long seconds);
    static void SetMyScheduleData(const std::vector<AgencyScheduleData>& schedules);
    static void SetMyMemberConditionData(const std::vector<AgencyMemberConditionData>& conditions);
    // Replaces the record of that member, if there is one.
    static void SetMyMemberConditionData(MEMBER_TYPE member, AgencyMemberConditionData condition);
    static void SetMyStatData(const std::vector<AgencyStatData>& stats);

    // Forgets what the server has sent.
    void OnRestart();

    // These two return a record of zeros if the server has sent none.
    static AgencyStatData GetStat(int position);
    static AgencyMemberConditionData GetCondition(MEMBER_TYPE member);

    // Returns the position of a stat or a line in the lists: 0 to 3, and 0 for an unknown kind.
    static int GetStatEntryNumber(AgencyStatType kind);
    static int GetStatEntryNumber(AgencyScheduleType kind);
    // These three return string keys, which are empty for an unknown kind.
    static std::string GetStatName(const AgencyStatData& stat);
    static std::string GetStatExpText(AgencyScheduleType kind);
    static std::string GetStatNameStringkey(AgencyStatType kind);
    // Returns the notification of a line: for the end of its run, or for its time limit if `isUrgent`.
    static eNotiType GetAgencyNotiType(AgencyScheduleType kind, bool isUrgent);

    Value<long> ScheduleRefreshCoolTime;
    ValueList<Schedule> MyScheduleData;
    ValueList<AgencyMemberConditionData> MyMemberConditionData;
    ValueList<AgencyStatData> MyStatData;

  private:
    static Async<> StartSchedule(AgencyScheduleType kind, long gdid, std::string members);
    static void SetLists(const AgencyTopData& top);

    std::map<long, std::shared_ptr<const AgencyScheduleTableData>> scheduleTableData;
    std::map<MEMBER_TYPE, std::shared_ptr<const AgencyMemberConditionTableData>> MemberConditionTableData;
};

} // namespace game
