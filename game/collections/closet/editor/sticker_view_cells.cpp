/*
 * Fills the cells of the two lists and passes their taps on to the StickerViewController above
 * them in the object tree. The controller calls SetData whenever it builds a row, so a cell keeps
 * just what a tap needs: the set id, or the item and its type. A tapped tab changes the set, and a
 * tapped item goes onto the page.
 */
#include "game/collections/closet/editor/sticker_view_cells.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/player/items/item_attr.h"

namespace game {

DESCRIBE(StickerViewTabObj, Component, FIELD(img_Thum, "Icon"), FIELD(img_TabBG, "Selected"), FIELD(dimObj, "Dim"),
         FIELD(redDot, "NewIcon"));
DESCRIBE(StickerViewScrollItem, Component, FIELD(img_Thum, "Thumbnail"));
DESCRIBE(StickerViewScrollBigSlot, Component, FIELD(ItemList));

void StickerViewTabObj::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::OnTapped, ShortRest); }

void StickerViewTabObj::SetData(long setId, bool isSpeech, bool isNew) {
    SetID = setId;
    std::string icon = Format(isSpeech ? "styling_textbox_set{0}_tab" : "styling_sticker_set{0}_tab", setId);
    img_Thum->SetSprite(SheetSprite(CUIPackerPath::COSTUME_STICKER_TAB, icon));
    redDot->SetActive(isNew);
}

void StickerViewTabObj::Seleced(bool isSelected) {
    img_TabBG->SetActive(isSelected);
    dimObj->SetActive(!isSelected);
}

void StickerViewTabObj::OnTapped() {
    redDot->SetActive(false);
    Ref<StickerViewController> panel = GetObject().InParents<StickerViewController>();
    // A tap on the chosen tab must not reach onClickTab, which would move the item list back to
    // its start.
    if (panel->SelectedTabID != SetID) panel->onClickTab(SetID);
}

void StickerViewScrollItem::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::OnTapped); }

void StickerViewScrollItem::SetData(ScrollItemType type, std::shared_ptr<const CItemAttr> item) {
    eItemType = type;
    _item = item;
    // Hiding a cell without an item also keeps taps away from it, which matters because OnTapped
    // reads _item without a test.
    SetActive(item != nullptr);
    if (!item) return;
    GetObject().SetName(Format("{0}_{1}", type == ScrollItemType::SPEECH ? "SPEECH" : "STICKER", item->ResourceID));
    ResourceLookups::GetSprite(item->ThumbnailID, img_Thum, false);
}

void StickerViewScrollItem::OnTapped() {
    Ref<StickerViewController> panel = GetObject().InParents<StickerViewController>();
    if (eItemType == ScrollItemType::SPEECH) panel->AddSpeech(_item->ResourceID);
    else panel->AddSticker(*_item);
}

} // namespace game
