// Two panels of the success page.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CCosmeticItem;
class MissionRewardItemControl;

// Announces a new costume.
class MissionRewardCostumePanelControl : public Component {
    COMPONENT(MissionRewardCostumePanelControl)
  public:
    // Null hides the panel.
    void SetData(Ref<CCosmeticItem> costume);

  private:
    Async<> PlayEffects();

    Ref<Text> ItemDescText;
    Ref<MissionRewardItemControl> ItemSlot_;
    std::vector<Ref<Object>> Eff_List;
};

// The achievement rate of a mission of the second season. Rates are in percent.
class MissionRewardAchievementRate : public Component {
    COMPONENT(MissionRewardAchievementRate)
  public:
    static constexpr float PerfectRate = 100;

    // Counts up to the score, under a text that suits the best rate so far.
    void SetUI(float best, float score);
    void Hide();

  private:
    void OnDisable() override;
    void ShowPerfectText(long mission);
    // Says that the special reward has been earned, or which rate earns it.
    void ShowVerdict(bool hasReward);

    Ref<Text> AnotherTwoTextValue, AnotherTwoTextDesc2;
    Ref<Image> Icon;
    Tween counting;
};

} // namespace game
