/*
 * Drives the archive's tabs and its two scrolling lists. Selecting a tab sets the screen's curTab,
 * empties DefaultScroll and starts a routine that fetches or copies the entries and then sets the
 * number of rows; the list asks back for each row, and curTab decides which entries supply it.
 * ChannelScroll shows the videos of one opened channel in the same way. The entries are copies of
 * the model's lists, so rows stay valid while the model empties its own for a new request. Pulling
 * down the random selection runs through mLoadingStatus, from None over WaitRelease to WaitLoad.
 */
#include "game/collections/archive/archive_ui.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/collections/archive/archive_slots.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/ui/widgets/tab_controller.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(ArchiveUI, Component, FIELD(screen, "."), FIELD(TabControl, "SafeArea/CategoryTab/Tabs"),
         FIELD(DefaultScroll, "SafeArea/Scroll View"), FIELD(ChannelScroll, "SafeArea/Channel/Scroll View"), FIELD(mLoadingItemHeight));

// Gives a list the rows for so many entries, from its top.
static void Rebuild(Ref<ListView> list, size_t entries) {
    list->Reset();
    list->SetCount(RowsFor(int(entries), ArchiveUI::NUMBER_PER_ROW));
}

void ArchiveUI::Show() {
    // The callbacks that supply the rows are bound before the lists are first built.
    DefaultScroll->Bind(this, &Self::onGetItemByIndex);
    ChannelScroll->Bind(this, &Self::OnGetChanneListItemByIndex);
    Rebuild(DefaultScroll, 0);
    Rebuild(ChannelScroll, 0);
    DefaultScroll->SetActive(true);
    ChannelScroll->SetActive(false);
    TabControl->SetTabName({"Archive_UI_Tab_Random", "Archive_UI_Tab_Channel", "Archive_UI_Tab_Bookmark"});
}

void ArchiveUI::InitObserve() {
    DefaultScroll->dragBegan.Bind(this, [this] { isDrag = true; });
    DefaultScroll->scrolled.Bind(this, &Self::OnDraging);
    DefaultScroll->dragEnded.Bind(this, &Self::OnEndDrag);
    TabControl->SelectedTabIndex.BindChanges(this, [this](int index) {
        // A refused request sets NoTab itself, and this notification must not be taken for a tab
        // to load.
        if (index == TabController::NoTab) return;
        // Tab indexes start at 0 and ArchiveTab's values at 1, so index 1 becomes ArchiveTab(2).
        // The screen must be told first, because the next line and the row callbacks read its
        // curTab.
        screen->SetTabData(ArchiveTab(index + 1));
        InitScroll(screen->curTab);
    });
}

// The reverse of the step in InitObserve: value 3 selects index 2. A value of 0 would give -1 and
// is raised to the first tab.
void ArchiveUI::SelectTab(ArchiveTab tab) { TabControl->SelectTab(std::max(int(tab) - 1, 0)); }

// Starting the routine anew drops the answer that an earlier tab still waits for.
void ArchiveUI::InitScroll(ArchiveTab tab) {
    // Also ends the WaitLoad state of a refresh, without which the selection could not be pulled
    // again.
    mLoadingStatus = LoadingTipStatus::None;
    Rebuild(DefaultScroll, 0);
    screen->ShowNotice(false);
    filling = FillDefaultList(tab);
}

Async<> ArchiveUI::FillDefaultList(ArchiveTab tab) {
    try {
        if (tab == ArchiveTab::RANDOM) {
            // The random selection is taken from the model without a request, so it shows what the
            // last SendArchiveTop left there.
            archiveItemList = CArchiveDataManager::Instance().ArchiveTopList;
            Rebuild(DefaultScroll, archiveItemList.size());
        } else if (tab == ArchiveTab::CHANNEL) {
            co_await CArchiveDataManager::SendChannlTop();
            channelList = CArchiveDataManager::Instance().ChannelTopList;
            Rebuild(DefaultScroll, channelList.size());
        } else if (tab == ArchiveTab::BOOKMARK) {
            co_await CArchiveDataManager::SendFavoriteList();
            ShowFavorites();
        }
    } catch (const PacketException&) {
        TabControl->SelectedTabIndex = TabController::NoTab; // The list stays empty, and a tap on this tab asks again.
    }
}

void ArchiveUI::ShowFavorites() {
    favoriteList = CArchiveDataManager::Instance().FavoriteList;
    Rebuild(DefaultScroll, favoriteList.size());
    screen->ShowNotice(favoriteList.empty());
}

void ArchiveUI::ShowChannelList() {
    DefaultScroll->SetActive(false);
    ChannelScroll->SetActive(true);
    // Copies what the model holds now, so SendChannlList must have finished for the wanted channel
    // before this is called.
    channelItemList = CArchiveDataManager::Instance().ChannelList;
    Rebuild(ChannelScroll, channelItemList.size());
}

static void ReplaceEntry(std::vector<ArchiveEntry>& entries, ArchiveEntry video, Ref<ListView> list) {
    // The lists can hold separate entries for one video, so it is matched by gdid and the entry
    // itself is swapped. A list without the video is left alone and not redrawn.
    auto found = std::ranges::find(entries, video->gdid, &ArchiveInfo::gdid);
    if (found == entries.end()) return;
    *found = video;
    list->Refresh();
}

// A channel's page stays open when the tab changes, so it is brought up to date under every tab.
void ArchiveUI::UpdateScroll(ArchiveEntry video) {
    if (!video) return;
    if (ChannelScroll->GetObject().IsActive()) ReplaceEntry(channelItemList, video, ChannelScroll);
    if (screen->curTab == ArchiveTab::RANDOM) ReplaceEntry(archiveItemList, video, DefaultScroll);
    bool isTabRefused = TabControl->SelectedTabIndex == TabController::NoTab; // Which favourites there are is unknown then.
    // A change can add or remove a favourite, so the whole list is copied again and its rows are
    // counted anew, where the other lists only swap one entry.
    if (screen->curTab == ArchiveTab::BOOKMARK && !isTabRefused) ShowFavorites();
}

// The rows.

template <class Row, class Entry>
static Component* FillRow(Ref<ListView> list, const char* rowTemplate, const std::vector<Entry>& entries, int row) {
    // With 3 slots to a row and 7 entries, row 2 starts at index 6, fills one slot and hides two,
    // and row 3 would start at 9 and gives null. ItemList must hold NUMBER_PER_ROW slots, or
    // entries would be skipped or shown twice.
    int index = row * ArchiveUI::NUMBER_PER_ROW;
    if (row < 0 || index >= std::ssize(entries)) return nullptr;
    Row* slots = list->Take<Row>(rowTemplate);
    for (auto slot : slots->ItemList) {
        slot->SetActive(index < std::ssize(entries));
        if (index < std::ssize(entries)) slot->SetData(entries[index]);
        ++index;
    }
    return slots;
}

static Component* VideoRow(Ref<ListView> list, const std::vector<ArchiveEntry>& videos, int row) {
    return FillRow<ArchiveDefaultSlotList>(list, "ThumbnaiBox_List", videos, row);
}

// Three tabs share this one list, so the row count set by Rebuild must belong to the entries of
// curTab.
Component* ArchiveUI::onGetItemByIndex(int row) {
    switch (screen->curTab) {
        case ArchiveTab::RANDOM: return OnGetRandomItemByIndex(row);
        case ArchiveTab::CHANNEL: return OnGetChannelItemByIndex(row);
        case ArchiveTab::BOOKMARK: return OnGetFavoriteItemByIndex(row);
        default: return nullptr;
    }
}

Component* ArchiveUI::OnGetRandomItemByIndex(int row) { return VideoRow(DefaultScroll, archiveItemList, row); }

Component* ArchiveUI::OnGetFavoriteItemByIndex(int row) { return VideoRow(DefaultScroll, favoriteList, row); }

Component* ArchiveUI::OnGetChannelItemByIndex(int row) {
    return FillRow<ArchiveChannelSlotList>(DefaultScroll, "ChannelBox_List", channelList, row);
}

Component* ArchiveUI::OnGetChanneListItemByIndex(int row) { return VideoRow(ChannelScroll, channelItemList, row); }

// Pulling the random selection down refreshes it.
bool ArchiveUI::CanPullToRefresh() const {
    // WaitLoad bars a second pull while an answer is awaited, and a negative FirstShown bars a
    // list that has no row to show.
    return screen->curTab == ArchiveTab::RANDOM && mLoadingStatus != LoadingTipStatus::WaitLoad && DefaultScroll->FirstShown() >= 0;
}

void ArchiveUI::OnDraging() {
    if (!isDrag || !CanPullToRefresh() || !DefaultScroll->ShownRow(0)) return;
    // Pulling down makes the overscroll negative. With a height of 100, -120 arms the refresh and
    // -80 disarms it, so the player can still push the list back before letting go.
    mLoadingStatus = DefaultScroll->Overscroll().y < -mLoadingItemHeight ? LoadingTipStatus::WaitRelease : LoadingTipStatus::None;
}

void ArchiveUI::OnEndDrag() {
    // The exchange comes first so that the drag is over even when one of the other conditions ends
    // the method.
    if (!std::exchange(isDrag, false) || !CanPullToRefresh() || mLoadingStatus != LoadingTipStatus::WaitRelease) return;
    // Set before the request starts, so a further pull can't start another one.
    mLoadingStatus = LoadingTipStatus::WaitLoad;
    RunWhileAlive(Refresh());
}

Async<> ArchiveUI::Refresh() {
    if (!co_await IsGranted(CArchiveDataManager::SendArchiveTop())) {
        // The request emptied the model's list, but archiveItemList still holds the selection on
        // display.
        CArchiveDataManager::Instance().ArchiveTopList = archiveItemList; // An empty list could never be pulled again.
        mLoadingStatus = LoadingTipStatus::None;
        co_return;
    }
    // The player may have changed tabs during the wait. The new selection then stays in the model
    // until the random tab is opened, and the tab change has already reset mLoadingStatus.
    if (screen->curTab == ArchiveTab::RANDOM) InitScroll(ArchiveTab::RANDOM);
}

} // namespace game
