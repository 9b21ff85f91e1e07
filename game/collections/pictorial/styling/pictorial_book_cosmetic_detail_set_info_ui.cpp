/*
 * Fills the page of one styling set and opens the details of a tapped piece. SetData clears what
 * the last set left, then writes the title, the hashtags, the slots and the layers of the dressed
 * figure. It needs Initialize first, which collects the slots and layers that it fills. A slot and
 * its entry in `_setData->dataList` share one index, and taps rely on this. Shown alone, the page
 * also takes over the back action, and on closing returns control to the page that opened it.
 */
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_detail_set_info_ui.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/sys_defines.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_set_list_item_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using SetPage = PictorialBookCosmeticDetailSetInfoUI;

DESCRIBE(PictorialBookCosmeticDetailSetInfoUI, Component);

void ShowSetTitle(const Object& titleBar, const MemberCollectData& set) {
    const CItemSet* definition = ItemSetOf(set);
    if (!definition) return;
    // ItemSetOf gives null for a set without entries, so `front()` has an entry here. The number
    // is padded to three digits: 7 becomes "No.007".
    titleBar.Find("CosmeticNumber/Number")->Get<Text>()->SetText(Format("No.{0:000}", set.dataList.front()->UniqNum));
    titleBar.Find("CosmeticNumber/Text")->Get<Text>()->SetText(GetString(definition->Name_ID));
}

static void ShowHeader() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB);
}

void SetPage::Initialize() {
    using enum COSMETIC_ITEM_TYPE;
    // Filled slots mark the page as set up, so a reused page does not look up its objects again.
    // Release empties them, and the next call then collects everything anew.
    if (!_arrSlot.empty()) return;
    _dicBody = {{int(COSMETIC_BG), Find<Image>("MemberCosmetic/BG/Img")},
                {int(COSMETIC_HEAD), Find<Image>("MemberCosmetic/Hair")},
                {int(COSMETIC_TOP), Find<Image>("MemberCosmetic/Top")},
                {int(COSMETIC_BOTTOM), Find<Image>("MemberCosmetic/Bottom")},
                {int(COSMETIC_ONEPIECE), Find<Image>("MemberCosmetic/One")}};
    Find<Button>("Info_top/BtnClose")->Bind(this, [] { PictorialBookCosmeticUI::RunBackAction(); });
    for (int index = 0; index < CSysDefines::MAX_COSMETIC_SET_SLOT; ++index) {
        // The index is padded to two digits, so slot 3 is found as "SetList/03_CosmeticPartsSlot".
        Ref<Object> slot = GetObject().Find(Format("SetList/{0:00}_CosmeticPartsSlot", index));
        _arrSlot.push_back({slot, slot->Find("dimmed"), slot->Find("Complete"), slot->Find("PartsBG/PartsImage")->Get<Image>()});
        // Only a piece that the player lacks can be tapped.
        slot->Find("dimmed")->Get<Button>()->Bind(this, [this, index] { OnBtnSetSlot(index); }, ShortRest);
    }
}

void SetPage::SetData(std::shared_ptr<MemberCollectData> set) {
    if (!set || set->dataList.empty()) return;
    // This comes before the definition is looked up, so an unknown set leaves no pieces of the
    // previous one on the page.
    HideFigureAndSlots();
    _setData = set;
    const CItemSet* definition = ItemSetOf(*set);
    if (!definition) return;
    ShowSetTitle(*GetObject().Find("Info_top"), *set);
    ShowTags(definition->Index);
    // The smaller count is the limit: with 5 entries and 6 slots the last slot stays hidden, and
    // entries beyond the last slot are not shown.
    for (size_t index = 0; index < std::min(_arrSlot.size(), set->dataList.size()); ++index)
        FillSlot(_arrSlot[index], *set->dataList[index]);
}

void SetPage::HideFigureAndSlots() {
    for (const auto& [type, layer] : _dicBody) layer->SetActive(false);
    for (uiSlot& slot : _arrSlot) {
        // A slot without item data is one that OnBtnSetSlot ignores.
        slot.itemAttr = nullptr;
        slot.goBase->SetActive(false);
    }
}

void SetPage::ShowTags(long setId) {
    std::vector<std::string> titles = HashTagDataManager::GetHashTitleListBySetIndex(setId);
    for (int index = 0; index < MAX_TAG_COUNT; ++index) {
        Ref<Object> tag = GetObject().Find(Format("TagList/Tag0{0}", index + 1));
        // With two titles, "Tag01" and "Tag02" are shown and "Tag03" is hidden. Titles after the
        // third are dropped.
        tag->SetActive(index < int(titles.size()));
        if (tag->IsActiveSelf()) tag->Find("Text")->Get<Text>()->SetText(GetString(titles[index]));
    }
}

void SetPage::FillSlot(uiSlot& slot, const CollectionData& entry) {
    slot.itemAttr = CItemManager::GetCosmeticData(entry.ItemIndex);
    // An unknown item leaves its slot hidden, as HideFigureAndSlots left it.
    if (!slot.itemAttr) return;
    slot.goBase->SetActive(true);
    slot.goDimmed->SetActive(!entry.isActive);
    slot.complete->SetActive(entry.isActive);
    ResourceLookups::GetSprite(slot.itemAttr->ThumbnailID, slot.img, false);
    slot.img->GetObject().ToFront();
    // The figure gets the piece whether or not the player owns it; ownership changes only the
    // slot's marks. A type without a layer appears in its slot alone.
    if (auto layer = _dicBody.find(slot.itemAttr->Type); layer != _dicBody.end())
        ResourceLookups::GetSprite(slot.itemAttr->ResourceID, layer->second, false);
}

void SetPage::OnBtnSetSlot(int index) {
    if (index < int(_arrSlot.size()) && _arrSlot[index].itemAttr) ShowPartInfo(index);
}

void SetPage::ShowPartInfo(int index) {
    const uiSlot& slot = _arrSlot[index];
    CPopupManager::RemoveCurrentPopup();
    Ref<PopupItemDetailInfo> popup = PlayerPopups::ShowPopupItemDetailInfo();
    if (!popup) return;
    popup->SetItemDetailInfoStyling(slot.img->GetSprite(), *slot.itemAttr, _setData->memberType);
    // The set's definition cannot be null here: a slot has item data only after SetData has found
    // that definition.
    popup->SetInfoStatus(ItemSetOf(*_setData)->Name_ID, *_setData); // Showing a piece hides the set, so this comes second.
    if (!_setData->dataList[index]->isActive) popup->GetItemInfoStatus(slot.itemAttr->Cosmetic_Navi);
}

void SetPage::Release() {
    _dicBody.clear();
    // Empty slots make Initialize run in full again, so it must be called before the next SetData.
    _arrSlot.clear();
    _setData = nullptr;
}

// A page that is shown alone.

void SetPage::OpenDetailSetInfo(ENTRY_PAGE entryPage) {
    // CloseDetailSetInfo reads this to decide which page gets control back.
    entry_page_type = entryPage;
    SetActive(true);
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    PictorialBookCosmeticUI::SetBackAction({this, &Self::OnBack});
    HideFigureAndSlots();
}

void SetPage::OnBack() {
    // The details of a piece may still be open over the page, so they are removed before it
    // closes.
    CPopupManager::RemoveCurrentPopup();
    CloseDetailSetInfo();
}

void SetPage::CloseDetailSetInfo() {
    ShowHeader();
    // With ENTRY_NONE neither branch runs, and the page only hides itself and brings the header
    // back.
    if (entry_page_type == ENTRY_PAGE::ENTRY_COSMETIC) CCosmeticCanvasManager::Instance()->EnableDetailSetInfoPage();
    if (entry_page_type == ENTRY_PAGE::ENTRY_COLLECTION) PictorialBookCosmeticUI::Instance()->DisabledDetailSetInfo();
    SetActive(false);
}

// Closes without telling the page that opened this one, and drops the set and slots as well,
// unlike CloseDetailSetInfo.
void SetPage::CloseBackCosmeticPage() {
    Release();
    ShowHeader();
    SetActive(false);
}

} // namespace game
