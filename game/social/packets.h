// The requests about friends. `who` is another player's user id, or several joined by commas.
#pragma once
#include "game/net/packet/request.h"
#include "game/social/friends/friend_records.h"

namespace game {

struct CS_My_Friend_List : CS_BaseSendData2 {
    PACKET(CS_My_Friend_List, FRIEND_LIST, SC_FRIENDS)
    // 0 lists the friends, and 2 the received requests.
    long type = 0;
    long page = 0;
};

struct CS_FRIEND_REQUEST : CS_BaseSendData2 {
    PACKET(CS_FRIEND_REQUEST, FRIEND_REQUEST, SC_FRIENDS)
    std::string who;
};

struct CS_FRIEND_ACCEPT : CS_BaseSendData2 {
    PACKET(CS_FRIEND_ACCEPT, FRIEND_ACCEPT, SC_FRIENDS)
    std::string who;
};

struct CS_FRIEND_DEL : CS_BaseSendData2 {
    PACKET(CS_FRIEND_DEL, FRIEND_DEL, SC_FRIENDS)
    std::string who;
};

struct CS_FRIEND_DENY : CS_BaseSendData2 {
    PACKET(CS_FRIEND_DENY, FRIEND_DENY, SC_FRIENDS)
    std::string who;
};

struct CS_FRIEND_SEND_AP : CS_BaseSendData2 {
    PACKET(CS_FRIEND_SEND_AP, FRIEND_AP, SC_FRIENDS)
    std::string who;
};

struct CS_FRIEND_SEARCH : CS_BaseSendData2 {
    PACKET(CS_FRIEND_SEARCH, FRIEND_SEARCH, SC_FRIENDS)
    std::string nick;
};

struct CS_FRIEND_SUGGEST : CS_BaseSendData2 {
    PACKET(CS_FRIEND_SUGGEST, FRIEND_SUGGEST, SC_FRIENDS)
};

struct CS_FRIEND_INTIMACY : CS_BaseSendData2 {
    PACKET(CS_FRIEND_INTIMACY, FRIEND_INTIMACY, SC_FRIENDS)
    std::string who;
};

// Reports that an invitation link has opened the game.
struct CS_FRIEND_DEEP_LINK : CS_BaseSendData2 {
    PACKET(CS_FRIEND_DEEP_LINK, FRIEND_DEEP_LINK)
    // The inviter's player id at the publisher.
    std::string t_pid;
};

struct CS_FRIEND_FACEBOOK_SEND_AP : CS_BaseSendData2 {
    PACKET(CS_FRIEND_FACEBOOK_SEND_AP, FRIEND_FB_AP)
    std::string fb_id, fb_ids;
};

struct CS_FRIEND_FACEBOOK_LIST : CS_BaseSendData2 {
    PACKET(CS_FRIEND_FACEBOOK_LIST, FRIEND_FB_LIST)
    std::string fb_ids;
};

} // namespace game
