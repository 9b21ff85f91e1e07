/*
 * Lists the fields of both notice records for the FIELDS macro.
 */
#include "game/settings/real_time_notice.h"

namespace game {

FIELDS(RealTimeNoticeLanguage, lang_code, message);
FIELDS(RealTimeNotice, start_ts, end_ts, remain_ts, gap_time, show_time, language);

} // namespace game
