/*
 * Describes the mail record, including its attachment and remaining times.
 */
#include "game/common/records/mail_db.h"

namespace game {

FIELDS(MailDB, idx, tag, subject, contents, arguments, att_type, att_id, att_cnt, remain_time, read, status, icon_id, expired_in_secs);

} // namespace game
