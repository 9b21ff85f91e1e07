/*
 * Keeps the lists of friends and of other players, and brings them up to date from the server's
 * answers. Each request waits for its answer and only then changes the entries, so the lists stay
 * as they were until it arrives. Paging appends, suggestions and searches replace, and the answers
 * to friendship requests take entries off through TakeOff. Badge keeps its last value whenever an
 * answer carries none.
 */
#include "game/social/friends/frienda_manager.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/sdk/services/app_events.h"
#include "game/social/packets.h"
#include <algorithm>

namespace game {

using enum FRIEND_TAB_TYPE;

static void RemoveEntry(CFriendaManager::Entries& entries, const std::string& userId) {
    // An id that is not listed changes nothing, and only the first match is erased.
    if (auto entry = std::ranges::find(entries, userId, &CFriendItemInfo::m_UserID); entry != entries.end()) entries.erase(entry);
}

// Delegates that were registered earlier still get every link.
void CFriendaManager::Init() {
    CorvaneS::AppEvents::SetDeepLinkDelegate([](const auto&...) {});
}

void CFriendaManager::SetFriendItem(const FriendDB& record, FRIEND_TAB_TYPE tab) {
    // The entry stays in this member after it is appended, because FriendItemRemove takes its id
    // from there.
    m_TempFriendItemInfo = {.m_UserID = record.t_uid,
                            .m_SovelID = record.t_sovel,
                            .m_LastTime = record.t_access_datetime,
                            .m_iLevel = record.t_lv,
                            .m_NickName = record.t_nick,
                            .m_Agency = record.t_agent,
                            .m_ProfileIcon = record.t_pic,
                            .m_bApState = record.send};
    // Nothing is checked for duplicates here; LoadNextPage does so before calling.
    ListOf(tab).push_back(m_TempFriendItemInfo);
}

// Removes the player whom SetFriendItem handled last, not one chosen by the caller.
void CFriendaManager::FriendItemRemove(FRIEND_TAB_TYPE tab) { RemoveEntry(ListOf(tab), m_TempFriendItemInfo.m_UserID); }

// Gives the form the requests take for several players, such as "a,b,c", and an empty text for an
// empty list.
std::string CFriendaManager::AllIdsOf(FRIEND_TAB_TYPE tab) {
    std::string ids;
    for (const CFriendItemInfo& entry : ListOf(tab)) ids += (ids.empty() ? "" : ",") + entry.m_UserID;
    return ids;
}

Async<> CFriendaManager::LoadNextPage(FRIEND_TAB_TYPE tab) {
    constexpr long MyFriends = 0, ReceivedRequests = 2;
    int page = pages.PageToLoad(std::max(0, m_NextFriendPage));
    // Any tab other than the friends tab asks for the received requests.
    CS_My_Friend_List request{.type = tab == FRIEND_LIST ? MyFriends : ReceivedRequests, .page = page};
    auto answer = co_await Send(request);
    // The answer gives a step, not a page number: after page 4, a step of 1 makes the next page 5.
    // Zero or less is kept as it is, which OnDraging takes as the end.
    m_NextFriendPage = answer->next > 0 ? page + answer->next : answer->next;
    pages.OnPageLoaded(page, answer->list.size());
    Badge = answer->badge.value_or(Badge);
    // A copy of what was listed before this answer, so that players from earlier pages are not
    // added again.
    Entries listed = ListOf(tab);
    for (const FriendDB& record : answer->list)
        if (std::ranges::count(listed, record.t_uid, &CFriendItemInfo::m_UserID) == 0) SetFriendItem(record, tab);
}

Async<> CFriendaManager::Suggest() {
    CS_FRIEND_SUGGEST request;
    auto answer = co_await Send(request);
    ShowFound(*answer);
}

Async<> CFriendaManager::Search(std::string nick) {
    CS_FRIEND_SEARCH request{.nick = nick};
    auto answer = co_await Send(request);
    ShowFound(*answer);
}

void CFriendaManager::ShowFound(const SC_FRIENDS& answer) {
    // Each answer replaces the former suggestions or results instead of adding to them.
    m_FriendList.clear();
    for (const FriendDB& record : answer.search) SetFriendItem(record, FRIEND_REQUEST);
}

Async<> CFriendaManager::Request(std::string who) {
    CS_FRIEND_REQUEST request{.who = who};
    auto answer = co_await Send(request);
    // The answer decides who leaves the list, not the ids that were sent.
    TakeOff(m_FriendList, *answer);
}

// The friends tab reloads its list when it is next shown, so only the count matters here.
Async<> CFriendaManager::Accept(std::string who) {
    CS_FRIEND_ACCEPT request{.who = who};
    auto answer = co_await Send(request);
    // The first element may be read only if there is one, so an answer without players adds no
    // friend.
    if (!answer->list.empty()) SetFriendItem(answer->list.front(), FRIEND_LIST);
    TakeOff(m_FriendList, *answer);
}

Async<> CFriendaManager::Deny(std::string who) {
    CS_FRIEND_DENY request{.who = who};
    auto answer = co_await Send(request);
    TakeOff(m_FriendList, *answer);
}

Async<> CFriendaManager::Delete(std::string who) {
    CS_FRIEND_DEL request{.who = who};
    auto answer = co_await Send(request);
    // Unlike the other answers, this one takes entries off the player's own friends.
    TakeOff(m_MyFriendList, *answer);
}

void CFriendaManager::TakeOff(Entries& entries, const SC_FRIENDS& answer) {
    Badge = answer.badge.value_or(Badge);
    for (const FriendDB& record : answer.list) {
        RemoveEntry(entries, record.t_uid);
        // The page counter must hear of each removal, since LoadNextPage asks it which page to
        // load.
        pages.OnEntryGone();
    }
    CorvaneLog::SendCorvaneLog_Friends(answer.list);
}

Async<> CFriendaManager::SendAp(std::string who) {
    CS_FRIEND_SEND_AP request{.who = who};
    auto answer = co_await Send(request);
    Badge = answer->badge.value_or(Badge);
    // Friends stay listed and only lose the flag. If points were sent to a and b but the answer
    // names only a, b can still receive them, and the button for all stays usable.
    for (CFriendItemInfo& entry : m_MyFriendList)
        if (std::ranges::count(answer->list, entry.m_UserID, &FriendDB::t_uid) > 0) entry.m_bApState = false;
    CorvaneLog::SendCorvaneLog_Friends_SendWing(answer->list);
}

} // namespace game
