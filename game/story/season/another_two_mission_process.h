// The root of the pages of a card mission of the second season.
#pragma once
#include "game/story/missions/mission_process.h"

namespace game {

class AnotherTwoMissionProcess : public MissionProcess {
    COMPONENT(AnotherTwoMissionProcess)
};

} // namespace game
