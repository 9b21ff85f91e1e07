// A member drawn in the equipped clothes, background and stickers.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/cosmetic_item_type.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class CMember;

class CCosmeticPageObjInfo : public Component {
    COMPONENT(CCosmeticPageObjInfo)
  public:
    // Only the phone's form exists so far, which has no speech bubble.
    void SetPageInfoData(Ref<CMember> member, bool isInMobile);
    // Draws a slot with the member's equipped part, or else the default one.
    void SetCurrentCosmeticFrame(COSMETIC_ITEM_TYPE slot);
    void SetClothesPartsSprite(COSMETIC_ITEM_TYPE slot, long itemId);
    // Shows either the one-piece or the top and bottom, whichever the slot belongs to.
    void ChangeClothesObjectActivation(COSMETIC_ITEM_TYPE slot);

  private:
    Ref<Image> ImageOf(COSMETIC_ITEM_TYPE slot) const;
    void DrawStickers();

    Ref<CMember> memberData;
    Ref<Image> current_member_OnePiece, current_member_Head, current_member_Top, current_member_Bottom, current_member_bg;
    Ref<Object> current_member_Sticker;
};

} // namespace game
