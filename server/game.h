// The game server and the login server. Each request is a JSON object, and is answered by another.
#pragma once
#include "server/feature.h"
#include "server/http.h"
#include "server/options.h"

namespace server {

class Game {
  public:
    Game(const Options& options, const Cdn& cdn);
    static bool IsPacket(const Request& request);
    static int PacketIdOf(const Request& request);
    bool HasHandler(int id) const;
    Response Serve(const Request& request);

  private:
    Json Answer(PacketId id, const Json& request, long now);
    Node& Sender(PacketId id, const Json& request);
    void Handle(PacketId id, Handler handler, Call& call);
    bool HasOnlyDemoPlayers() const;

    const Options& options;
    const Cdn& cdn;
    std::map<PacketId, Handler> handlers;
    Tables tables;
    Players players;
    Json savedPlayer;
};

} // namespace server
