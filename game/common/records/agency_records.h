// The server's records of the agency's schedules and stats.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct AgencyStatData {
    RECORD(AgencyStatData)
    int kind = 0;
    long exp = 0, exp_max = 0, exp_next = 0, lv = 0, ability = 0, ability_nx_lv = 0;
};

struct AgencyForceCheckData { // a schedule, checked before it begins
    RECORD(AgencyForceCheckData)

    struct CheckData {
        RECORD(CheckData)
        std::string Title, Description;
        long Exp = 0, RewardIntimacy = 0;
        int BonusExp_Step2 = 0, BonusExp_Step3 = 0, BonusExp_Step4 = 0, BonusExp_Step5 = 0; // of 10000
        int Member_Min_Count = 0, Member_Max_Count = 0;
        long Complete_Time = 0, Price_Gold = 0;
        int Drop_Condition = 0;
        long Expire_Time = 0;
        int Urgent = 0;
    };

    int kind = 0;
    std::string Title, Description;
    long gdid = 0, last = 0, first_ts = 0;
    int finish = 0;
    long delay_ts = 0;
    int urgent = 0;
    CheckData checkData;
};

} // namespace game
