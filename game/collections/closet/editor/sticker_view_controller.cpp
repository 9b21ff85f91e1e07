/*
 * Runs the decoration panel: it lists the owned sets and their items, and changes the stickers and
 * the speech bubble of the current page. SetTabMode picks stickers or bubbles and calls
 * onClickTab, which loads a set; the list views then ask the two onGet methods for their rows.
 * Initialized has to come first, as it binds the lists and buttons. The page holds the stickers
 * themselves, while CCosmeticManager holds the records read from it and the flags for changes.
 */
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/editor/cosmetic_speech_obj.h"
#include "game/collections/closet/editor/cosmetic_sticker_obj.h"
#include "game/collections/closet/editor/sticker_view_cells.h"
#include "game/collections/closet/page/cosmetic_page_obj_info.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {
using enum COSMETIC_ITEM_TYPE;
using Page = CCosmeticPageObjInfo;

DESCRIBE(StickerViewController, Component, FIELD(btnTabToggle, "Panel/Toggle"), FIELD(btnAllDelete, "Panel/StickerResetButton"),
         FIELD(TabToggle_Sticker_Obj, "Panel/Toggle/Sticker"), FIELD(TabToggle_Speech_Obj, "Panel/Toggle/Speech"),
         FIELD(TabToggle_NewIcon, "Panel/Toggle/NewIcon"), FIELD(EmptyScroll, "Panel/Empty"), FIELD(mLoopListView_Tab, "Panel/Sets"),
         FIELD(mLoopListView, "Panel/Items"));

Ref<StickerViewController> StickerViewController::Current() {
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    return closet ? closet->GetStickerViewController() : nullptr;
}

void StickerViewController::EnterEditMode() {
    // Without this test, a further call would run the whole change of layout again.
    if (CCosmeticManager::Instance().CosmeticState == CCosmeticManager::COSMETIC_STATE::CLOSET_STICKER_EDIT_PAGE) return;
    CCosmeticCanvasManager::Instance()->ShowStickerEditMode();
}

void StickerViewController::Initialized() {
    // With NONE, the next SetTabMode for stickers or bubbles is not taken for a repeat, so it
    // loads the lists afresh.
    eStickerPanelState = StickerPanelState::NONE;
    SelectedTabID = AllSets;
    // The state above is reset by every call, but the handlers are bound by the first one only.
    if (isInit) return;
    isInit = true;
    CCosmeticManager::Instance().MarksChanged.Bind(this, &Self::ShowToggleMark);
    mLoopListView_Tab->Bind(this, &Self::onGetTabItemByIndex);
    mLoopListView_Tab->SetCount(0);
    mLoopListView->Bind(this, &Self::onGetItemByIndex);
    mLoopListView->SetCount(0);
    btnTabToggle->Bind(this, &Self::OnToggleTapped, ShortRest);
    btnAllDelete->Bind(this, [this] { return AllDelete(); });
}

// The two lists.

void StickerViewController::OnToggleTapped() { SetTabMode(IsSpeechMode() ? StickerPanelState::STICKER : StickerPanelState::SPEECH); }

void StickerViewController::SetTabMode(StickerPanelState mode) {
    // This stands before the test for a repeat, so that the bubble's delete button goes away even
    // if the panel is in sticker mode already.
    if (mode != StickerPanelState::SPEECH) ActiveSpeechDelBtn(false);
    if (mode == eStickerPanelState) return;
    eStickerPanelState = mode;
    // The toggle shows the kind that a tap would switch to, not the kind in the lists.
    TabToggle_Sticker_Obj->SetActive(IsSpeechMode());
    TabToggle_Speech_Obj->SetActive(!IsSpeechMode());
    const CItemManager& items = CItemManager::Instance();
    tabList = IsSpeechMode() ? items.HaveSpeechTabSetList : items.HaveStickerTabSetList;
    ShowToggleMark();
    // Row 0 is the tab of AllSets, so four sets make five rows, and row 1 shows tabList[0].
    mLoopListView_Tab->SetCount(int(tabList.size()) + 1);
    mLoopListView_Tab->MoveTo(0);
    onClickTab(AllSets);
}

void StickerViewController::ShowToggleMark() {
    COSMETIC_ITEM_TYPE otherKind = IsSpeechMode() ? COSMETIC_STICKER : COSMETIC_SPEECH;
    TabToggle_NewIcon->SetActive(CCosmeticManager::Instance().CheckClosetNewParts(otherKind));
}

Component* StickerViewController::onGetTabItemByIndex(int index) {
    if (index < 0 || index > std::ssize(tabList)) return nullptr;
    CCosmeticManager& model = CCosmeticManager::Instance();
    const std::map<long, bool>& hasUnseen = IsSpeechMode() ? model.HaveSpeechTabInfo : model.HaveStickerTabInfo;
    long setId = index == 0 ? AllSets : tabList[index - 1];
    // A set without an entry gets no row. The at() below relies on this test.
    if (setId != AllSets && !hasUnseen.contains(setId)) return nullptr;
    auto* tab = mLoopListView_Tab->Take<StickerViewTabObj>("TapBtn");
    tab->GetObject().SetName(std::to_string(index));
    tab->SetData(setId, IsSpeechMode(), setId != AllSets && hasUnseen.at(setId));
    tab->Seleced(setId == SelectedTabID);
    return tab;
}

void StickerViewController::onClickTab(long setId) {
    SelectedTabID = setId;
    // Rows out of view need no change here, because onGetTabItemByIndex compares with
    // SelectedTabID when it builds them.
    for (Ref<Object> row : mLoopListView_Tab->ShownRows()) {
        Ref<StickerViewTabObj> tab = row->Get<StickerViewTabObj>();
        tab->Seleced(tab->SetID == setId);
    }
    setDataList = IsSpeechMode() ? CItemManager::GetSpeechBubbleSetList(setId) : CItemManager::GetStickerSetList(setId);
    mLoopListView->SetCount(RowsFor(int(setDataList.size()), ItemCountPerRow));
    if (!setDataList.empty()) mLoopListView->MoveTo(0);
    EmptyScroll->SetActive(setDataList.empty());
    // AllSets is 0, so choosing the tab of all sets updates no set's mark.
    if (setId > 0) CCosmeticManager::Instance().UpdateRedDotStickerSpeech(IsSpeechMode() ? COSMETIC_SPEECH : COSMETIC_STICKER, setId);
}

Component* StickerViewController::onGetItemByIndex(int row) {
    if (row < 0) return nullptr;
    auto* cells = mLoopListView->Take<StickerViewScrollBigSlot>(IsSpeechMode() ? "BubbleItemBigSlot" : "StickerItemBigSlot");
    cells->GetObject().SetName(std::to_string(row));
    using enum StickerViewScrollItem::ScrollItemType;
    // With 14 items, row 2 starts at index 12: its first two cells show items 12 and 13, and the
    // others get null and hide.
    int index = row * ItemCountPerRow;
    for (Ref<StickerViewScrollItem> cell : cells->ItemList) {
        cell->SetData(IsSpeechMode() ? SPEECH : STICKER, index < std::ssize(setDataList) ? setDataList[index] : nullptr);
        ++index;
    }
    return cells;
}

// The stickers of the page.

static bool HasStickerNear(const std::vector<CosmeticStickerData>& placed, StickerPair place) {
    // The places that PlaceForNewSticker tries are at least 150 apart, so a sticker exactly on one
    // of them does not block its neighbours.
    constexpr float LeastDistance = 130;
    return std::ranges::any_of(placed, [place](const CosmeticStickerData& sticker) {
        return (Vec2(sticker.position.x, sticker.position.y) - Vec2(place.x, place.y)).Length() < LeastDistance;
    });
}

// Returns a free place on either side of the member, from the head down, or the lowest one.
static StickerPair PlaceForNewSticker(const std::vector<CosmeticStickerData>& placed) {
    // This makes ten places: y runs through 300, 150, 0, -150 and -300, and in each row x is first
    // -340, then 340. If none is free, the last one tried, (340, -300), is returned all the same.
    constexpr float FromMiddle = 340, Top = 300, RowHeight = 150;
    constexpr int Rows = 5;
    StickerPair place;
    for (int row = 0; row < Rows; ++row)
        for (float x : {-FromMiddle, FromMiddle}) {
            place = {x, Top - RowHeight * float(row)};
            if (!HasStickerNear(placed, place)) return place;
        }
    return place;
}

void StickerViewController::AddSticker(const CItemAttr& item) {
    Ref<Page> page = Page::Current();
    if (!page) return;
    // The count before the new sticker also becomes its depth: the first sticker gets 0, and one
    // that joins three others gets 3.
    int count = int(page->GetStickers().size());
    if (count == CDefines::GetConfigureValue(CONFIGURE_TYPE::STYLING_STICKER_MAX))
        return Toast::MakeTextForContent(GetString("Styling_Popup_Sticker_Max"));
    CCosmeticManager& model = CCosmeticManager::Instance();
    model.isChangeStickersInfo = true;
    page->PlaceSticker({.gdid = item.Index, .position = PlaceForNewSticker(page->ReadStickers()), .scale = {1, 1}, .depth = count});
    // This must follow PlaceSticker, so that change_sticker_Data includes the new sticker.
    CCosmeticCanvasManager::Instance()->ReadPage();
    CCosmeticCanvasManager::Instance()->ActivationClothesSystemButton();
}

void StickerViewController::ClickStickerSelected(Ref<CosmeticStickerObj> sticker) {
    if (!Page::Current()) return;
    // This deselects the given sticker too, so a caller that wants it selected has to do that
    // afterwards.
    AllStickerUndo();
    sticker->GetObject().ToFront();
    // ReadPage follows ToFront, so that the records are read from the page in its new order.
    CCosmeticCanvasManager::Instance()->ReadPage();
    ActiveSpeechDelBtn(false);
}

void StickerViewController::AllStickerUndo() {
    Ref<Page> page = Page::Current();
    if (!page) return;
    for (Ref<CosmeticStickerObj> sticker : page->GetStickers()) sticker->Selected(false);
}

void StickerViewController::DeleteSticker(Ref<CosmeticStickerObj> sticker) {
    Ref<Page> page = Page::Current();
    if (!page) return;
    AllStickerUndo();
    // The sticker must leave the page before GetStickers is called below. Otherwise it could be
    // picked for selection again, or keep the edit mode open as the last one.
    sticker->GetObject().DetachAndDestroy();
    CCosmeticManager::Instance().isChangeStickersInfo = true;
    std::vector<Ref<CosmeticStickerObj>> remaining = page->GetStickers();
    // The edit mode ends with the last sticker. Until then, the selection passes to the last one
    // in the list.
    if (remaining.empty()) CCosmeticCanvasManager::Instance()->HideStickerEditMode();
    else remaining.back()->Selected(true);
}

// The speech bubble of the page.

void StickerViewController::AddSpeech(long type) {
    Ref<Page> page = Page::Current();
    if (!page) return;
    CCosmeticManager& model = CCosmeticManager::Instance();
    CosmeticSpeechData equipped = model.CurrentMember()->equip_cosmetic_speech_Data;
    // Brings the bubble's present texts into the model before they are taken over. Without this, a
    // text changed since the last read would be lost.
    CCosmeticCanvasManager::Instance()->ReadPage();
    CosmeticSpeechData speech = model.GetClothesSpeechDataSendToServer();
    speech.Type_ = int(type);
    // A text of nothing but blanks counts as empty, and the member's equipped text takes its
    // place.
    if (Trimmed(speech.Nick).empty()) speech.Nick = equipped.Nick;
    if (Trimmed(speech.Txt).empty()) speech.Txt = equipped.Txt;
    page->PlaceBubble(speech);
    ActiveSpeechDelBtn(true);
    CCosmeticCanvasManager::Instance()->UpdateClothesSystemButton();
}

void StickerViewController::DeleteSpeech() {
    Ref<Page> page = Page::Current();
    if (!page) return;
    page->RemoveBubble();
    // This stores a default record. ReadPage does not overwrite it as long as the page has no
    // bubble.
    CCosmeticManager::Instance().change_speech_Data.emplace();
    CCosmeticManager::Instance().isChangeSpeechsInfo = true;
    CCosmeticCanvasManager::Instance()->UpdateClothesSystemButton();
}

void StickerViewController::ActiveSpeechDelBtn(bool isShown) {
    Ref<Page> page = Page::Current();
    if (page && page->GetBubble()) page->GetBubble()->ShowDeleteButton(isShown);
}

Async<> StickerViewController::AllDelete() {
    Ref<Page> page = Page::Current();
    // The mode is read once, before the popup, so that the answer applies to the kind the player
    // was asked about, even if the mode changes meanwhile.
    bool isBubble = IsSpeechMode();
    // With nothing to delete, the player is not asked.
    if (!page || (isBubble ? !page->GetBubble() : page->GetStickers().empty())) co_return;
    const char* question = isBubble ? "Styling_Popup_ClearTextbox" : "Styling_Popup_ClearSticker";
    if (!co_await CPopupManager::ShowTwoButton(question, "Common_Cancel", "Common_OK")->Confirmed()) co_return;
    // DeleteSpeech sets its own flag and updates the buttons, so the steps below are for stickers
    // alone.
    if (isBubble) co_return DeleteSpeech();
    page->RemoveStickers();
    CCosmeticManager::Instance().isChangeStickersInfo = true;
    CCosmeticCanvasManager::Instance()->UpdateClothesSystemButton();
}

} // namespace game
