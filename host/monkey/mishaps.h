// What goes wrong around the random player: the device, the clock and the network.
#pragma once
#include "engine/core/stage.h"
#include <optional>

namespace host {

class ServerProgram;

class Mishaps : public engine::Host {
  public:
    explicit Mishaps(ServerProgram& server) : server(server) {}

    // Sends the game to the background, for seconds or for days.
    static engine::Async<> LeaveGame();
    // Lets no file be written for a few seconds.
    static engine::Async<> FillDevice();
    engine::Async<> ToggleTimeStop();
    // Stops the server. It may come back, sound or with odd answers.
    engine::Async<> InterruptServer();
    // Has the next packet refused, or its answer lost.
    engine::Async<> FailNextRequest();
    engine::Async<> FailNextDownload();

    // Lets time run, and starts a sound server that has no faults on order.
    void EndAll();

  private:
    ServerProgram& server;
    std::optional<engine::TimeStopped> timeStopped;
};

} // namespace host
