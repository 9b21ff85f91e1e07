/*
 * Draws the strip of worn parts and compares each one drawn with what the member has equipped.
 * SetThumbnailSprite first settles whether the bottom's picture is visible, then leaves the sprite
 * and the blue frame to SetClothesItemSpriteImage. Both find their picture by its position in the
 * list, so the list must keep the order of the enum.
 */
#include "game/collections/closet/menus/cosmetic_item_thumbnail.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member.h"

namespace game {
using enum COSMETIC_ITEM_TYPE;

DESCRIBE(CCosmeticThumbnailInfo, Component, FIELD(itemImgaeObject, "Image"), FIELD(BlueBG, "BlueBG"), FIELD(BlueBGStroke, "BlueBGStroke"));
DESCRIBE(CCosmeticItemThumbnail, Component, FIELD(thumbnail_parts_list));

CCosmeticItemThumbnail::PARTS_THUMBNAIL CCosmeticItemThumbnail::GetThumbnailInfoObject(COSMETIC_ITEM_TYPE slot) {
    switch (slot) {
        case COSMETIC_HEAD: return HAIR;
        // A one-piece is drawn in the top's picture, as it replaces the top.
        case COSMETIC_ONEPIECE:
        case COSMETIC_TOP: return TOP;
        case COSMETIC_BOTTOM: return BOTTOM;
        case COSMETIC_BG: return BG;
        default: return NONE;
    }
}

void CCosmeticItemThumbnail::SetThumbnailSprite(COSMETIC_ITEM_TYPE slot, long itemId) {
    Object& bottom = thumbnail_parts_list.at(BOTTOM)->GetObject();
    if (slot == COSMETIC_ONEPIECE) bottom.SetActive(false);
    // A hidden bottom means that a one-piece was shown last, so both halves need drawing. For a
    // new top, the bottom is filled with the member's current bottom, and the other way round.
    if ((slot == COSMETIC_TOP || slot == COSMETIC_BOTTOM) && !bottom.IsActiveSelf()) {
        bottom.SetActive(true);
        COSMETIC_ITEM_TYPE otherHalf = slot == COSMETIC_TOP ? COSMETIC_BOTTOM : COSMETIC_TOP;
        SetClothesItemSpriteImage(otherHalf,
                                  CCosmeticManager::GetCurrentClothesPartsItemID(CCosmeticManager::GetCurrentMemberType(), otherHalf));
    }
    SetClothesItemSpriteImage(slot, itemId);
}

void CCosmeticItemThumbnail::SetClothesItemSpriteImage(COSMETIC_ITEM_TYPE slot, long itemId) {
    auto item = CItemManager::GetCosmeticData(itemId);
    // This also keeps NONE, which is -1, from reaching at().
    if (!item || GetThumbnailInfoObject(slot) == NONE) return;
    Ref<CCosmeticThumbnailInfo> thumbnail = thumbnail_parts_list.at(GetThumbnailInfoObject(slot));
    ResourceLookups::GetSprite(item->ThumbnailID, thumbnail->itemImgaeObject, false);
    bool isWorn = itemId == CCosmeticManager::CurrentMember()->GetEquipCosmeticID(slot);
    thumbnail->BlueBG->SetActive(!isWorn);
    thumbnail->BlueBGStroke->SetActive(!isWorn);
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    // One matching part is not enough: another part may still differ, so the manager must report
    // no changed preview either.
    if (closet && isWorn && !CCosmeticManager::Instance().HasChangedPreview()) closet->InactiveClothesSystemButton();
}

} // namespace game
