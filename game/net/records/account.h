// The player's account: sign-in, profile, mail, attendance, today's condition, tutorials.
#pragma once
#include "game/common/records/mail_db.h"
#include "game/net/packet/request.h"

namespace game {

struct LOGINDB {
    RECORD(LOGINDB)
    long uid = 0;
};

// Says why the account is blocked, and for how many seconds.
struct BANDB {
    RECORD(BANDB)
    long ban_ts = 0;
    int ban_code = 0;
};

struct SC_AUTH_LOGIN {
    RECORD(SC_AUTH_LOGIN)
    std::optional<LOGINDB> login;
    std::optional<BANDB> chk;
};

// A new account sends both texts back with its first call, CS_AUTH_GAME_SIGNIN.
struct SC_AUTH_SIGNIN {
    ANSWER(SC_AUTH_SIGNIN, STR_RESP_SIGN)
    std::string uid, secret;
};

struct AccountCheck {
    ANSWER(AccountCheck, STR_RESP_CHECK)
    // An account that has not begun to play has no nickname.
    std::string nick;
    int lv = 0, china_name_check = 0;
};

// Requests to the login server. They lack the common base, because no player is known yet.
struct CS_AUTH_LOGIN {
    PACKET(CS_AUTH_LOGIN, LOGIN, SC_AUTH_LOGIN)
    std::string pid, zq_token, udid, adid;
    int n = Sender::Counter();
    std::string region;
};

struct CS_AUTH_SIGNIN {
    PACKET(CS_AUTH_SIGNIN, SIGNIN, SC_AUTH_SIGNIN)
    std::string pid, nick;
    int n = Sender::Counter(), os = 1;
    std::string country = Sender::JoinedCountry(), region = Sender::Region();
    int coppa_status = Sender::CoppaStatus();
    std::string lang = Sender::Language();
};

struct CS_AUTH_CHECK {
    PACKET(CS_AUTH_CHECK, CHECK, AccountCheck)
    std::string pid;
    int n = Sender::Counter();
    // The region also decides which login server is asked.
    std::string region;
};

struct CS_AUTH_CHINARNAUTH_CHECK {
    PACKET(CS_AUTH_CHINARNAUTH_CHECK, CHINA_RNAUTH_CHECK)
    std::string pid, region;
    int flag = 1;
};

struct CS_AUTH_FB_IN {
    PACKET(CS_AUTH_FB_IN, FB_LOGIN)
    std::string pid, fb_id;
    int n = Sender::Counter();
    std::string region;
};

struct CS_DAILYPWD {
    PACKET(CS_DAILYPWD, DAILYPWD)
    std::string pwd;
    int n = Sender::Counter();
};

// Requests to the game server. The first one is a new account's first call.
struct CS_AUTH_GAME_SIGNIN {
    PACKET(CS_AUTH_GAME_SIGNIN, GAME_SIGN)
    std::string uid, secret;
};

struct CS_MAIN_TOP : CS_BaseSendData2 {
    PACKET(CS_MAIN_TOP, TOP)
    // With 1, the answer brings the inventory as well.
    int inven = 0;
    int os = 1;
    std::string store_type = Sender::Store;
    int chk_att = 1;
};

// The versions of the tables and of the resources.
struct ResourceDataVersion {
    ANSWER(ResourceDataVersion, STR_RESP_REV)
    std::string gd, res;
};

struct CS_RESOURCE_DATA_VERSION : CS_BaseSendData2 {
    PACKET(CS_RESOURCE_DATA_VERSION, RESOURCE_DATA_VERSION, ResourceDataVersion)
    // The application's version.
    std::string ver;
};

struct CS_THEME : CS_BaseSendData2 {
    PACKET(CS_THEME, THEME)
};

// The sender replaces its uid with that of the login's answer.
struct CS_MAIN_ON_LOGIN : CS_BaseSendData2 {
    PACKET(CS_MAIN_ON_LOGIN, ON_LOGIN)
    int os = 1;
    std::string store_type = Sender::Store;
};

// Changes either the introduction, which comes with its language, or the picture.
struct CS_USERINFO_PROFILE : CS_BaseSendData2 {
    PACKET(CS_USERINFO_PROFILE, PROFILE)
    std::string desc, lang;
    long pic = 0;
};

struct CS_USERINFO_USERNAME : CS_BaseSendData2 {
    PACKET(CS_USERINFO_USERNAME, USERNAME_CHANGE)
    std::string lang = Sender::Language(), nick;
};

// One page of a tab of the mailbox.
struct ST_Mail {
    RECORD(ST_Mail)
    static constexpr const char* Place = "mail";
    int total_cnt = 0, total_page = 0;
    std::vector<MailDB> list;
};

struct CS_MAIL_LIST : CS_BaseSendData2 {
    PACKET(CS_MAIL_LIST, MAIL_LIST, ST_Mail)
    int page = 0;
    // The tabs are 0 for the system's mails, 1 for friends' and 2 for packages, here and below.
    int tab = 0;
};

struct CS_MAIL_READ : CS_BaseSendData2 {
    PACKET(CS_MAIL_READ, MAIL_READ)
    long idx = 0;
    // The player's pick from a mail that offers a choice, or 0.
    int gacha_gdid = 0;
    int tab = 0;
};

struct CS_MAIL_READ_ALL : CS_BaseSendData2 {
    PACKET(CS_MAIL_READ_ALL, MAIL_READ_ALL)
    int tab = 0;
};

struct CS_GET_ATTENDANCE : CS_BaseSendData2 {
    PACKET(CS_GET_ATTENDANCE, GET_ATTENDANCE)
    long att_id = 0;
};

struct CS_TODAYCONDITION_GET : CS_BaseSendData2 {
    PACKET(CS_TODAYCONDITION_GET, GET_TODAYCONDITION)
    // This is 0 for the day's first draw and 1 for a further one.
    int type = 0;
    // This is 1 if an advert has paid for the draw.
    int ad_flag = 0;
    ImpressionId tid;
};

// TUTORIAL_STEP_SAVE sends the main tutorial's step, and TUTORIAL_RANDOM_SAVE the id of a finished side tutorial.
struct CS_SAVE_TUTORIAL : CS_BaseSendData2 {
    RECORD(CS_SAVE_TUTORIAL)
    int tutorial = 0;
};

// The protocol declares these records, but no packet carries them.
struct SC_AUTH_CHECK {
    RECORD(SC_AUTH_CHECK)
    bool used = false;
    std::string value;
};

struct SC_THEME {
    RECORD(SC_THEME)
    std::string theme;
};

struct CS_TEST_STAT : CS_BaseSendData2 {
    RECORD(CS_TEST_STAT)
    std::string msg;
};

} // namespace game
