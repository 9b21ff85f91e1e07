/*
 * Lists the members of the account records, for the bodies of requests and the reading of answers.
 * FIELDS covers a record's own members alone, while REQUEST appends uid, n and token.
 */
#include "game/net/records/account.h"

namespace game {

// The record takes n from the counter when it is built, so build it just before it is sent.
FIELDS(CS_AUTH_LOGIN, pid, zq_token, udid, adid, n, region);
FIELDS(CS_AUTH_SIGNIN, pid, nick, n, os, country, region, coppa_status, lang);
FIELDS(CS_AUTH_CHECK, pid, n, region);
FIELDS(CS_AUTH_CHINARNAUTH_CHECK, pid, region, flag);
FIELDS(CS_AUTH_FB_IN, pid, fb_id, n, region);
FIELDS(CS_DAILYPWD, pwd, n);
FIELDS(CS_AUTH_GAME_SIGNIN, uid, secret);
REQUEST(CS_MAIN_TOP, inven, os, store_type, chk_att);
REQUEST(CS_RESOURCE_DATA_VERSION, ver);
// Without members of its own, the body consists of uid, n and token.
REQUEST(CS_THEME);
REQUEST(CS_MAIN_ON_LOGIN, os, store_type);
REQUEST(CS_USERINFO_PROFILE, desc, lang, pic);
REQUEST(CS_USERINFO_USERNAME, lang, nick);
REQUEST(CS_MAIL_LIST, page, tab);
REQUEST(CS_MAIL_READ, idx, gacha_gdid, tab);
REQUEST(CS_MAIL_READ_ALL, tab);
REQUEST(CS_GET_ATTENDANCE, att_id);
REQUEST(CS_TODAYCONDITION_GET, type, ad_flag, tid);
// This record has no Id, so it needs the Send that takes a PACKET_ID.
REQUEST(CS_SAVE_TUTORIAL, tutorial);

FIELDS(LOGINDB, uid);
FIELDS(BANDB, ban_ts, ban_code);
FIELDS(SC_AUTH_LOGIN, login, chk);
FIELDS(SC_AUTH_SIGNIN, uid, secret);
FIELDS(AccountCheck, nick, lv, china_name_check);
FIELDS(ResourceDataVersion, gd, res);
FIELDS(ST_Mail, total_cnt, total_page, list);
FIELDS(SC_AUTH_CHECK, used, value);
FIELDS(SC_THEME, theme);
REQUEST(CS_TEST_STAT, msg);

} // namespace game
