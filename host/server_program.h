// The local server as a child of the host: started, stopped and started again on the same port.
#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <vector>

namespace host {

class ServerProgram {
  public:
    ServerProgram(std::string program, std::vector<std::string> arguments);
    ServerProgram(const ServerProgram&) = delete;

    ~ServerProgram() { Stop(); }

    // Starts the server and waits until it listens. The folder may hold answers that replace its own. Throws std::runtime_error.
    void Start(const std::string& answers = "");
    void Stop();
    // Starts the server again if it has ended by itself, and every second if that fails. Call it every frame.
    void KeepRunning();

    const std::string& Address() const { return address; }

  private:
    // Reads the port from the first line that the server prints once it listens. Returns false if the server has ended.
    bool ReadPort(int pipe);

    std::string program, address, answers;
    std::vector<std::string> arguments;
    int port = 0, process = 0;
    // Null unless the server has ended by itself.
    std::optional<std::chrono::steady_clock::time_point> nextStart;
};

} // namespace host
