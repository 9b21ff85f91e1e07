/*
 * Fills a tooltip for an item, a reward, a drop, a card, an ability or plain text. The OpenUI
 * overloads choose a picture or panel where there is one and set the title and the info. They
 * finish with SetPositionToTouch, which turns the box on and places it by the finger. An overload
 * that finds nothing to describe returns before that step.
 */
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "engine/input/input.h"
#include "engine/text/utf.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/strings.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/data/tables/drop_table.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupToolTip::Kind = POPUP_TYPE::TOOLTIP;
DESCRIBE(PopupToolTip, Popup, FIELD(Box, "Box"), FIELD(ItemBox, "Box/ItemBox", Optional), FIELD(Img, "Box/ItemBox/Img", Optional),
         FIELD(IconArea, "Box/IconArea", Optional), FIELD(CardImg, "Box/IconArea/CardImg", Optional),
         FIELD(CardBg, "Box/IconArea/CardBg", Optional), FIELD(ItemTitle, "Box/Texts/ItemTitle", Optional),
         FIELD(Info, "Box/Texts/Info", Optional), FIELD(Layout, "Box/Layout", Optional));

// An unknown item or card leaves the tooltip empty.
void PopupToolTip::OpenUI(long itemIndex, ITEM_TYPE itemType) {
    CItemManager::Attr item = CItemManager::GetItemInfo(itemType, itemIndex);
    if (!item) return;
    auto* normal = item->Casting<CNormalItemAttr>();
    // An item linked to a card is drawn as a piece of that card. A link of 0, or an item of
    // another kind, uses the thumbnail.
    if (normal && normal->LinkCard > 0) ShowCardPiece(normal->LinkCard);
    else ShowPicture(ResourceLookups::GetSprite(item->ThumbnailID));
    Show(item->Name_ID, item->GetItemScript());
}

void PopupToolTip::OpenUI(REWARD_TYPE type) {
    ShowPicture(ResourceLookups::GetSprite(CSysDefines::GetRewardTypeIconID(type)));
    Show(CSysDefines::GetRewardTypeName(type), CSysDefines::GetRewardTypeScript(type));
}

void PopupToolTip::OpenUI(const DropTable& dropTable) {
    if (dropTable.LinkCard_ID > 0) ShowCardPiece(dropTable.LinkCard_ID);
    else ShowPicture(ResourceLookups::GetSprite(dropTable.Thumbnail_ID));
    Show(dropTable.Name_ID, dropTable.Script_ID);
}

void PopupToolTip::OpenUI(Ref<CMemberCardItem> card) {
    if (!card) return;
    auto scores = card->GetAbilityOriginalValueParams();
    // The scores are copied into a vector, the form that ShowAbilities takes.
    ShowAbilities({scores.begin(), scores.end()}, card);
    SetPositionToTouch();
}

void PopupToolTip::OpenUI(MEMBER_ABILITY_TYPE type) {
    // Ability types count from 1, but the names and icons from 0. Type 1 gives number 0, the first
    // name and the icon ending in "_00". Type 0 gives -1 and is turned away by the check below.
    int number = int(type) - 1;
    if (number < 0 || number >= int(std::size(CSysDefines::ABILITY_NAME_KEY))) return;
    ShowPicture(SheetSprite(CUIPackerPath::CHARACTER_CARD, "05_CardFrame_property_icon_0" + std::to_string(number)));
    Show(CSysDefines::ABILITY_NAME_KEY[number], "");
}

static void ShowLine(Ref<Text> line, std::string_view text) {
    // A text of nothing but spaces also hides its line.
    line->SetActive(!Trimmed(text).empty());
    line->SetText(text);
}

void PopupToolTip::OpenUI(const std::string& desc, const std::string& title, bool isKey) {
    // Show looks both texts up as string keys, while the lines below use them as they are. Show
    // takes the title first, so the order is swapped here.
    if (isKey) return Show(title, desc);
    ShowLine(ItemTitle, title);
    ShowLine(Info, desc);
    SetPositionToTouch();
}

void PopupToolTip::SetTitle(std::string_view key) { ShowLine(ItemTitle, GetString(key)); }

void PopupToolTip::SetInfo(std::string_view key) { ShowLine(Info, GetString(key)); }

void PopupToolTip::ShowPicture(const Sprite& picture) {
    // Turns on only the item's box and does not touch the card area, just as ShowCardPiece leaves
    // this box alone.
    ItemBox->SetActive(true);
    Img->SetSprite(picture);
}

void PopupToolTip::ShowCardPiece(long card) {
    IconArea->SetActive(true);
    CardImages::SetCardPieceSpriteFromCardIndex(card, CardImg, CardBg);
}

void PopupToolTip::Show(const std::string& title, const std::string& info) {
    SetTitle(title);
    SetInfo(info);
    SetPositionToTouch();
}

// Places the box above the finger, or below it if there is no room, and keeps all of it on the screen.
void PopupToolTip::SetPositionToTouch() {
    constexpr float distance = 90, margin = 24;
    Box->SetActive(true);
    // The box is already on, so without a finger it stays where it was.
    if (Input::Fingers().empty()) return;
    Vec2 finger = Input::Fingers().front().position, half = Box->GetSize() * 0.5f;
    Rect room = Screen::SafeSpace();
    // This is the centre of the box. With the finger at 500 and a box 200 high, it is 500 + 90 +
    // 100 = 690, and the top edge is at 790.
    float y = finger.y + distance + half.y;
    // If the room ends at 800, the limit is 776. The top edge at 790 is above it, so the centre
    // moves to 500 - 90 - 100 = 310.
    if (y + half.y > room.Top() - margin) y = finger.y - distance - half.y;
    // Clamping the centre keeps both sides inside the margin. In a room from 0 to 1000, a box 300
    // wide stays between 174 and 826, so a finger at 50 gives 174.
    Box->SetWorldPosition({Clamp(finger.x, room.x + margin + half.x, room.Right() - margin - half.x), y});
}

// An item exactly in the middle counts as left.
bool PopupToolTip::IsLeftPosition(Ref<Object> item) { return item->GetWorldPosition().x <= Screen::Space().Center().x; }

void PopupToolTip::SetPositionToItem(Ref<Object> item, bool isLeft) {
    Rect rect = item->GetRect();
    // The tooltip stays invisible at scale 0 until the caller scales it up.
    GetObject().SetScale({});
    // The corner is taken in the item's own coordinates and then converted, so the item's scale
    // and place are accounted for.
    GetObject().SetWorldPosition(item->ToWorld() * Vec2{isLeft ? rect.Right() : rect.x, rect.Top()});
}

} // namespace game
