/*
 * Registers the card mission root on MissionProcess, adding no fields.
 */
#include "game/story/season/another_two_mission_process.h"

namespace game {

DESCRIBE(AnotherTwoMissionProcess, MissionProcess);

} // namespace game
