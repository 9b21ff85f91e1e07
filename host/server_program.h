// The local server as a child of the host: started, stopped and started again on the same port.
#pragma once
#include <string>
#include <vector>

namespace host {

class ServerProgram {
  public:
    ServerProgram(std::string program, std::vector<std::string> arguments);
    ServerProgram(const ServerProgram&) = delete;

    ~ServerProgram() { Stop(); }

    void Start(const std::string& answers = ""); // with faults out of this folder. Waits until it listens; throws std::runtime_error
    void Stop();

    const std::string& Address() const { return address; }

  private:
    std::string program, address;
    std::vector<std::string> arguments;
    int port = 0, process = 0;
};

} // namespace host
