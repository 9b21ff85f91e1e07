/*
 * Fills one layout with an item, a card piece, a costume, a costume set or a member card. The item
 * forms resolve their string keys and end in ShowPicture and ShowTexts, while a card swaps the
 * whole item block for the photo block. The list of places is filled by GetItemInfoStatus, which
 * SetPhotoInfo calls itself and the other forms leave to their caller. For a costume with its set,
 * SetItemDetailInfoStyling must come before SetInfoStatus, because it hides the set block.
 */
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/sys_defines.h"
#include "game/common/records/pictorial_book_records.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/slot_navi_list.h"
#include "game/ui/popup/popup_type.h"
#include <span>

namespace game {

const POPUP_TYPE PopupItemDetailInfo::Kind = POPUP_TYPE::ITEM_DETAIL_INFO;
DESCRIBE(PopupItemDetailInfo, Popup, FIELD(ItemInfoRootObject, "Box/Item"), FIELD(ItemInfoPieceObject, "Box/Item/Picture/Piece"),
         FIELD(PieceImage, "Box/Item/Picture/Piece/CardImg"), FIELD(ItemInfoItemObject, "Box/Item/Picture/Item"),
         FIELD(ItemImage, "Box/Item/Picture/Item/Image"), FIELD(Opacity, "Box/Item/Picture/Opacity"),
         FIELD(_goCategory, "Box/Item/Picture/Category"), FIELD(CategoryIconImage, "Box/Item/Picture/Category/Icon"),
         FIELD(MemberNameTag, "Box/Item/Member/Text"), FIELD(ItemInfoNameObject, "Box/Item/Name"),
         FIELD(ItemInfoTextObject, "Box/Item/Text"), FIELD(PhotoInfoRootObject, "Box/Photo"),
         FIELD(PhotoImage, "Box/Photo/CardImage/Round/Image"), FIELD(PhotoName, "Box/Photo/InfoText/Name"),
         FIELD(SetInfoRootObject, "Box/Set"), FIELD(SetInfoTitleObject, "Box/Set/Title"), FIELD(InfoPartsList, "Box/Set/Parts"),
         FIELD(GetInfoRootObject, "Box/Get"), FIELD(_goContent, "Box/Get/Content"), FIELD(ButtonClose, "Box/Close"), FIELD(CategoryIcon));

void PopupItemDetailInfo::OnWake() { ButtonClose->Bind(this, &PopupItemDetailInfo::OnBackKeyPress); }

void PopupItemDetailInfo::OnBackKeyPress() {
    Close();
    CSoundManager::PlayTouchSound();
}

// Compares both picture blocks with the wanted one, so showing one hides the other even when the
// popup is filled again.
void PopupItemDetailInfo::ShowPicture(Ref<Object> shown) {
    ItemInfoPieceObject->SetActive(shown == ItemInfoPieceObject);
    ItemInfoItemObject->SetActive(shown == ItemInfoItemObject);
}

// Takes finished texts and not keys, because the names of star powder are put together before they
// get here.
void PopupItemDetailInfo::ShowTexts(std::string_view name, std::string_view description, Shade shade) {
    ItemInfoNameObject->SetText(name);
    ItemInfoTextObject->SetText(description);
    Opacity->SetActive(shade == Shade::Dimmed);
}

void PopupItemDetailInfo::SetItemDetailInfo(const Sprite& picture, std::string nameKey, std::string descriptionKey, Shade shade) {
    ShowPicture(ItemInfoItemObject);
    ItemImage->SetSprite(picture);
    ShowTexts(GetString(nameKey), GetString(descriptionKey), shade);
}

// The picture is looked up from the item's index, so the caller passes no sprite here, unlike in
// the other item forms.
void PopupItemDetailInfo::SetPieceDetailInfo(long item, std::string nameKey, std::string descriptionKey, Shade shade) {
    ShowPicture(ItemInfoPieceObject);
    CardImages::SetCardPieceSpriteFromItemIndex(item, PieceImage);
    ShowTexts(GetString(nameKey), GetString(descriptionKey), shade);
}

// An index outside the table gives an empty key and not a read past its end. An ability value of
// 0, for example, arrives here as -1.
static std::string KeyAt(std::span<const char* const> keys, int index) { return index >= 0 && index < int(keys.size()) ? keys[index] : ""; }

// Shows the plain texts first, which is all that most kinds need. The cast gives null for an
// attribute that isn't a normal item, and the method ends there. For star powder the texts are
// then written a second time, with the member and the ability filled in.
void PopupItemDetailInfo::SetItemDetailInfo(const Sprite& picture, const CItemAttr& attr, Shade shade) {
    SetItemDetailInfo(picture, attr.Name_ID, attr.GetItemScript(), shade);
    auto* item = attr.Casting<CNormalItemAttr>();
    if (!item || !item->IsStarPowder()) return;
    // Star powder is named after a member and an ability.
    std::string member = KeyAt(CSysDefines::MEMBER_NAME_ID, item->Item_Value),
                ability = KeyAt(CSysDefines::ABILITY_NAME_KEY, item->Item_Value2 - 1);
    ShowTexts(GetStringFormat(item->Name_ID, member, ability), GetStringFormat(item->Script_ID, member, ability), shade);
}

// The costume's picture is dimmed here without asking whether the player owns it. The parent of
// the name tag is switched on as well, since the tag stands inside it.
void PopupItemDetailInfo::SetItemDetailInfoStyling(const Sprite& picture, const CItemAttr& costume, MEMBER_TYPE member) {
    SetItemDetailInfo(picture, costume.Name_ID, costume.GetItemScript(), Shade::Dimmed);
    MemberNameTag->SetText(CMemberManager::ConvertToMemberName(member));
    MemberNameTag->GetObject().Parent().SetActive(true);
    // Types count from 1 and the icons from 0. With 4 icons, type 1 shows CategoryIcon[0] and type
    // 4 shows CategoryIcon[3], while types 0 and 5 hide the badge.
    bool hasIcon = costume.Type >= 1 && costume.Type <= int(CategoryIcon.size());
    _goCategory->SetActive(hasIcon);
    if (hasIcon) CategoryIconImage->SetSprite(CategoryIcon[costume.Type - 1]);
    SetInfoRootObject->SetActive(false);
}

void PopupItemDetailInfo::SetInfoStatus(std::string titleKey, const PictorialBook::MemberCollectData& set) {
    SetInfoRootObject->SetActive(true);
    SetInfoTitleObject->SetText(GetString(titleKey));
    // Stops at the shorter of the two lists, so a set of 3 costumes fills the first 3 of 5 views.
    // The loop switches views on but never off, so the others keep the state they had.
    for (int part = 0; part < int(std::min(set.dataList.size(), InfoPartsList.size())); ++part) {
        const PictorialBook::CollectionData& entry = *set.dataList[part];
        std::shared_ptr<CCometicItemAttr> costume = CItemManager::GetCosmeticData(entry.ItemIndex);
        if (!costume) return;
        Ref<Object> view = InfoPartsList[part];
        view->SetActive(true);
        ResourceLookups::GetSprite(costume->ThumbnailID, view->Find("Image")->Get<Image>(), false);
        view->Find("Dimm")->SetActive(!entry.isActive);
    }
}

// The card is looked up before anything is changed, so an unknown one closes the popup without
// switching the blocks. The places come from the card's own row.
void PopupItemDetailInfo::SetPhotoInfo(long id) {
    std::shared_ptr<CMemberCardItemAttr> card = CItemManager::GetMemberCardData(id);
    if (!card) return Close();
    ItemInfoRootObject->SetActive(false);
    PhotoInfoRootObject->SetActive(true);
    CardImages::ShowThumbnail(*card, PhotoImage);
    PhotoName->SetText(GetString(card->Name_ID));
    GetItemInfoStatus(card->Navi);
}

void PopupItemDetailInfo::GetItemInfoStatus(int navigation) {
    const std::vector<tNavigation>* places = NavigationManager::GetNavigationData(navigation);
    // The pointer serves as the condition: a missing row gives null and hides the whole block.
    GetInfoRootObject->SetActive(places);
    if (!places) return;
    // The list is emptied first, so a second call replaces the places and doesn't add to them.
    for (Ref<Object> shown : _goContent->Children()) shown->DetachAndDestroy();
    // Places whose type is 0 or less get no slot. A row with the types 0, 2 and 5 yields two
    // slots.
    for (const tNavigation& place : *places)
        if (place.eType > 0) Template::Load("UI/Common/SlotNaviList")->Copy(_goContent)->Get<SlotNaviList>()->SetUI(place);
}

} // namespace game
