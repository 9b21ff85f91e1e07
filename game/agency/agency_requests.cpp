// The agency's requests, and what their answers change.
#include "game/agency/agency_manager.h"
#include "game/agency/countdowns.h"
#include "game/agency/packets.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_attr.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/native_manager.h"

namespace game {

// The result is empty if the answer lacks this part, so callers test it or pass it on to DataAt.
static Json AgentOf(const Json& data) { return DataAt(data, AnswerKeys::STR_RESP_AGENCY_TOP); }

// The members come first, since a schedule's slot marks those who work on it.
void CAgencyManager::SetLists(const AgencyTopData& top) {
    // A list that the answer lacks leaves the stored one as it was.
    if (top.member) SetMyMemberConditionData(*top.member);
    if (top.info) SetMyScheduleData(*top.info);
}

Async<> CAgencyManager::LoadAgencyTop() {
    // Lets the request run to its end even if the caller stops waiting, so that the answer still
    // reaches the lists. It comes before Send, where the wait begins.
    co_await Outlive();
    CS_AGENCY_TOP request;
    auto answer = co_await Send(request);
    Json agent = AgentOf(answer.Data);
    if (!agent) co_return;
    auto top = agent.As<AgencyTopData>();
    SetScheduleRefreshCooltime(top.refresh_delay);
    SetLists(top);
}

Async<> CAgencyManager::LoadScheduleRefresh(bool for_free) {
    co_await Outlive();
    CS_AGENCY_SCHEDULE_REFRESH request;
    request.for_free = for_free;
    auto answer = co_await Send(request);
    // A refused refresh throws in Send, so the reminders of the old schedules' time limits are
    // removed only after the server has agreed.
    for (eNotiType type : {eNotiType::EMERGENCY_1, eNotiType::EMERGENCY_2, eNotiType::EMERGENCY_3, eNotiType::EMERGENCY_4})
        CNativeManager::RemoveNativeNoti(type);
    Json agent = AgentOf(answer.Data);
    if (!agent) co_return;
    auto top = agent.As<AgencyTopData>();
    // The log wants the time that was left on the old countdown, so it comes before the new cool
    // time is announced to listeners, who may restart it.
    CorvaneLog::SendCorvaneLog_ScheduleCooltimeDel(SecondsLeftOn(RefreshTimer));
    SetScheduleRefreshCooltime(top.refresh_delay);
    SetLists(top);
}

// This request changes no stored data. Its answer matters only to the caller, so it does without
// Outlive.
Async<std::shared_ptr<const AgencyForceCheckData>> CAgencyManager::LoadAgencyScheduleForceCheck(AgencyScheduleType kind) {
    CS_AGENCY_FORCE_CHECK request;
    request.kind = int(kind);
    auto answer = co_await Send(request);
    Json record = DataAt(AgentOf(answer.Data), AnswerKeys::STR_RESP_AGENCY_FORCE_CHECK);
    if (!record) co_return nullptr;
    auto check = std::make_shared<AgencyForceCheckData>(record.As<AgencyForceCheckData>());
    // The state has to be set here, because the caller gets the record as const.
    check->SetState();
    co_return check;
}

Async<> CAgencyManager::LoadAgencyScheduleForce(const AgencyForceCheckData& check, std::string members) {
    // The kind and the id are copied into StartSchedule's parameters before anything waits, so
    // `check` may be gone by the time the answer arrives.
    return StartSchedule(check.kind, check.gdid, std::move(members));
}

Async<> CAgencyManager::StartSchedule(AgencyScheduleType kind, long gdid, std::string members) {
    co_await Outlive();
    CS_AGENCY_FORCE request;
    request.kind = int(kind);
    request.gdid = gdid;
    request.members = members;
    auto answer = co_await Send(request);
    // The log does not depend on the agency's part of the answer, and is written even if that is
    // missing.
    CorvaneLog::SendCorvaneLog_Plan_force(&answer.Reward);
    if (Json agent = AgentOf(answer.Data)) SetLists(agent.As<AgencyTopData>());
}

Async<> CAgencyManager::LoadAgencyScheduleFinish(AgencyScheduleType kind, bool cash_flag) {
    co_await Outlive();
    CS_AGENCY_FINISH request;
    request.kind = int(kind);
    request.cash_flag = cash_flag;
    auto answer = co_await Send(request);
    CorvaneLog::SendCorvaneLog_Plan_PartUpgrade(&answer.Reward);
    if (Json agent = AgentOf(answer.Data)) SetLists(agent.As<AgencyTopData>());
}

// Each grade is sent as the id of its first unit and the number of its units.
static void AddUnit(CS_AGENCY_MEMBER_CONDITION_UP& request, const CNormalItemAttr& item) {
    // Two normal units with the indexes 7 and 8 are sent as id 7 and count 2. The count must be
    // tested before it is raised, or the id would never be set.
    auto add = [&item](long& id, int& count) {
        if (count == 0) id = item.Index;
        ++count;
    };
    if (item.Rare == ITEM_RARE_LIMIT::ITEM_RARE_NORMAL) add(request.item1_gdid, request.item1_cnt);
    else if (item.Rare == ITEM_RARE_LIMIT::ITEM_RARE_RARE) add(request.item2_gdid, request.item2_cnt);
    else if (item.Rare == ITEM_RARE_LIMIT::ITEM_RARE_UNIQUE) add(request.item3_gdid, request.item3_cnt);
}

// The items are taken by value, so that the coroutine owns them while it waits. None of the
// pointers may be null, since each is dereferenced.
Async<RewardDB> CAgencyManager::LoadAgencyMemberConditionUp(std::vector<std::shared_ptr<CNormalItemAttr>> items, MEMBER_TYPE member) {
    co_await Outlive();
    CS_AGENCY_MEMBER_CONDITION_UP request;
    request.member = int(member);
    for (const auto& item : items) AddUnit(request, *item);
    auto answer = co_await Send(request);
    Json agent = AgentOf(answer.Data);
    if (!agent) co_return answer.Reward;
    if (Json record = DataAt(agent, AnswerKeys::STR_RESP_AGENCY_MEMBER)) {
        auto condition = record.As<AgencyMemberConditionData>();
        // The setter works on a copy, so `condition` stays as the server sent it, and the log
        // reports that.
        SetMyMemberConditionData(member, condition);
        CorvaneLog::SendCorvaneLog_ConditionRecovery(member, condition.condition, &answer.Reward);
    }
    // The inventory takes over the records in the answer; the units in `items` are not subtracted
    // here. This happens even if the answer has no record for the member.
    for (const RewardDB::itemReward& item : answer.Reward.items) CInventoryManager::SetNormalInvenItem(item.inven);
    co_return answer.Reward;
}

} // namespace game
