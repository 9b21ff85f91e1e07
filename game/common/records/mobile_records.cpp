/*
 * Describes the phone's records, where the lines of conversations and posts extend the description
 * of the common line, and picks the next event to announce.
 */
#include "game/common/records/mobile_records.h"

namespace game {

NAMES(MOBILE_TYPE, NONE, SMS, VOICE_CALL, VIDEO_CALL, SNS);
FIELDS(MobileBaseDB, GroupID, Seq, DialogueType, Actor, StringKey, AttachType, AttachFile, Read, BranchCnt);
// The member Type_ is described under the name "Type", without the underscore.
FIELDS(MobileGroupDB, (Type_, "Type"), GroupID, Member, Icon, Card, Title, Read, ResetCnt, Done);
DESCRIBE(MobileTopDB::Message, MobileBaseDB, FIELD(DelayTime));
FIELDS(MobileTopDB, btid, badge, data);
FIELDS(MobileBranchDB::BrancheInfo, Short, Preview, Hit);
FIELDS(MobileBranchDB, GroupID, seq, DialogueType, Branch);
DESCRIBE(MobileSMSDB::Message, MobileBaseDB, FIELD(MemberDelayTime), FIELD(DelayTime));
FIELDS(MobileSMSDB, list, branches, BG, Done, ResetCnt);
FIELDS(MobileCallDB, list, branches, Done, BranchCnt, ResetCnt);
DESCRIBE(MobileSNSDB::MobileSNSArticleDB, MobileBaseDB, FIELD(ResetCnt));
FIELDS(MobileSNSDB, sel_grade, article, replies, branches);
FIELDS(MobileAlarm, sms, call, sns);
FIELDS(MobileBadge, sms, sns, call);

// Conversations go before calls, and calls before posts: with sms empty, call starting with 12 and
// sns with 7, the result is 12.
long MobileAlarm::GetEventId() const {
    for (const auto* waiting : {&sms, &call, &sns})
        if (!waiting->empty()) return waiting->front().GroupID;
    return -1;
}

} // namespace game
