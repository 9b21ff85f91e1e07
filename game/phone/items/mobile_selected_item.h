// One possible answer of the player, in a conversation or a voice call. Its screen decides what a tap does.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileSelectedItem : public Component {
    COMPONENT(MobileSelectedItem)
  public:
    // Makes the row of an option from a template, as the last child of the parent.
    static Ref<MobileSelectedItem> Create(Ref<Object> pattern, Ref<Object> parent, int index);

    void SetUI();
    void IsSelected(bool isSelected);

    int itemIndex = 0;
    MobileBranchDB::BrancheInfo BrancheInfo;

  private:
    Ref<Text> SelectText;
    Ref<Object> NoneObj, OFFObj, SelectedObj, PastSelectedObj;
};

} // namespace game
