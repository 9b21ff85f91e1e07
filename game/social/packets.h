// Friends. "who" is the other player's user id.
#pragma once
#include "game/net/packet/request.h"
#include "game/social/friends/friend_records.h"

namespace game {

struct CS_My_Friend_List : CS_BaseSendData2 {
    PACKET(CS_My_Friend_List, FRIEND_LIST, SC_FRIENDS)
    long type = 0; // 2: those who ask to be one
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

struct CS_FRIEND_DEEP_LINK : CS_BaseSendData2 { // the player has come by an invitation
    PACKET(CS_FRIEND_DEEP_LINK, FRIEND_DEEP_LINK)
    std::string t_pid; // from whom
};

struct CS_FRIEND_FACEBOOK_SEND_AP : CS_BaseSendData2 {
    PACKET(CS_FRIEND_FACEBOOK_SEND_AP, FRIEND_FB_AP)
    std::string fb_id, fb_ids;
};

struct CS_FRIEND_FACEBOOK_LIST : CS_BaseSendData2 {
    PACKET(CS_FRIEND_FACEBOOK_LIST, FRIEND_FB_LIST)
    std::string fb_ids;
};

struct CS_AD_REWARD : CS_BaseSendData2 { // for watching an advert
    PACKET(CS_AD_REWARD, AD_REWARD)
    long gdid = 0;
    ImpressionId tid;
};

} // namespace game
