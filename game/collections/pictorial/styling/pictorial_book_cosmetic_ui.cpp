/*
 * Runs the styling page: it holds the selected member, switches between the set list and the
 * collection list, and routes the back action. Open loads and filters `_selectMemberData`, and
 * OpenItemSetList then groups it into sets, so a new member or filter must pass through both in
 * that order. The back action is one shared place, held by the closet or the collections canvas:
 * opening a set replaces it, and returning restores it. Release clears `isInitialized`, which
 * makes the next Open set the page up again.
 */
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/member_card_tab.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/pictorial/pictorial_book_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_collection_list_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_set_list_ui.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/widgets/widget_steps.h"
#include <set>

namespace game {
using StylingPage = PictorialBookCosmeticUI;
using enum COLLECTION_PAGE_TYPE;

DESCRIBE(PictorialBookCosmeticUI, Component, FIELD(SliderObejct, "Bg/Parts/Slider"), FIELD(SliderCountObj, "Bg/Parts/Count"),
         FIELD(SliderMaxObj, "Bg/Parts/Max"), FIELD(CollectMemeberNameObject, "Bg/Parts/Name"), FIELD(SetItemButton, "Tab/Sets"),
         FIELD(CollectionButton, "Tab/Collections"), FIELD(CategoryScroll, "CategoryScroll"), FIELD(RedDot, "Tab/Collections/NewIcon"),
         FIELD(BgObject, "Bg"), FIELD(BGObject, "BG"), FIELD(_collectionTitle, "CollectionTitle"), FIELD(tabBar, "Tab"),
         FIELD(_csCollectInfo, "00_CollectInfo"), FIELD(_csSetList, "01_SetList"), FIELD(_collectionUI, "02_CollectionList"));

// The extra tab makes the tab count one more than the member count.
constexpr int MemberTabCount = MemberCount + 1; // The first is the whole group.

static std::string NameKeyOf(MEMBER_TYPE member) {
    constexpr int FirstNameKey = 8;
    // MEMBER_BEXO gives "Common_Item_Name_8", and the member whose value is one higher gives
    // "Common_Item_Name_9". The keys must therefore follow the order of the enum.
    return Format("Common_Item_Name_{0}", FirstNameKey + int(member) - int(MEMBER_TYPE::MEMBER_BEXO));
}

static std::set<long> PartsOfHashtag(long groupId) {
    std::set<long> parts;
    // A set id without a definition is skipped, and a part shared by several sets is kept once.
    for (long setId : HashTagDataManager::GetSetID_ListByGroupID(groupId))
        if (const CItemSet* set = CItemManager::GetItemSetInfo(setId))
            parts.insert(set->Set_Item_ID_Dic.begin(), set->Set_Item_ID_Dic.end());
    return parts;
}

// The filter for what is not completed needs whole sets, so the set list applies that one.
static void RemoveFiltered(CollectionList& entries, long groupId) {
    // Smaller ids pass every entry through unchanged.
    if (groupId < COMPLETE_TAG_INDEX) return;
    if (groupId == COMPLETE_TAG_INDEX) {
        // Dropping unowned pieces is enough to leave only completed sets: a set of 5 with 4 owned
        // arrives at BuildSets with 4 entries, and is rejected there for lacking a part.
        std::erase_if(entries, [](const auto& entry) { return !entry->isActive; });
        return;
    }
    std::set<long> parts = PartsOfHashtag(groupId);
    // An entry stays if its item belongs to at least one set of the hashtag.
    std::erase_if(entries, [&](const auto& entry) { return !parts.contains(entry->ItemIndex); });
}

void StylingPage::SetBackAction(Callback action) {
    // The closet is preferred, and the collections canvas is used only without it. RunBackAction
    // must ask in the same order, or it would run the action of the other canvas.
    if (Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance()) closet->_BackEvent = action;
    else if (Ref<CCollectionsCanvasManager> collections = CCollectionsCanvasManager::Instance()) collections->_BackEvent = action;
}

void StylingPage::RunBackAction() {
    if (Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance()) closet->BackEventProcess();
    else if (Ref<CCollectionsCanvasManager> collections = CCollectionsCanvasManager::Instance()) collections->BackEventProcess();
}

// Opening.

void StylingPage::OnWake() { CCosmeticManager::Instance().CollectionRewardWaits.Bind(this, &Self::SetReddot); }

void StylingPage::Initialize() {
    // This must be set before Open is called below, because Open calls Initialize while the flag
    // is false, and the two would call each other without end.
    isInitialized = true;
    SetActive(true);
    RedDot->SetActive(false);
    current_page = SET_PAGE;
    _csCollectInfo->Initialize();
    _csCollectInfo->FilterChanged.Bind(this, &Self::OnFilterChanged);
    _csSetList->Initialize();
    _collectionUI->Initialize(this);
    PictorialBookManager::SetActiveCollectionList();

    // The member has to be known before the tabs are made, since MemberTabAt reads it to mark the
    // selected one.
    _eMemberType = CCosmeticManager::GetCurrentMemberType();
    Open(_eMemberType, GetHashOption());
    OpenItemSetList(NoStylingFilter);
    CollectMemeberNameObject->SetText(GetString(NameKeyOf(_eMemberType)));
    InitTopButtons();
    CategoryScroll->Bind(this, &Self::MemberTabAt);
    CategoryScroll->SetCount(MemberTabCount);
}

// Loads and filters the entries but leaves the grid as it is; OpenItemSetList fills that from the
// result. MEMBER_NONE stands for the closet's present member.
void StylingPage::Open(MEMBER_TYPE member, long groupId) {
    if (!isInitialized) Initialize();
    SetBackAction({this, &Self::ActionBackEvent});
    if (member == MEMBER_TYPE::MEMBER_NONE) member = CCosmeticManager::GetCurrentMemberType();
    _selectMemberData = PictorialBookManager::GetMemberData(COLLECTION_CATEGORY::COSMETIC, member);
    // The filter removes entries from the page's own list, so each change of filter has to start
    // from a newly loaded one.
    RemoveFiltered(_selectMemberData.dataList, groupId);
    _csCollectInfo->Open(member);
    ShowOwnedParts();
}

// This bar always shows the closet's member, whichever tab is selected.
void StylingPage::ShowOwnedParts() {
    int owned = CCosmeticManager::GetCosmeticPartsCurrentCount(), all = CCosmeticManager::GetCosmeticPartsMaxCount();
    SliderCountObj->SetText(std::to_string(owned));
    SliderMaxObj->SetText(Format("/{0}", all));
    // With 30 of 120 parts the bar stands at 0.25, and with a maximum of 0 it is empty, as the
    // division then gives 0.
    ShowShare(*SliderObejct, DivideOrZero(float(owned), float(all)));
}

void StylingPage::OpenItemSetList(long groupId) {
    _csSetList->Open();
    _csSetList->SetData(_selectMemberData, groupId);
    _csCollectInfo->Open();
    BgObject->SetActive(true);
    BGObject->SetActive(true);
    // The counts are those of the filtered sets, so they can be read only after SetData has
    // rebuilt the list.
    _csCollectInfo->SetCountInfo({_csSetList->GetItemSetListCompleteCount(), _csSetList->GetItemSetListTotalCount()});
}

void StylingPage::ShowSets(long groupId) {
    Open(_eMemberType, groupId);
    OpenItemSetList(groupId);
}

void StylingPage::ChangeCollectionList(long groupId) { _collectionUI->ChangeCollectionList(_eMemberType, groupId); }

void StylingPage::SetCountInfo(CollectCount count) {
    _csCollectInfo->SetCountInfo(count);
    _csCollectInfo->SetTitleCollection(_eMemberType);
}

// The two top buttons, the filter and the member tabs.
void StylingPage::InitTopButtons() {
    ShowTopButtons(SET_PAGE);
    SetItemButton->Bind(this, [this] { OnTopButton(SET_PAGE); }, ShortRest);
    CollectionButton->Bind(this, [this] { OnTopButton(COLLECTION_PAGE); }, ShortRest);
}

void StylingPage::OnTopButton(COLLECTION_PAGE_TYPE page) {
    bool showsSets = page == SET_PAGE;
    // A tap on the button of the page already shown does nothing, not even a sound.
    if (page != current_page) {
        current_page = page;
        CSoundManager::PlayTouchSound();
        ShowTopButtons(page);
        if (showsSets) {
            // The sets are built again because the member or filter may have changed while the
            // collections were shown, and OnFilterChanged refreshes only the current page.
            ShowSets(GetHashOption());
            _collectionUI->Close();
        } else {
            _csSetList->Close();
            _collectionUI->Open();
        }
    }
}

void StylingPage::ShowTopButtons(COLLECTION_PAGE_TYPE page) {
    SetItemButton->SetOn(page == SET_PAGE);
    CollectionButton->SetOn(page == COLLECTION_PAGE);
}

long StylingPage::GetHashOption() const { return _csCollectInfo->GetCurrentHashOption(); }

void StylingPage::OnFilterChanged(long groupId) {
    if (current_page == SET_PAGE) ShowSets(groupId);
    if (current_page == COLLECTION_PAGE) ChangeCollectionList(groupId);
}

Component* StylingPage::MemberTabAt(int index) {
    auto* tab = CategoryScroll->Take<MemberCardTab>("Cosmetic_MemberTab");
    tab->Init();
    tab->SetData(index, _eMemberType, {this, &Self::OnBtnSelectMember}, true);
    return tab;
}

void StylingPage::OnBtnSelectMember(MEMBER_TYPE member) {
    if (member == _eMemberType) return;
    _eMemberType = member;
    // The new member is shown under the filter that is already chosen. `_eMemberType` must be set
    // before this, because both lists are filled from it.
    OnFilterChanged(GetHashOption());
    // Only tabs on screen need the new mark now; a tab that scrolls in later takes it from
    // `_eMemberType` in MemberTabAt.
    for (Ref<Object> tab : CategoryScroll->ShownRows()) tab->Get<MemberCardTab>()->SetActive(member);
}

// The detail view.

void StylingPage::ShowFrame(bool isShown) {
    // `BgObject` and `BGObject` are two separate objects, "Bg" and "BG", so both have to be
    // switched.
    for (Ref<Object> part : {tabBar, BgObject, BGObject, _collectionTitle}) part->SetActive(isShown);
    _csSetList->SetActive(isShown);
    _csCollectInfo->SetActive(isShown);
    CategoryScroll->SetActive(isShown);
}

void StylingPage::ActivationDetailSetInfo(std::shared_ptr<MemberCollectData> set) {
    ShowFrame(false);
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    // From here on, back leaves the detail view and not the whole styling page.
    SetBackAction({this, &Self::ReturnFromDetail});
    _csSetList->OpenDetailView(set);
}

void StylingPage::ReturnFromDetail() {
    // The header is shown here and not in DisabledDetailSetInfo, because CloseDetailSetInfo also
    // calls that method and has shown the header itself by then.
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB);
    _csSetList->CloseDetailView();
    DisabledDetailSetInfo();
}

void StylingPage::DisabledDetailSetInfo() {
    SetBackAction({this, &Self::ActionBackEvent});
    ShowFrame(true);
}

// Closing.

void StylingPage::ActionBackEvent() {
    // While a reward movie plays, back ends only the movie. The page stays open and its back
    // action stays set, so the next back closes the page.
    if (_collectionUI->IsPlayingRewardMovie()) return _collectionUI->CloseVideoPlayer();
    Release();
    Close();
    // The action is cleared before the book or the closet's menu is shown, so one that they set is
    // not wiped out.
    SetBackAction({});
    if (Ref<PictorialBookUI> book = GetObject().InParents<PictorialBookUI>()) book->OpenMenu_MainSelect();
    else if (Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance()) closet->SetCosmeticDefaultMenuStatus(true);
}

void StylingPage::Release() {
    isInitialized = false;
    _selectMemberData = {};
    // Releasing the set list also marks the listed sets as seen, so their new marks are settled on
    // leaving the page and not on each change of tab.
    _csSetList->Release();
    _collectionUI->Release();
    if (CategoryScroll->IsSetUp()) CategoryScroll->Reset();
}

// Hides the page and drops its entries but leaves `isInitialized` alone; ActionBackEvent therefore
// calls Release first.
void StylingPage::Close() {
    _selectMemberData = {};
    SetActive(false);
    _collectionUI->Close();
}

} // namespace game
