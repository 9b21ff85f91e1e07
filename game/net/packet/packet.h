// One exchange with a server, from the request's body to the data that was asked for. Send is the short way in.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/reward_db.h"

namespace engine {
struct EnumName;
}

namespace game {

enum class PACKET_ID;
const engine::EnumName* NamesOf(PACKET_ID);
struct MailDB;

// Says whether a request shows the network indicator, which blocks all taps.
enum class Indicator : bool { Hidden, Shown };

struct PacketAnswer {
    PACKET_ID Id;
    // The answer's member "d".
    Json Data;
    // This holds what the answer has granted.
    RewardDB Reward;
};

class Packet {
  public:
    static Async<PacketAnswer> SendData(PACKET_ID packetID, std::string sendData, Indicator showLoadingUI);

    // What was got and used, as texts for the game logs: "<id>-<count>" of each, with "," between them.
    using Items = std::vector<RewardDB::itemReward>;
    // With bInvenInfo, it lists the owned count of every entry instead of the gains.
    static std::string Log_GetItemIdx(const Items& items, bool bInvenInfo = false);
    static std::string Log_UseItemIdx(const Items& items);
    // Lists the counts that the player owned before.
    static std::string Log_BefItemIdx(const Items& items);
    // Lists the mails' ids with bIdx, and their attachments without it.
    static std::string Log_GeMailIdx(const std::vector<MailDB>& mails, bool bIdx);
    // An empty log is not sent.
    static void SendCorvaneLog(int logId, int detailId, const Json& log);
};

} // namespace game
