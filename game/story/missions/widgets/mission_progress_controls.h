// Two ways to show a score against a mission's three marks.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace engine {
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MovingDustEffect;
class PartsGraphControl;

// One band for each star.
class MissionProgressBarControl : public Component {
    COMPONENT(MissionProgressBarControl)
  public:
    void InitAchieveValue(long score1, long score2, long score3);
    // Gives the value to every band that it reaches.
    void SetValue(long value);
    // Plays the dust of the band that holds the value.
    void PlayEffect(long value, Callback onComplete);

  private:
    int BandOf(long value) const;

    std::vector<Ref<PartsGraphControl>> graphs;
    std::vector<Ref<MovingDustEffect>> effects;
    long Score1 = 0, Score2 = 0;
};

class MissionProgressGraphControl : public Component {
    COMPONENT(MissionProgressGraphControl)
  public:
    void Init() { SetGraph(0); }

    void SetGraph(float value);

    void SetData() {}

  private:
    Ref<Slider> Graph;
    Ref<Text> PercentText, ScoreText;
    std::vector<Ref<Object>> AchieveBarList;
};

} // namespace game
