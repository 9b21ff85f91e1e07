// Plays game server, login server and content delivery network on one loopback port, so that the game has a world to talk to.
#include "server/cdn.h"
#include "server/faults.h"
#include "server/game.h"
#include "server/sites.h"
#include <fstream>
#include <iostream>

using namespace server;

static std::string MaskedBody(const Request& request) {
    Json packet = Json::Parse(request.body);
    // A body that does not parse is logged as it came.
    if (!packet) return request.body;
    // Only members that are present are replaced, so the log still shows which of them the game
    // sent.
    for (const char* secret : {"token", "zq_token", "secret", "pwd", "udid"})
        if (packet[secret]) packet.Set(secret, "***");
    return packet.Print();
}

static std::string LogLine(const Request& request, const Game& game) {
    Json headers = Json::Object();
    for (const auto& [name, value] : request.headers) headers.Set(name, value);
    Json line = Json::Object({{"method", request.method}, {"path", request.path}, {"headers", headers}, {"body", MaskedBody(request)}});
    // Only packets have an id, so the last two members are left out for other requests.
    if (!Game::IsPacket(request)) return line.Print();
    line.Set("packet", Game::PacketIdOf(request));
    line.Set("has_handler", game.HasHandler(Game::PacketIdOf(request)));
    return line.Print();
}

// A web page in the player's browser can reach the loopback port too. Its requests name their origin, or a foreign host.
static bool IsFromWebPage(const Request& request) {
    std::string_view host = request.Header("Host");
    // Cuts off the port: "localhost:8080" becomes "localhost". Without a colon, the whole text
    // stays.
    host = host.substr(0, host.find(':'));
    return !request.Header("Origin").empty() || !(host.empty() || host == "127.0.0.1" || host == "localhost");
}

int main(int count, char** arguments) try {
    Options options = Options::Read(count, arguments);
    Cdn cdn(options.content, options.answers);
    Game game(options, cdn);
    Faults faults;
    std::ofstream log(options.log, std::ios::app);
    auto serve = [&](const Request& request) {
        // Packets go first, then the known sites, and the content delivery network gets whatever
        // is left.
        if (Game::IsPacket(request)) return game.Serve(request);
        return IsSiteRequest(request) ? ServeSite(request) : cdn.Serve(request);
    };
    HttpServer http(options.port, [&](const Request& request) -> Response {
        // This comes first, so a web page's request is neither logged nor able to give an order to
        // the faults.
        if (IsFromWebPage(request)) return {.status = 403};
        if (options.helpsTours && Faults::IsOrder(request)) return faults.Order(request);
        // The line is written and flushed before the request is served, so it is in the log even
        // if serving fails.
        if (log.is_open()) log << LogLine(request, game) << std::endl;
        // The handler is called from the library's C code, which an exception must not pass
        // through.
        try {
            return faults.Serve(request, serve);
        } catch (const std::exception& error) {
            std::cerr << request.path << ": " << error.what() << "\n";
            return {.status = 500, .body = error.what()};
        }
    });
    // Printed once the server listens, and with the real port even if the options left the choice
    // to the system.
    std::cout << "http://127.0.0.1:" << http.Port() << std::endl;
    http.Run();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
