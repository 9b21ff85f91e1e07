// Game server and login server: a JSON object in, an envelope out.
#pragma once
#include "server/packets.h"

namespace server {

class Game {
  public:
    Game(const std::string& state, const Cdn& cdn, std::string answers) : players(state), cdn(cdn), answers(std::move(answers)) {}

    Response Serve(const Request& request);

  private:
    Json Answer(int id, const Json& request, long now);
    Player& Sender(int id, const Json& request);
    Players players;
    const Cdn& cdn;
    std::string answers;
};

} // namespace server
