// A row of slots with the rewards of one play.
#pragma once
#include "engine/core/object.h"
#include "game/story/missions/mission_play_data.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MissionRewardItemControl;

class MissionRewardPreviewPanel : public Component {
    COMPONENT(MissionRewardPreviewPanel)
  public:
    // Hides every slot.
    void Init();
    void SetText(const std::string& text);
    // Shows gold, gems and items at once.
    void SetData(const MissionRewardStruct& rewards);
    // Fades in gems, gold and items one after another.
    void SetDataAnimation(const MissionRewardStruct& rewards);

    void AbleItemClick(bool on) { bClickAble = on; }

  private:
    // Returns the number of slots that are used. What finds no slot is left out.
    int FillSlots(const MissionRewardStruct& rewards, bool gemsFirst);
    Async<> Reveal();

    std::vector<Ref<MissionRewardItemControl>> RewardObjectList;
    Ref<Text> RewardNameText;
    MissionRewardStruct revealed;
    bool bClickAble = true;
};

} // namespace game
