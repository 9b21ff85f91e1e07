/*
 * Fills one item frame from different kinds of item data. The fill methods start with Clear, then
 * set the picture, and add stars, a name or a count where the source has them. The layout decides
 * which parts exist, so the optional ones are checked for null before they are set here.
 * SetBasePopup adds a bubble that opens on a hold and closes on release or tap, while SetAPSlot
 * stores the item that a tap reports.
 */
#include "game/shared_ui/player/slot_item.h"
#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/slot_item_detail_popup.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(SlotItem, Component, FIELD(m_SlotButton, "."), FIELD(m_TextDesc, "Name", Optional),
         FIELD(m_TextCountType1, "Count/Text", Optional), FIELD(m_TextCountType2, "ShopCount/Text", Optional),
         FIELD(m_TextCountType3, "MailCount/Text", Optional), FIELD(m_StarGradeArray, "Stars", Optional), FIELD(m_NewIcon, "New", Optional),
         FIELD(m_CheckOutline, "Outline", Optional), FIELD(m_goPiece, "Piece", Optional), FIELD(CardImg, "Piece/CardImg", Optional),
         FIELD(m_goItemImg, "Item"), FIELD(ItemImg, "Item/ItemImg"));

Ref<SlotItem> SlotItem::Create(Ref<Object> parent) {
    return Template::Load(LayoutOf(POPUP_TYPE::SLOT_ITEM))->Copy(parent, "SlotItem")->Get<SlotItem>();
}

void SlotItem::OnWake() { m_SlotButton->Bind(this, &Self::Tap, ShortRest); }

void SlotItem::Tap() {
    // Only SetAPSlot stores an item, so a slot filled in another way reports no tap.
    if (ItemData) TouchCallBack(ItemData);
    if (m_SlotDetailPopup) m_SlotDetailPopup->Hide();
}

// Runs first in each fill, because the later steps set only what their source has. SetAPSlot, for
// example, sets no stars, so those of the item before would stay lit.
void SlotItem::Clear() {
    DisableCountText();
    SetStarGrade(0);
    SetNewIcon(false);
}

void SlotItem::SetAPSlot(Ref<CItem> item) {
    Clear();
    SetItemName("");
    // The thumbnail is read only if the item has attributes, since the pointer to them may be
    // null.
    if (item->ItemAttr) SetItemImage(item->ItemAttr->ThumbnailID);
    ItemData = item;
}

void SlotItem::SetItemSlot(Ref<CNormalItem> item) {
    Clear();
    CNormalItemAttr shown; // An item without a row shows an empty slot.
    if (std::shared_ptr<CNormalItemAttr> known = item->GetNormalItemAttr()) shown = *known;
    SetItemImage(shown.ThumbnailID);
    SetStarGrade(int(shown.Rare));
    SetItemName(shown.Name_ID);
}

void SlotItem::SetItemSlotItem(Ref<CNormalItem> item, long count) {
    SetItemSlot(item);
    // The count comes last, because SetItemSlot begins by hiding the count badges. Unlike the
    // overload that takes attributes, this one also shows a count of 1.
    SetCountText(SLOT_ITEM_TYPE::Shop, count);
}

void SlotItem::SetItemSlotImage(long resourceID, long value) {
    Clear();
    SetItemImage(resourceID);
    SetCountText(SLOT_ITEM_TYPE::Shop, value);
}

void SlotItem::SetItemSlot(const CNormalItemAttr& item, int count) {
    Clear();
    SetItemImage(item.ThumbnailID);
    SetStarGrade(int(item.Rare));
    Deselect();
    // This must come before SetCountText, because it hides the count badges again.
    SetBasePopup(item.Name_ID);
    // A single item shows no number: a count of 1 leaves the badge hidden, and a count of 3 shows
    // "3".
    if (count > 1) SetCountText(SLOT_ITEM_TYPE::Shop, count);
}

// The piece and the plain picture share the frame, so turning one on turns the other off. A layout
// without a piece has only the plain picture to switch.
void SlotItem::ShowPicture(Ref<Object> shown) {
    if (m_goPiece) m_goPiece->SetActive(shown == m_goPiece);
    m_goItemImg->SetActive(shown == m_goItemImg);
}

void SlotItem::SetItemImage(long resourceID) { SetItemImage(ResourceLookups::GetSprite(resourceID)); }

void SlotItem::SetItemImage(const Sprite& picture) {
    ShowPicture(m_goItemImg);
    // An empty sprite turns the image off, and the next valid one turns it on again.
    ItemImg->SetActive(bool(picture));
    ItemImg->SetSprite(picture);
}

void SlotItem::SetPieceItemImage(const CNormalItemAttr& piece) {
    // Returning before ShowPicture keeps the plain picture visible in a layout that has no piece.
    if (!m_goPiece) return;
    ShowPicture(m_goPiece);
    CardImages::SetCardPieceSpriteFromItemIndex(piece.Index, CardImg);
}

// Lights the stars from the first one on. With five stars, grade 3 lights indices 0 to 2. Grade 0
// lights none, a grade above the number of stars lights them all, and a layout without stars skips
// the loop.
void SlotItem::SetStarGrade(int grade) {
    for (int star = 0; star < int(m_StarGradeArray.size()); ++star) m_StarGradeArray[star]->SetActive(star < grade);
}

void SlotItem::SetNewIcon(bool isNew) {
    if (m_NewIcon) m_NewIcon->SetActive(isNew);
}

void SlotItem::SetItemName(std::string key) {
    if (m_TextDesc) m_TextDesc->SetText(GetString(key));
}

// Default and CardManagement share one badge and differ only in what is written there: the number
// or the given text. The other looks ignore the text.
void SlotItem::SetCountText(SLOT_ITEM_TYPE type, long count, std::string text) {
    std::string number = std::to_string(count);
    switch (type) {
        case SLOT_ITEM_TYPE::Default: return ShowCount(m_TextCountType1, number);
        case SLOT_ITEM_TYPE::CardManagement: return ShowCount(m_TextCountType1, text);
        case SLOT_ITEM_TYPE::Shop: return ShowCount(m_TextCountType2, number);
        case SLOT_ITEM_TYPE::Mail: return ShowCount(m_TextCountType3, number);
    }
}

// Turns on the badge of the given text and turns off the others. For Mail, the first two badges go
// off and the third comes on. For Shop, the second comes on, the third goes off and the first
// keeps its state. If the layout lacks the wanted text, nothing is written.
void SlotItem::ShowCount(Ref<Text> shown, std::string_view text) {
    for (Ref<Text> count : {m_TextCountType1, m_TextCountType2, m_TextCountType3})
        if (count && (count != m_TextCountType1 || shown != m_TextCountType2)) // A shop's count leaves the default one alone.
            count->GetObject().Parent().SetActive(count == shown);
    if (shown) shown->SetText(text);
}

void SlotItem::DisableCountText() {
    for (Ref<Text> count : {m_TextCountType1, m_TextCountType2})
        if (count) count->GetObject().Parent().SetActive(false);
}

// The first call creates the bubble and binds the button. Later calls only replace the key, which
// is enough because the hold handler reads it at the moment the bubble opens.
void SlotItem::SetBasePopup(std::string key) {
    DisableCountText();
    detail = key;
    if (m_SlotDetailPopup) return;
    m_SlotDetailPopup = Template::Load(LayoutOf(POPUP_TYPE::DETAIL_POPUP))->Copy(ObjectRef())->Get<SlotItemDetailPopup>();
    m_SlotButton->BindHold(this, [this] {
        // A bubble that is already open is left alone, so it is not hidden and filled again.
        if (!m_SlotDetailPopup->IsOnPopup()) m_SlotDetailPopup->Show(ObjectRef(), detail);
    });
    m_SlotButton->GetObject().GetOrAdd<PointerEvents>()->up.Bind(this, [this] { m_SlotDetailPopup->Hide(); });
}

void SlotItem::Select() { m_CheckOutline->SetActive(true); }

void SlotItem::Deselect() {
    if (m_CheckOutline) m_CheckOutline->SetActive(false);
}

void SlotItem::Enable() { SetActive(true); }

// Also drops the item, so GetData returns null until SetAPSlot is called again.
void SlotItem::Disable() {
    SetActive(false);
    ItemData = {};
}

void SlotItem::Release() { ResourceLookups::ReleaseChildImg(ObjectRef()); }

} // namespace game
