// Coloured labels that name an event item's tendency, which is its sub-type.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class ItemTendencyLabelControl : public Component {
    COMPONENT(ItemTendencyLabelControl)
  public:
    // Sub-type 0 hides the label. Lists of n entries serve the sub-types 1 to n - 1; any other changes nothing.
    void SetData(int subType);

  private:
    std::vector<Color> Color_List;
    std::vector<std::string> Label_List; // string keys
    std::vector<Ref<Image>> Target_Images;
    Ref<Text> LabelText;
    int ItemSubType = 0;
};

class MissionTendencyPanelControl : public Component {
    COMPONENT(MissionTendencyPanelControl)
  public:
    // Sub-types beyond the last label are left out.
    void Init(const std::vector<int>& subTypes);

  private:
    std::vector<Ref<ItemTendencyLabelControl>> Label_List;
};

} // namespace game
