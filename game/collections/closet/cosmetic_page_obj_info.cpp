/*
 * Draws a member from one image for each clothes slot and a list of copied sticker objects.
 * SetPageInfoData stores the member and then goes through the slots. For each, an item id is
 * chosen, looked up in the item data and loaded as a sprite, while stickers are rebuilt from the
 * member's layout. SetCurrentCosmeticFrame reads the stored member, so SetPageInfoData must come
 * first. SetClothesPartsSprite needs only the id it is given, so it can also show a part that is
 * not equipped.
 */
#include "game/collections/closet/cosmetic_page_obj_info.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "game/common/records/cosmetic_records.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member.h"
#include "game/shared_ui/helpers/utility.h"

namespace game {
using enum COSMETIC_ITEM_TYPE;

DESCRIBE(CCosmeticPageObjInfo, Component, FIELD(current_member_bg, "Background"), FIELD(current_member_Bottom, "Figure/Bottom"),
         FIELD(current_member_Top, "Figure/Top"), FIELD(current_member_OnePiece, "Figure/OnePiece"),
         FIELD(current_member_Head, "Figure/Head"), FIELD(current_member_Sticker, "Sticker"));

void CCosmeticPageObjInfo::SetPageInfoData(Ref<CMember> member, bool) {
    memberData = member;
    SetCurrentCosmeticFrame(COSMETIC_HEAD);
    // Only one branch may run. The slot drawn last decides which clothes are visible, so drawing
    // top or bottom after the one-piece would hide it.
    if (member->GetEquipCosmeticID(COSMETIC_ONEPIECE) > 0) {
        SetCurrentCosmeticFrame(COSMETIC_ONEPIECE);
    } else {
        SetCurrentCosmeticFrame(COSMETIC_TOP);
        SetCurrentCosmeticFrame(COSMETIC_BOTTOM);
    }
    SetCurrentCosmeticFrame(COSMETIC_BG);
    SetCurrentCosmeticFrame(COSMETIC_STICKER);
}

void CCosmeticPageObjInfo::SetCurrentCosmeticFrame(COSMETIC_ITEM_TYPE slot) {
    if (slot == COSMETIC_STICKER) return DrawStickers();
    ChangeClothesObjectActivation(slot);
    long equipped = memberData->GetEquipCosmeticID(slot);
    // With 0 equipped and a default of 501, this draws 501. If both are 0, no sprite is requested.
    long part = equipped > 0 ? equipped : memberData->GetDefaultCosmeticID(slot);
    if (part > 0) SetClothesPartsSprite(slot, part);
}

static long PictureOf(long itemId) {
    auto item = CItemManager::GetCosmeticData(itemId);
    // An unknown item gives the picture id 0.
    return item ? item->ResourceID : 0;
}

void CCosmeticPageObjInfo::SetClothesPartsSprite(COSMETIC_ITEM_TYPE slot, long itemId) {
    ChangeClothesObjectActivation(slot);
    // Slots without an image of their own, such as stickers, are skipped here.
    if (Ref<Image> image = ImageOf(slot)) Utility::GetSprite(PictureOf(itemId), image, slot != COSMETIC_BG);
}

void CCosmeticPageObjInfo::ChangeClothesObjectActivation(COSMETIC_ITEM_TYPE slot) {
    if (slot != COSMETIC_ONEPIECE && slot != COSMETIC_TOP && slot != COSMETIC_BOTTOM) return;
    // COSMETIC_TOP gives 0 here, which hides the one-piece and shows top and bottom together. Head
    // and background never get this far.
    const float onePiece = slot == COSMETIC_ONEPIECE ? 1 : 0;
    current_member_OnePiece->SetAlpha(onePiece);
    current_member_Top->SetAlpha(1 - onePiece);
    current_member_Bottom->SetAlpha(1 - onePiece);
}

Ref<Image> CCosmeticPageObjInfo::ImageOf(COSMETIC_ITEM_TYPE slot) const {
    switch (slot) {
        case COSMETIC_ONEPIECE: return current_member_OnePiece;
        case COSMETIC_HEAD: return current_member_Head;
        case COSMETIC_TOP: return current_member_Top;
        case COSMETIC_BOTTOM: return current_member_Bottom;
        case COSMETIC_BG: return current_member_bg;
        default: return {};
    }
}

void CCosmeticPageObjInfo::DrawStickers() {
    Ref<Object> list = current_member_Sticker->Find("StickerList");
    if (!list) return;
    // The old copies go first, or each redraw would add the whole layout again.
    Utility::DestroyAllChild(list);
    for (const CosmeticStickerData& placed : memberData->equip_cosmetic_sticker_Data) {
        Ref<Object> sticker = current_member_Sticker->Find("StickerImageObject")->Copy(list);
        Utility::GetSprite(PictureOf(placed.gdid), sticker->Get<Image>());
        sticker->SetPosition({placed.position.x, placed.position.y, 0});
        sticker->SetAngles({0, 0, placed.rotation});
        sticker->SetScale({placed.scale.x, placed.scale.y, 1});
    }
}

} // namespace game
