// One exchange with a server, from the request's body to the data that was asked for. Send is the short way in.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/reward_db.h"
#include "game/net/packet/packet_id.h"

namespace game {

struct MailDB;

enum class Indicator : bool { Hidden, Shown }; // that something is under way: it takes every tap

struct PacketAnswer {
    PACKET_ID Id;
    Json Data; // "d": the packet's own
    RewardDB Reward; // what the answer has granted
};

class Packet {
  public:
    static Async<PacketAnswer> SendData(PACKET_ID packetID, std::string sendData, Indicator showLoadingUI);
    static void ForgetAll(); // the game starts anew: answers that are still to come are for nobody

    // What was got and used, as texts for the game logs: "<id>-<count>" of each, with "," between them.
    using Items = std::vector<RewardDB::itemReward>;
    static std::string Log_GetItemIdx(const Items& items, bool bInvenInfo = false); // bInvenInfo: what the player owns of all of them
    static std::string Log_UseItemIdx(const Items& items);
    static std::string Log_BefItemIdx(const Items& items); // what the player owned before
    static std::string Log_GeMailIdx(const std::vector<MailDB>& mails, bool bIdx); // bIdx: their own ids, else what they bring
    static void SendCorvaneLog(int logId, int detailId, const Json& log); // an empty one is none
};

} // namespace game
