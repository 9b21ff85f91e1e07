// A player without a screen, who sends the game's packets straight to the local server's rules.
#pragma once
#include "server/cdn.h"
#include "server/game.h"

namespace economy {

using server::Json;
using server::Node;
using server::PacketId;

class Client {
  public:
    // Makes a new account at this moment, in seconds since 1970. The server keeps it below the folder.
    Client(const std::string& content, const std::string& folder, long now, unsigned seed);

    // Returns the answer's data, or an empty value if the server has refused the packet.
    Json Send(PacketId id, const Json& members = Json::Object());
    // Returns whether the server has carried out the packet.
    bool Do(PacketId id, const Json& members = Json::Object());
    // Returns the player as the server has saved it.
    const Node& Saved();

    long now;

  private:
    Json Post(PacketId id, Json packet);

    server::Options options;
    server::Cdn cdn;
    server::Game game;
    Json session = Json::Object();
    long packets = 0;
    std::optional<Node> saved;
};

} // namespace economy
