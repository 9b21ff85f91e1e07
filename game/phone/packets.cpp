/*
 * Names the members of the phone's packet records, FIELDS for the answers and REQUEST for what is
 * sent. The lists repeat the member names of the structs, so a member added to or renamed in a
 * struct has to be changed here too.
 */
#include "game/phone/packets.h"

namespace game {

// Adds only the read mark to what MobileTopDB brings.
DESCRIBE(MobileReadDB, MobileTopDB, FIELD(read));
FIELDS(SC_MOBILE_SMS_TOP, sms_top, badge);
FIELDS(SC_MOBILE_RESET, sns_result, sms_result, call_result);
FIELDS(SC_MOBILE_SMS_GROUP_LIST, sms_groups, sms_groups_next);
// The nested record is described before SC_MOBILE_SMS_LIST, which holds one as sms_prev.
FIELDS(SC_MOBILE_SMS_LIST::MobileSMSPrevDB, count);
FIELDS(SC_MOBILE_SMS_LIST, sel_grade, sms_result, sms_prev);
FIELDS(SC_MOBILE_SMS_READ);
FIELDS(SC_MOBILE_SNS_LIST, sns_list, sns_articles, sns_list_next, badge);
FIELDS(SC_MOBILE_SNS_WIRTE, sns_result, sns_articles, badge);
FIELDS(SC_MOBILE_SNS_COMMENT, sel_grade, sns_result, sns_articles, badge);
FIELDS(SC_MOBILE_CALL_LIST, call_groups, call_groups_next, badge);
FIELDS(SC_MOBILE_CALL_ENTER, sel_grade, call_result);
FIELDS(SC_MOBILE_CALL_ACTION, sel_grade, call_result);

REQUEST(CS_MOBILE_SMS_TOP, btid);
REQUEST(CS_MOBILE_CONFIRM_NOTIFICATION, gdid);
REQUEST(CS_MOBILE_RESET, gdid);
REQUEST(CS_MOBILE_SMS_GROUP_LIST, btid, last);
REQUEST(CS_MOBILE_SMS_LAST, btid, gdid);
REQUEST(CS_MOBILE_SMS_READ, gdid, seq, branch);
REQUEST(CS_MOBILE_SNS_LIST, last);
REQUEST(CS_MOBILE_SNS_WIRTE, gdid);
REQUEST(CS_MOBILE_SNS_COMMENT, gdid, seq, branch);
REQUEST(CS_MOBILE_CALL_LIST, last);
REQUEST(CS_MOBILE_CALL_ENTER, gdid);
REQUEST(CS_MOBILE_CALL_ACTION, gdid, seq, branch);

} // namespace game
