// The list of the friends screen: its rows, its empty views, and the gesture that loads the next page.
#include "engine/text/format.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/is_granted.h"
#include "game/social/friends/friend_canvas_manager.h"
#include "game/social/friends/friend_item.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

using enum FRIEND_TAB_TYPE;

// The row prefab must hold this many cells: with fewer, entries would be skipped between rows, and
// with more, some would appear twice.
constexpr int CellsPerRow = 3;

int CFriendCanvasManager::GetNumberOfCells() const { return int(m_FriendManager->ListOf(m_TabType).size()); }

void CFriendCanvasManager::UpDateListView() {
    int cells = GetNumberOfCells();
    m_NewIcon->SetActive(m_FriendManager->Badge > 0);
    SetListItemTotalCount(cells);
    if (cells == 0 && ReportsEmptiness()) EnableNoText();
}

// The friends tab waits for its list, and the find-friends tab for a search hit or a request.
// Received requests count as empty at once, and the Facebook tab never reports anything.
bool CFriendCanvasManager::ReportsEmptiness() const {
    if (m_TabType == FRIEND_LIST) return hasFriendList;
    if (m_TabType == FRIEND_REQUEST) return m_bCheckSearchResult;
    return m_TabType == FRIEND_ACCEPT;
}

// The shown rows are filled again, and register their cells anew.
void CFriendCanvasManager::SetListItemTotalCount(int entries) {
    // Clearing must come before SetCount, because the rows filled from then on register through
    // SaveUIdataFriend. Cleared later, the new cells would be lost.
    m_FriendManager->DicFriendList.clear();
    // Rows are counted, not players: 7 entries need 3 rows, the last with one visible cell.
    mLoopListView->SetCount(RowsFor(entries, CellsPerRow));
    // This comes last because on the find-friends tab the check looks at the cells that have just
    // registered.
    SetAllEnterGiveButton(CheckAllGiveButton());
}

void CFriendCanvasManager::SaveUIdataFriend(const std::string& userID, Ref<CFriendItem> cell) {
    if (cell) m_FriendManager->DicFriendList[userID] = cell;
}

// Recycled cells are included, since one of them may come back for the same friend.
void CFriendCanvasManager::SetEffectOff() {
    for (Ref<FriendCell> cell : mLoopListView->GetObject().AllInChildren<FriendCell>(true)) cell->SetEffectOff();
}

void CFriendCanvasManager::EnableNoText() {
    m_objNoFriend->SetActive(m_TabType == FRIEND_LIST);
    m_objNoAccept->SetActive(m_TabType == FRIEND_ACCEPT);
    m_objNoRequest->SetActive(m_TabType == FRIEND_REQUEST);
    m_objNoImage->SetActive(true);
}

void CFriendCanvasManager::ShowFriendCount(const char* pattern) {
    long most = CDefines::GetConfigureValue(CONFIGURE_TYPE::FRIEND_MAX_FRIEND);
    // A dash stands in until the list has arrived, so that an unloaded list does not read as 0
    // friends.
    std::string friends = hasFriendList ? Format("{0}", m_FriendManager->m_MyFriendList.size()) : "-";
    m_TextFriendsCount->SetText(Format(pattern, friends, most));
}

bool CFriendCanvasManager::CheckAllGiveButton() const {
    if (m_TabType == FRIEND_REQUEST) return !m_FriendManager->DicFriendList.empty();
    // One friend who can still receive points is enough. The Facebook and received-requests tabs
    // always give false.
    return m_TabType == FRIEND_LIST && std::ranges::any_of(m_FriendManager->m_MyFriendList, &CFriendItemInfo::m_bApState);
}

// The accept-all button is never offered.
void CFriendCanvasManager::SetAllEnterGiveButton(bool isUsable) {
    m_obj_AllAccept->SetActive(false);
    m_obj_AllRequest->SetActive(m_TabType == FRIEND_REQUEST);
    // The Facebook tab shows this group too, but only in its unusable form, since
    // CheckAllGiveButton is false there.
    m_obj_AllApGive->SetActive(m_TabType != FRIEND_REQUEST && m_TabType != FRIEND_ACCEPT);
    for (Ref<Object> group : {m_obj_AllApGive, m_obj_AllRequest}) {
        group->Find("On")->SetActive(isUsable);
        group->Find("Off")->SetActive(!isUsable);
    }
}

// Fills one row on demand. Row 2 starts at entry 6, so with 7 entries its first cell shows entry 6
// and the other two are hidden.
Component* CFriendCanvasManager::OnGetItemByIndex(int row) {
    const CFriendaManager::Entries& entries = m_FriendManager->ListOf(m_TabType);
    auto* cells = mLoopListView->Take<FriendItemList>("ItemPrefab1");
    size_t index = size_t(row * CellsPerRow);
    for (Ref<CFriendItem> cell : cells->mItemList) {
        // Set in both directions, since a recycled row may have had cells hidden or shown before.
        cell->SetActive(index < entries.size());
        if (index < entries.size()) {
            cell->Setdata(entries[index], m_TabType);
            SaveUIdataFriend(entries[index].m_UserID, cell);
        }
        ++index;
    }
    return cells;
}

// Paging.

void CFriendCanvasManager::OnDraging() {
    // The row before the last full one must be pulled this far above the list's lower edge.
    constexpr float mLoadingTipItemHeight = 630;
    // Without a next page there is nothing to load, and the find-friends tab shows suggestions or
    // search results, which are not paged.
    if (!isDragging || m_FriendManager->m_NextFriendPage <= 0 || m_TabType == FRIEND_REQUEST) return;
    // A page is already on its way; changing the status now would let a second release start
    // another load.
    if (mLoadingTipStatus == LoadingTipStatus::WaitLoad) return;
    // With 30 or 31 entries this is row 8, as row 9 is the last full one.
    int row = GetNumberOfCells() / CellsPerRow - 2;
    Ref<Object> shown = mLoopListView->ShownRow(row);
    if (!shown) return;
    // The list's height less the row's top and height: 1500 - 600 - 250 gives 650, which is
    // enough, while a top at 700 gives 550, which is not.
    float aboveEdge = mLoopListView->GetObject().GetSize().y - mLoopListView->PositionOf(row) - shown->GetSize().y;
    // Pulling back below the threshold before letting go takes the offer away again.
    UpdateLoadingTip(aboveEdge >= mLoadingTipItemHeight ? LoadingTipStatus::WaitRelease : LoadingTipStatus::None);
}

void CFriendCanvasManager::OnEndDrag() {
    isDragging = false;
    // Kept in loading, so that a change of tab cancels the page as well.
    if (mLoadingTipStatus == LoadingTipStatus::WaitRelease) loading = LoadMore();
}

Async<> CFriendCanvasManager::LoadMore() {
    // Set before the request is sent, because OnDraging relies on it to ignore further pulls.
    UpdateLoadingTip(LoadingTipStatus::WaitLoad);
    co_await UnlessRefused(*this, RedrawAfter(m_FriendManager->LoadNextPage(m_TabType)));
    ShowFriendCount(ColoredCount);
    UpdateLoadingTip(LoadingTipStatus::None);
}

void CFriendCanvasManager::UpdateLoadingTip(LoadingTipStatus status) {
    // The status and its view change only together here, so the gesture's checks match what the
    // player sees.
    mLoadingTipStatus = status;
    bool isLoading = status == LoadingTipStatus::WaitLoad;
    tip->SetActive(status != LoadingTipStatus::None);
    tipArrow->SetActive(!isLoading);
    tipWaitingIcon->SetActive(isLoading);
    tipText->SetText(GetString(isLoading ? "Friend_Facebook_Loading" : "Friend_Facebook_Refresh"));
}

} // namespace game
