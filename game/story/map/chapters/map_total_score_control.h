// The stars of the chapter in play against its total, with a badge while a star reward can be claimed.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Text;
}

namespace game {
using namespace engine;

struct StarRewards;

class MapTotalScoreControl : public Component {
    COMPONENT(MapTotalScoreControl)
  public:
    void SetScore(int total, int score);
    void UpdateBadge();

  private:
    virtual StarRewards Rewards() const;

    Ref<Text> ScoreText, TotalScoreText;
};

} // namespace game
