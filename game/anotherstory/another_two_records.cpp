#include "game/anotherstory/another_two_records.h"

namespace game {

DESCRIBE(AnotherTwoMissionPlayLog, MissionPlayLog, FIELD(percent), FIELD(percent_cur));

} // namespace game
