// The episodes of each member's story, for the player to look back on.
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include <map>

namespace game {
using namespace engine;

struct MemberHistoryData {
    long Index = 0;
    long ScenarioId = 0; // The episode's mission.
    std::string HistoryTitle; // A string key.
};

class CMemberHistoryManager : public Singleton<CMemberHistoryManager, Forgets::Nothing> {
  public:
    // Reads the table "Scenario_HistoryList", on a worker.
    static void LoadHistoryTable();
    // Returns the member's episodes in table order. It is empty for what is no member, and before the table has been read.
    static std::vector<MemberHistoryData> GetHistoryList(MEMBER_TYPE member);

  private:
    std::map<MEMBER_TYPE, std::vector<MemberHistoryData>> _dicHistory;
};

} // namespace game
