// The lists of the friends screen and the requests that change them. It lives for one visit of the screen.
#pragma once
#include "engine/core/host.h"
#include "game/social/friends/friend_records.h"
#include "game/social/paged_list.h"
#include <map>

namespace game {

class CFriendItem;

class CFriendaManager : public Host {
  public:
    using Entries = std::vector<CFriendItemInfo>;

    // Registers a delegate that ignores every link, since DeepLinkManager reads the invitations.
    void Init();

    // The friends tab has a list of its own, and the other tabs share one.
    Entries& ListOf(FRIEND_TAB_TYPE tab) { return tab == FRIEND_TAB_TYPE::FRIEND_LIST ? m_MyFriendList : m_FriendList; }

    void SetFriendItem(const FriendDB& record, FRIEND_TAB_TYPE tab);
    // Removes the entry that was converted last from the tab's list.
    void FriendItemRemove(FRIEND_TAB_TYPE tab);
    // Returns the user ids of a tab's entries, joined by commas.
    std::string AllIdsOf(FRIEND_TAB_TYPE tab);

    // All requests throw PacketException. `who` is one user id, or several joined by commas.
    // Appends the next page of friends or of received requests.
    Async<> LoadNextPage(FRIEND_TAB_TYPE tab);
    // Both replace the list of the find-friends tab.
    Async<> Suggest();
    Async<> Search(std::string nick);
    // These four take the players whom the answer names off the list in which they were.
    Async<> Request(std::string who);
    Async<> Accept(std::string who);
    Async<> Deny(std::string who);
    Async<> Delete(std::string who);
    Async<> SendAp(std::string who);

    Entries m_MyFriendList, m_FriendList;
    // Holds the cell that has last shown each user id.
    std::map<std::string, Ref<CFriendItem>> DicFriendList;
    // With 0 or less after an answer, there is no further page.
    int m_NextFriendPage = 0;
    int Badge = 0;

  private:
    void TakeOff(Entries& entries, const SC_FRIENDS& answer);
    void ShowFound(const SC_FRIENDS& answer);

    CFriendItemInfo m_TempFriendItemInfo;
    PagedList pages;
};

} // namespace game
