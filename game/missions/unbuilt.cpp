/*
 * Describes two components and gives each a method that only passes its own name to NotBuilt; the
 * arguments of the second go unused.
 */
#include "game/common/not_built.h"
#include "game/missions/mission_process.h"
#include "game/shared_ui/tips/mission_parameter_weighted.h"

namespace game {

DESCRIBE(MissionProcess, Component);

void MissionProcess::Initialize() { NotBuilt("MissionProcess.Initialize"); }

DESCRIBE(MissionParameter_Weighted, Component);

void MissionParameter_Weighted::ShowPartScoreStrong_ByHighest2nd(std::vector<int>, Ref<CMemberCardItem>) {
    NotBuilt("MissionParameter_Weighted.ShowPartScoreStrong_ByHighest2nd");
}

} // namespace game
