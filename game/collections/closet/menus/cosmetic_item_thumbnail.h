// A strip of the four worn parts, with a blue frame on each that differs from the equipped one.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/cosmetic_item_type.h"

namespace engine {
class Image;
} // namespace engine

namespace game {

class CCosmeticThumbnailInfo : public Component {
    COMPONENT(CCosmeticThumbnailInfo)
  public:
    Ref<Image> itemImgaeObject;
    Ref<Object> BlueBG, BlueBGStroke;
};

class CCosmeticItemThumbnail : public Component {
    COMPONENT(CCosmeticItemThumbnail)
  public:
    enum PARTS_THUMBNAIL { NONE = -1, HAIR, TOP, BOTTOM, BG };

    static PARTS_THUMBNAIL GetThumbnailInfoObject(COSMETIC_ITEM_TYPE slot);
    // Shows a part. A one-piece hides the bottom's thumbnail, and a top or bottom brings it back.
    void SetThumbnailSprite(COSMETIC_ITEM_TYPE slot, long itemId);
    void SetClothesItemSpriteImage(COSMETIC_ITEM_TYPE slot, long itemId);

  private:
    std::vector<Ref<CCosmeticThumbnailInfo>> thumbnail_parts_list;
};

} // namespace game
