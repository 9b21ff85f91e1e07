// The player's account: sign-in, profile, mail, attendance, today's condition, tutorials.
#pragma once
#include "game/common/records/mail_db.h"
#include "game/net/packet/request.h"

namespace game {

struct LOGINDB {
    RECORD(LOGINDB)
    long uid = 0;
};

struct BANDB { // why the account is blocked, and for how many seconds
    RECORD(BANDB)
    long ban_ts = 0;
    int ban_code = 0;
};

struct SC_AUTH_LOGIN {
    RECORD(SC_AUTH_LOGIN)
    std::optional<LOGINDB> login;
    std::optional<BANDB> chk;
};

struct SC_AUTH_SIGNIN { // what the new account's first call brings back
    ANSWER(SC_AUTH_SIGNIN, STR_RESP_SIGN)
    std::string uid, secret;
};

struct AccountCheck {
    ANSWER(AccountCheck, STR_RESP_CHECK)
    std::string nick; // none: it has not begun to play
    int lv = 0, china_name_check = 0;
};

// To the login server. These have no base: nobody is known yet.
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
    std::string region; // also decides which login server is asked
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

// To the game server.
struct CS_AUTH_GAME_SIGNIN { // a new account's first call, with what the login server has given it
    PACKET(CS_AUTH_GAME_SIGNIN, GAME_SIGN)
    std::string uid, secret;
};

struct CS_MAIN_TOP : CS_BaseSendData2 {
    PACKET(CS_MAIN_TOP, TOP)
    int inven = 0; // 1: the inventory is wanted, too
    int os = 1;
    std::string store_type = Sender::Store;
    int chk_att = 1;
};

struct ResourceDataVersion { // of the tables and of the resources
    ANSWER(ResourceDataVersion, STR_RESP_REV)
    std::string gd, res;
};

struct CS_RESOURCE_DATA_VERSION : CS_BaseSendData2 {
    PACKET(CS_RESOURCE_DATA_VERSION, RESOURCE_DATA_VERSION, ResourceDataVersion)
    std::string ver; // of the application
};

struct CS_THEME : CS_BaseSendData2 {
    PACKET(CS_THEME, THEME)
};

struct CS_MAIN_ON_LOGIN : CS_BaseSendData2 { // its uid is the one that the login has just told
    PACKET(CS_MAIN_ON_LOGIN, ON_LOGIN)
    int os = 1;
    std::string store_type = Sender::Store;
};

struct CS_USERINFO_PROFILE : CS_BaseSendData2 { // a new introduction in its language, or a new picture
    PACKET(CS_USERINFO_PROFILE, PROFILE)
    std::string desc, lang;
    long pic = 0;
};

struct CS_USERINFO_USERNAME : CS_BaseSendData2 {
    PACKET(CS_USERINFO_USERNAME, USERNAME_CHANGE)
    std::string lang = Sender::Language(), nick;
};

struct ST_Mail { // one page of a tab
    RECORD(ST_Mail)
    static constexpr const char* Place = "mail";
    int total_cnt = 0, total_page = 0;
    std::vector<MailDB> list;
};

struct CS_MAIL_LIST : CS_BaseSendData2 {
    PACKET(CS_MAIL_LIST, MAIL_LIST, ST_Mail)
    int page = 0;
    int tab = 0; // 0 system, 1 friends, 2 packages
};

struct CS_MAIL_READ : CS_BaseSendData2 {
    PACKET(CS_MAIL_READ, MAIL_READ)
    long idx = 0;
    int gacha_gdid = 0; // what the player has picked, where the mail offers a choice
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
    int type = 0; // 1: another draw
    int ad_flag = 0; // 1: earned by an advert
    ImpressionId tid;
};

struct CS_SAVE_TUTORIAL : CS_BaseSendData2 { // for the main tutorial's step, and for side tutorials
    RECORD(CS_SAVE_TUTORIAL)
    int tutorial = 0;
};

// Declared by the protocol, asked for by nobody.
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
