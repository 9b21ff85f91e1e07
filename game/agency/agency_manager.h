// The agency: its schedules, the members' conditions and the player's stats.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/agency_records.h"

namespace game {

class CAgencyManager : public Singleton<CAgencyManager> {
  public:
    static void LoadMemberConditionTableData();
    static void LoadShceduleTableData();

    static void SetMyStatData(std::vector<AgencyStatData> stats) { Instance().MyStatData = std::move(stats); }

    std::vector<AgencyStatData> MyStatData; // one for each kind, in their order
};

} // namespace game
