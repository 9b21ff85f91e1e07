// Random play by an impatient player, who taps before reading, uses several fingers and leaves in the middle of everything,
// while the network and the device fail. Once a minute the player rests, and must then find the way back to a working lobby.
#pragma once
#include "engine/core/stage.h"
#include "host/monkey/coverage.h"
#include "host/monkey/explorer.h"
#include "host/monkey/mishaps.h"
#include "host/tour/watchdog.h"
#include <string>

namespace host {

class Monkey : public engine::Host {
  public:
    // The server keeps its players in the folder.
    Monkey(ServerProgram& server, std::string serverStateFolder, Watchdog& watchdog);

    // Plays for so many seconds, not counting the rests, from the screen that is shown. Each later minute begins in any content.
    // Throws std::runtime_error with all that was wrong at a rest.
    engine::Async<> Play(double seconds);

  private:
    // With a recklessness of 1, every second action is a careless gesture or a mishap. With 0, the player only explores.
    engine::Async<> ActAtRandom(float recklessness);
    engine::Async<> Explore();
    void LookAtScreen();
    // Reaches the lobby by taps and the back key alone, as a player would have to. During the tutorial, reaching its next step is enough.
    engine::Async<> ReturnToLobby();
    // What was won or paid in spite of all mishaps must be the same in the game and on the server.
    engine::Async<> CheckPossessions();
    engine::Async<> CheckLobby();
    engine::Async<> CheckForLeaks();
    void AddProblem(std::string problem);
    void OnLogLine(engine::LogLine line);

    const std::string serverStateFolder;
    Watchdog& watchdog;
    Mishaps mishaps;
    Explorer explorer;
    Coverage coverage;
    std::string problems, logErrors;
    int refusedHandlers = 0;
    int objectsAtFirstRest = 0, coroutinesAtFirstRest = 0;
};

} // namespace host
