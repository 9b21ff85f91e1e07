/*
 * Groups loose entries into styling sets and shows them as a grid and as pages to swipe through.
 * SetData rebuilds `_setList`, and both views index into it, so the grid, the pages and the counts
 * keep the same order and filter. Each filling also adds its entries to `listedEntries`, which
 * Release marks as seen. OpenDetailView finds its page by comparing pointers, so it needs a set
 * taken from the present `_setList`.
 */
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_set_list_ui.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/app/system/sys_defines.h"
#include "game/collections/collection_widgets.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_detail_set_info_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_set_list_item_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/player/items/item_manager.h"
#include "game/publisher/crash_report.h"
#include "game/ui/widgets/list_item_container.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using SetList = PictorialBookCosmeticSetListUI;

DESCRIBE(PictorialBookCosmeticSetListUI, Component, FIELD(_loopListView, "ScrollView"), FIELD(_detailListView), FIELD(_infoTop));
DESCRIBE(PictorialBookCosmeticDetailListUI, Component);

constexpr int SetsPerRow = 3;
// The piece with this SubType stands for its whole set, so that BuildSets starts a set from one
// piece and not from each.
constexpr int FirstPieceOfSet = 1;

static bool IsPieceOfSet(const CollectionData& entry) { return entry.Type == int(PictorialBook::COSMETIC_TYPE::SET); }

static MEMBER_TYPE OwnerOf(const CollectionData& entry) { return CItemManager::GetItemMemberType(ITEM_TYPE::COSMETIC, entry.ItemIndex); }

// The members number their sets separately, so in the whole group a number alone does not name a set.
static SetList::Set SetStartingWith(const CollectionData& first, const CollectionList& entries) {
    // Owner and number together are the key. If two members both have a set 5, a first piece of
    // one member gathers only that member's pieces.
    auto set = std::make_shared<MemberCollectData>(MemberCollectData{.memberType = OwnerOf(first), .uniqueNum = first.UniqNum});
    for (const auto& entry : entries)
        if (IsPieceOfSet(*entry) && entry->UniqNum == first.UniqNum && OwnerOf(*entry) == set->memberType) set->dataList.push_back(entry);
    return set;
}

static bool HasAllParts(const MemberCollectData& set) {
    const CItemSet* definition = ItemSetOf(set);
    // A definition with 5 parts and only 4 matching entries fails, and so does an unknown set.
    return definition && definition->Set_Item_ID_Dic.size() == set.dataList.size();
}

// A step that fails is reported, and the next one runs all the same.
template <class F> static void TryStep(const char* crashLog, F step) {
    try {
        step();
    } catch (const std::exception& error) {
        CCorvaneCrashReport::ReportCrashLog(crashLog, error.what());
    }
}

std::vector<SetList::Set> SetList::BuildSets(const MemberCollectData& entries, long groupId) {
    std::vector<Set> sets;
    for (const auto& first : entries.dataList) {
        // A set whose first piece is missing from the entries is never started, even if its other
        // pieces are there.
        if (!IsPieceOfSet(*first) || first->SubType != FirstPieceOfSet || !IsMember(OwnerOf(*first))) continue;
        Set set = SetStartingWith(*first, entries.dataList);
        // The filter for unfinished sets is applied here, because the share is known only once the
        // set is gathered.
        bool isFilteredOut = groupId == COLLECTING_TAG_INDEX && set->CollectedShare() >= 1;
        if (HasAllParts(*set) && !isFilteredOut) sets.push_back(set);
    }
    // Tovik leads, as in the member tabs.
    auto order = [](const Set& set) { return std::tuple(set->memberType != MEMBER_TYPE::MEMBER_TOVIK, set->memberType, set->uniqueNum); };
    // The tuple compares from left to right and false sorts before true, so Tovik's sets come
    // first, then the others by member value, and each member's sets by number.
    std::ranges::stable_sort(sets, {}, order);
    return sets;
}

// The grid.

void SetList::Initialize() {
    _loopListView->Bind(this, &Self::RowAt);
    _infoTop->Find("BtnClose")->Get<Button>()->Bind(this, &Self::OnCloseTapped, ShortRest);
}

void SetList::SetData(const MemberCollectData& entries, long groupId) {
    _setList = BuildSets(entries, groupId);
    // This adds to earlier fillings and does not replace them, so sets listed under another tab or
    // filter are still marked when the page is released.
    for (const Set& set : _setList) std::ranges::copy(set->dataList, std::back_inserter(listedEntries.dataList));
    RefillFromStart(*_loopListView, RowsFor(GetItemSetListTotalCount(), SetsPerRow));
}

int SetList::GetItemSetListCompleteCount() const {
    return int(std::ranges::count_if(_setList, [](const Set& set) { return set->CollectedShare() >= 1; }));
}

Component* SetList::RowAt(int row) {
    auto* container = _loopListView->Take<ListItemContainer>("CosmeticSetListItemContainer");
    for (int column = 0; column < SetsPerRow; ++column) {
        // With 7 sets, row 2 covers indexes 6 to 8: only its first cell is shown, and the other
        // two are hidden. A reused row may have cells hidden from before, so each cell is switched
        // both ways.
        int index = row * SetsPerRow + column;
        Ref<Object> cell = container->GetObject().Child(column);
        cell->SetActive(index < GetItemSetListTotalCount());
        if (cell->IsActiveSelf()) cell->Get<PictorialBookCosmeticSetListItemUI>()->SetData(_setList[index]);
    }
    return container;
}

void SetList::Release() {
    // The entries must be marked before the next line drops them.
    PictorialBookManager::MarkSeen(listedEntries);
    listedEntries = {};
    for (Ref<ListView> list : {_loopListView, _detailListView})
        if (list->IsSetUp()) list->Reset();
    _setList.clear();
}

// The detail view.

void SetList::OpenDetailView(Set set) {
    _detailListView->GetObject().GetOrAdd<PictorialBookCosmeticDetailListUI>();
    TryStep("Detail list view's parent is null.", [this] {
        _detailListView->GetObject().Parent().SetActive(true);
        _infoTop->SetActive(true);
    });
    TryStep("Initialize detail view failed.", [this] { InitDetailView(); });
    // The page callback has to be bound before this step sets the count. A set that is not listed
    // gives an index equal to the total, for which ShowTitleOf leaves the title unchanged.
    TryStep("Reset detail view failed.", [&] { ShowDetailPage(int(std::ranges::find(_setList, set) - _setList.begin())); });
}

void SetList::InitDetailView() {
    if (_detailListView->IsSetUp()) return;
    _detailListView->Bind(this, &Self::PageAt);
    _detailListView->dragBegan.Bind(this, &Self::OnDetailDragBegan);
    _detailListView->rested.Bind(this, &Self::ShowTitleOf);
    // On a screen that is taller than the reference, the pages' backgrounds are wider than the pages, and need room between them.
    Vec2 canvas = _detailListView->GetObject().GetSize();
    // If the ratio were 0.6, a canvas 1000 wide and 2000 high would give 1200 - 1000 = 200. At a
    // height of 1500 the result is -100, which is held at 0 so that pages do not overlap.
    _detailListView->gap = std::max(canvas.y * CSysDefines::ResolutionRatio - canvas.x, 0.f);
}

void SetList::ShowDetailPage(int index) {
    _detailListView->SetCount(GetItemSetListTotalCount());
    _detailListView->SnapTo(index, true);
    ShowTitleOf(index);
}

Component* SetList::PageAt(int index) {
    auto* page = _detailListView->Take<PictorialBookCosmeticDetailSetInfoUI>("DetailSlot");
    Object& object = page->GetObject();
    // A page takes the list's width, so that one page fills the view, and keeps its own height.
    object.SetSize({_detailListView->GetObject().GetSize().x, object.GetPlacement().size.y});
    // SetData fills only slots that exist, so this must come first. On a reused page that still
    // has its slots it does nothing.
    page->Initialize();
    page->SetData(_setList.at(index));
    return page;
}

void SetList::OnDetailDragBegan() {
    // The title belongs to one page, so it hides while pages move, and ShowTitleOf brings it back
    // at rest. A single set has no other page to move to, so its title stays.
    if (GetItemSetListTotalCount() != 1) _infoTop->SetActive(false);
}

void SetList::ShowTitleOf(int index) {
    if (index >= 0 && index < GetItemSetListTotalCount()) ShowSetTitle(*_infoTop, *_setList[index]);
    // The bar returns even for an index out of range, because a drag may have hidden it.
    _infoTop->SetActive(true);
}

// The back action set by ActivationDetailSetInfo also restores the frame and the header, which
// CloseDetailView alone would not do.
void SetList::OnCloseTapped() { PictorialBookCosmeticUI::RunBackAction(); }

void SetList::CloseDetailView() {
    _detailListView->GetObject().Parent().SetActive(false);
    _infoTop->SetActive(false);
}

void PictorialBookCosmeticDetailListUI::OnPause(bool isPaused) {
    Ref<ListView> list = GetObject().Get<ListView>();
    // The call comes on pausing as well as on resuming, and only resuming snaps. A list that is
    // not set up has no page to snap to.
    if (!isPaused && list->IsSetUp()) list->SnapTo(list->nearest, true);
}

} // namespace game
