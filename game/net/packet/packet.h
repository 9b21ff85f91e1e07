// One exchange with a server, from the request's body to the data that was asked for. Send is the short way in.
#pragma once
#include "engine/data/json.h"
#include "game/net/packet/packet_id.h"
#include "game/player/items/reward_db.h"

namespace game {

enum class LoadingUI : bool { Hidden, Shown }; // the indicator, which takes every tap while the request is under way

struct PacketAnswer {
    PACKET_ID Id;
    Json Data;       // "d": the packet's own
    RewardDB Reward; // what the answer has granted
};

class Packet {
  public:
    static Async<PacketAnswer> SendData(PACKET_ID packetID, std::string sendData, LoadingUI showLoadingUI);
    static void ForgetAll(); // the game starts anew: answers that are still to come are for nobody
};

} // namespace game
