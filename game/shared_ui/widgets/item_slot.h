// A picture and how many of it: any reward.
#pragma once
#include "engine/core/component.h"
#include "engine/render/sprite.h"
#include "game/common/types/reward_type.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class CNormalItem;

class ItemSlot : public Component {
    COMPONENT(ItemSlot)
  public:
    // Hides the picture if the reward has none.
    void SetItem(REWARD_TYPE type, long id, long count);
    // With isZeroDisable, a count of 0 is hidden.
    void SetItemSlot(Ref<CNormalItem> item, bool isZeroDisable = false);
    void SetItemImage(long resourceID);
    void SetItemImage(const Sprite& picture);
    void DisableCountText();

    Ref<CNormalItem> GetData() const { return ItemData; }

  private:
    void ShowCount(long count);
    Ref<Image> m_ItemImg;
    // This and the label are null if the slot shows no count.
    Ref<Object> m_TextArea;
    Ref<Text> m_CountText;
    Ref<CNormalItem> ItemData;
};

} // namespace game
