// The packet layer's log helpers: gained, spent and owned items in the list form of the game logs.
#include "engine/text/format.h"
#include "game/common/records/mail_db.h"
#include "game/net/packet/packet.h"
#include "game/player/state/player.h"
#include "game/publisher/logs/game_log.h"
#include "game/sdk/services/common_log.h"
#include <cstdlib>

namespace game {

static std::string Counted(long id, int count) { return Format("{0}-{1}", id, count); }

std::string Packet::Log_GetItemIdx(const Items& items, bool bInvenInfo) {
    return CommaList(items, [bInvenInfo](const RewardDB::itemReward& item) {
        // This form lists what the player owns, with a missing count as 0. The other form lists
        // gains only: a change of 3 on item 100 gives "100-3", and a change of -3 gives an empty
        // text.
        if (bInvenInfo) return Counted(item.inven.gdid, std::abs(item.inven.cnt.value_or(0)));
        return item.cnt > 0 ? Counted(item.gdid, item.cnt) : "";
    });
}

std::string Packet::Log_UseItemIdx(const Items& items) {
    // A negative change is a spend and is written without its sign, so -2 on item 100 gives
    // "100-2".
    return CommaList(items, [](const RewardDB::itemReward& item) { return item.cnt < 0 ? Counted(item.gdid, -item.cnt) : ""; });
}

std::string Packet::Log_BefItemIdx(const Items& items) {
    // The earlier count is the present one minus the change: 5 owned after gaining 3 gives 2, and
    // 5 owned after spending 2 gives 7.
    return CommaList(items,
                     [](const RewardDB::itemReward& item) { return Counted(item.inven.gdid, item.inven.cnt.value_or(0) - item.cnt); });
}

std::string Packet::Log_GeMailIdx(const std::vector<MailDB>& mails, bool bIdx) {
    return CommaList(mails, [bIdx](const MailDB& mail) {
        return bIdx ? std::to_string(mail.idx) : Format("{0}-{1}-{2}", mail.att_type, mail.att_id, mail.att_cnt);
    });
}

void Packet::SendCorvaneLog(int logId, int detailId, const Json& log) {
    // An empty log is dropped here.
    if (log.Size() > 0) CorvaneS::CommonLog::SendGameLog(logId, detailId, CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID), log);
}

} // namespace game
