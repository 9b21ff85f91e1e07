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
    void SetItem(REWARD_TYPE type, long id, long count); // one without a picture is hidden
    void SetItemSlot(Ref<CNormalItem> item, bool isZeroDisable = false); // true: no count where there is none
    void SetItemImage(long resourceID);
    void SetItemImage(const Sprite& picture);
    void DisableCountText();

    Ref<CNormalItem> GetData() const { return ItemData; }

  private:
    void ShowCount(long count);
    Ref<Image> m_ItemImg;
    Ref<Object> m_TextArea; // here and below: none where a slot has no count
    Ref<Text> m_CountText;
    Ref<CNormalItem> ItemData;
};

} // namespace game
