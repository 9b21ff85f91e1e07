// Random play by an impatient player, who taps before reading, uses several fingers and leaves in the middle of everything,
// while the network and the device fail. Once a minute the player rests, and must then find the way back to a working lobby.
#pragma once
#include "engine/core/stage.h"
#include "host/monkey/mishaps.h"
#include <string>

namespace host {

class Monkey : public engine::Host {
  public:
    explicit Monkey(ServerProgram& server);

    // Plays for so many seconds, not counting the rests, and begins each minute in any content.
    // Throws std::runtime_error with all that was wrong at a rest.
    engine::Async<> Play(double seconds);

  private:
    engine::Async<> ActAtRandom();
    // Reaches the lobby by taps and the back key alone, as a player would have to.
    engine::Async<> ReturnToLobby();
    engine::Async<> CheckLobby();
    engine::Async<> CheckForLeaks();
    void Complain(std::string what);
    void OnLogLine(engine::LogLine line);

    Mishaps mishaps;
    std::string complaints, errors;
    int refusedHandlers = 0;
    int objectsAtFirstRest = 0, coroutinesAtFirstRest = 0;
};

} // namespace host
