// What a feature answers to its packets: one file in features/, with its functions and a table of them.
#pragma once
#include "server/cdn.h"
#include "server/players.h"
#include "server/protocol.h"

namespace server {

struct Call { // one packet and its answer, in the protocol's own member names
    const Json& Request;
    class Player& Player;
    const Players& All;
    const Cdn& Content;
    long Now; // in seconds since 1970, by the clock of whoever asks
    Json Data = Json::Object(); // "d", the packet's own
    Json Common = Json::Object(); // "c": "rw", "badge", "alarm" ... "uinfo" is there whenever it has changed
};

struct Refused { // thrown: the answer is this error code, and nothing of the call is kept
    ErrorCode Code;
};

using Packet = void (*)(Call& call);

class Packets { // a feature's table; being there is enough
  public:
    Packets(std::initializer_list<std::pair<const PacketId, Packet>> table);
    static Packet Find(PacketId id); // none: nullptr
};

} // namespace server
