// The requests for the agency's schedules and its members' condition, and the records of its departments' studies.
#pragma once
#include "game/agency/plan/plan_records.h"
#include "game/net/packet/request.h"

namespace game {

// In the requests for one schedule, "kind" is the number of its line, from 1.
struct CS_AGENCY_TOP : CS_BaseSendData2 {
    PACKET(CS_AGENCY_TOP, AGENCY_TOP)
};

struct CS_AGENCY_FORCE_CHECK : CS_BaseSendData2 {
    PACKET(CS_AGENCY_FORCE_CHECK, AGENCY_FORCE_CHECK)
    int kind = 0;
};

struct CS_AGENCY_FORCE : CS_BaseSendData2 {
    PACKET(CS_AGENCY_FORCE, AGENCY_FORCE)
    int kind = 0;
    long gdid = 0;
    std::string members; // their numbers in the order of choosing, joined by commas
};

struct CS_AGENCY_FINISH : CS_BaseSendData2 {
    PACKET(CS_AGENCY_FINISH, AGENCY_FINISH)
    int kind = 0;
    long cash_flag = 0; // 1 finishes a running schedule for gems
};

struct CS_AGENCY_CANCEL : CS_BaseSendData2 {
    PACKET(CS_AGENCY_CANCEL, AGENCY_FORCE_CANCEL)
    int kind = 0;
};

struct CS_AGENCY_SCHEDULE_REFRESH : CS_BaseSendData2 {
    PACKET(CS_AGENCY_SCHEDULE_REFRESH, AGENCY_SCHEDULE_REFRESH)
    int for_free = 0; // 0 pays for it with gems
};

// Gives a member condition items: item 1 is the normal one, item 2 the rare one and item 3 the unique one.
struct CS_AGENCY_MEMBER_CONDITION_UP : CS_BaseSendData2 {
    PACKET(CS_AGENCY_MEMBER_CONDITION_UP, AGENCY_MEMBER_CONDITION_UP)
    int member = 0;
    long item1_gdid = 0, item2_gdid = 0, item3_gdid = 0;
    int item1_cnt = 0, item2_cnt = 0, item3_cnt = 0;
};

struct CS_AGENCY_MEMBER_CONDITION : CS_BaseSendData2 {
    PACKET(CS_AGENCY_MEMBER_CONDITION, AGENCY_MEMBER_CONDITION)
    int member = 0;
};

// The answer to a study check: a department's level, and the options for its next study.
struct SC_PLAN_ENT {
    RECORD(SC_PLAN_ENT)
    int kind = 0, lv = 0;
    long exp = 0, seconds = 0;
    std::vector<PlanPartData_SUB> info;
    std::vector<PlanPartStudyItem> items;
    int kind_sub = 0; // the number of the option in use, from 1, or 0 without a study
};

// The agency's name, and the records of its departments.
struct SC_PLAN_DATA {
    RECORD(SC_PLAN_DATA)
    std::string name;
    std::vector<PlanPartData> exp;
};

} // namespace game
