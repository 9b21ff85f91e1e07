/*
 * Fills the popup for one styling item from the item's attribute record: both texts by string ID,
 * the icon by thumbnail ID, and a close button that shares the handler of the back key.
 */
#include "game/collections/closet/menus/cosmetic_detail_info.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE CCosmeticDetailInfo::Kind = POPUP_TYPE::COSMETIC_ITME_INFO_PRESS;
DESCRIBE(CCosmeticDetailInfo, Popup, FIELD(clothes_name, "Box/Title/Text"), FIELD(clothes_info, "Box/Info"), FIELD(icon_image, "Box/Icon"),
         FIELD(btn_close, "Box/CloseBtn"));

void CCosmeticDetailInfo::Init(Ref<CItem> item) {
    // Neither the item nor its attributes are checked here, so Init needs an item that has both.
    const CItemAttr& attr = *item->ItemAttr;
    clothes_name->SetText(GetString(attr.Name_ID));
    clothes_info->SetText(GetString(attr.GetItemScript()));
    ResourceLookups::GetSprite(attr.ThumbnailID, icon_image, false);
    btn_close->Bind(this, &Self::OnBackKeyPress);
}

} // namespace game
