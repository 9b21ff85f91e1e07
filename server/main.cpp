// Plays game server, login server and content delivery network on one loopback port, so that the game has a world to talk to.
#include "server/game.h"

#include <csignal>
#include <fstream>
#include <iostream>

using namespace server;

namespace {

struct Options {
    int port = 0;
    std::string content = "build/content/cdn", state = "build/state", log, answers;
};

Options Read(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        std::string name = arguments[i];
        if (i + 1 == count) throw std::runtime_error(name + " needs a value");
        std::string value = arguments[i + 1];
        if (name == "--port") options.port = std::stoi(value);
        else if (name == "--content") options.content = value;
        else if (name == "--state") options.state = value;
        else if (name == "--log") options.log = value;
        else if (name == "--answers") options.answers = value;
        else throw std::runtime_error(name + " is not one of --port --content --state --log --answers");
    }
    return options;
}

std::string Line(const Request& request) {
    Json headers = Json::Object();
    for (const auto& [name, value] : request.headers) headers.Set(name, value);
    return Json::Object({{"method", request.method}, {"path", request.path}, {"headers", headers}, {"body", request.body}}).Print();
}

} // namespace

int main(int count, char** arguments) try {
    Options options = Read(count, arguments);
    Cdn cdn(options.content, options.answers);
    Game game(options.state, cdn, options.answers);
    std::ofstream log(options.log, std::ios::app);
    HttpServer http(options.port, [&](const Request& request) -> Response {
        if (log.is_open()) log << Line(request) << std::endl;
        try {
            bool isPacket = request.method == "POST" && (request.path.starts_with("/pt/") || request.path.starts_with("/at/"));
            return isPacket ? game.Serve(request) : cdn.Serve(request);
        } catch (const std::exception& error) {
            std::cerr << request.path << ": " << error.what() << "\n";
            return {.status = 500, .body = error.what()};
        }
    });
    std::cout << "http://127.0.0.1:" << http.Port() << std::endl;
    http.Run();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
