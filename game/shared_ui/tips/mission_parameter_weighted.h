// The panel of a card's four abilities.
#pragma once
#include "engine/core/component.h"
#include <vector>

namespace game {
using namespace engine;

class CMemberCardItem;

class MissionParameter_Weighted : public Component {
    COMPONENT(MissionParameter_Weighted)
  public:
    void ShowPartScoreStrong_ByHighest2nd(std::vector<int> scores, Ref<CMemberCardItem> card); // the two highest stand out
};

} // namespace game
