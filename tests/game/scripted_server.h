// A game screen whose server is a table of answers.
#pragma once
#include "engine/net/scripted_http.h"
#include "engine/text/format.h"
#include "game/net/packet/packet_define.h"
#include "tests/game/game_screen.h"
#include <map>

namespace game {

struct ScriptedServer : GameScreen {
    static constexpr long Now = 1'700'000'000;

    explicit ScriptedServer(std::string dataFolder = "")
        : GameScreen({.content = "content", .data = dataFolder, .server = "http://here", .now = Now * 1000}) {
        PacketDefine::Instance().SetServers("http://here", "http://here");
        Stage::Use<Http>(std::make_unique<ScriptedHttp>([this](const HttpRequest& request) { return Serve(request); }));
    }

    // Sets the packet's own data and the common data, as JSON. A packet without an answer gets an empty one.
    void Answer(int packet, std::string data, std::string common = "{}") {
        answers[packet] = R"("e": 0, "d": )" + data + R"(, "c": )" + common;
    }

    void Refuse(int packet, int code) { answers[packet] = R"("e": )" + std::to_string(code); }

    HttpResponse Serve(const HttpRequest& request) {
        int packet = std::atoi(request.Url.c_str() + request.Url.rfind('/', request.Url.size() - 2) + 1);
        sent.push_back(packet);
        bodies[packet] = Json::Parse(request.Body);
        if (!answers.contains(packet)) Answer(packet, "{}");
        return {.Status = 200, .Text = "{" + answers[packet] + Format(R"(, "a": {0}, "ts": {1})", packet, Time::Utc() / 1000) + "}"};
    }

    std::map<int, std::string> answers;
    std::vector<int> sent;
    std::map<int, Json> bodies; // of the last request of each packet
};

} // namespace game
