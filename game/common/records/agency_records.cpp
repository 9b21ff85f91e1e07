#include "game/common/records/agency_records.h"

namespace game {

FIELDS(AgencyStatData, kind, exp, exp_max, exp_next, lv, ability, ability_nx_lv);
FIELDS(AgencyForceCheckData::CheckData, Title, Description, Exp, RewardIntimacy, BonusExp_Step2, BonusExp_Step3, BonusExp_Step4,
       BonusExp_Step5, Member_Min_Count, Member_Max_Count, Complete_Time, Price_Gold, Drop_Condition, Expire_Time, Urgent);
FIELDS(AgencyForceCheckData, kind, Title, Description, gdid, last, first_ts, finish, delay_ts, urgent, checkData);

} // namespace game
