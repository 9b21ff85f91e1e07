// The server's answers about friends, and the entries of the lists that are made from them.
#pragma once
#include "game/common/records/friend_db.h"
#include "game/player/state/player_db.h"

namespace game {

enum class FRIEND_TAB_TYPE { None = -1, FRIEND_LIST = 0, FRIEND_FACEBOOK_LIST = 1, FRIEND_REQUEST = 2, FRIEND_ACCEPT = 3 };

// A friend's profile.
struct FriendIntimacyDB {
    RECORD(FriendIntimacyDB)
    std::string uid, sovel, nick, comment;
    int pic = -1;
    long exp = -1, exp_max = -1;
    int lv = -1;
    std::vector<PlayerDB::intimacyDB> intimacy;
};

// The member "friends" of every answer. Each packet fills only what concerns it.
struct SC_FRIENDS {
    RECORD(SC_FRIENDS)
    static constexpr const char* Place = "friends";
    std::vector<FriendDB> list, search;
    // Says by how many pages to go on. With 0 or less, there are no more.
    int next = 0;
    // Counts the requests that wait for an answer.
    std::optional<int> badge;
    std::optional<FriendIntimacyDB> detail;
};

struct CFriendItemInfo {
    std::string m_UserID, m_SovelID;
    // Gives the seconds since the last access.
    long m_LastTime = 0;
    long m_iLevel = 0;
    std::string m_NickName, m_Agency;
    long m_ProfileIcon = 0;
    // Action points can be sent to this friend now.
    bool m_bApState = false;
    // The server sends neither of these.
    long m_CardCount = 0;
    int m_ReceiveAp = 0;
};

struct FBFriendItemInfo : CFriendItemInfo {
    std::string m_FBUserID, m_FBName;
};

} // namespace game
