// A game screen whose server is a table of answers.
#pragma once
#include "engine/net/scripted_http.h"
#include "engine/text/format.h"
#include "game/common/errors/error_code.h"
#include "game/net/packet/packet_define.h"
#include "game/net/packet/packet_id.h"
#include "tests/game/game_screen.h"
#include <map>

namespace game {

// Lets a failing test name the packets that were sent.
inline void PrintTo(PACKET_ID packet, std::ostream* out) { *out << NameOf(NamesOf(packet), long(packet)); }

// Its tests name packets and error codes without their types.
struct ScriptedServer : GameScreen {
    using enum PACKET_ID;
    using enum ERROR_CODE;
    static constexpr long Now = 1'700'000'000;

    explicit ScriptedServer(std::string dataFolder = "")
        : GameScreen({.content = "content", .data = dataFolder, .server = "http://here", .now = Now * 1000}) {
        PacketDefine::Instance().SetServers("http://here", "http://here");
        Stage::Use<Http>(std::make_unique<ScriptedHttp>([this](const HttpRequest& request) { return Serve(request); }));
    }

    // Sets the packet's own data and the common data, as JSON. A packet without an answer gets an empty one.
    void Answer(PACKET_ID packet, std::string data, std::string common = "{}") {
        answers[packet] = R"("e": 0, "d": )" + data + R"(, "c": )" + common;
    }

    void Refuse(PACKET_ID packet, ERROR_CODE code) { answers[packet] = R"("e": )" + std::to_string(int(code)); }

    HttpResponse Serve(const HttpRequest& request) {
        auto packet = PACKET_ID(std::atoi(request.url.c_str() + request.url.rfind('/', request.url.size() - 2) + 1));
        sent.push_back(packet);
        bodies[packet] = Json::Parse(request.body);
        if (!answers.contains(packet)) Answer(packet, "{}");
        return {.status = 200, .text = "{" + answers[packet] + Format(R"(, "a": {0}, "ts": {1})", int(packet), Time::Utc() / 1000) + "}"};
    }

    std::map<PACKET_ID, std::string> answers;
    std::vector<PACKET_ID> sent;
    // Holds the body of each packet's last request.
    std::map<PACKET_ID, Json> bodies;
};

} // namespace game
