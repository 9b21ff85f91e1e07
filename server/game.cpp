#include "server/game.h"

#include <chrono>
#include <iostream>

#include "engine/data/files.h"

namespace server {

namespace {

std::map<PacketId, Packet>& Table() {
    static std::map<PacketId, Packet> table;
    return table;
}

long Clock(const Request& request) { // the host may run faster than the world, or on another day
    std::string given(request.Header("Game-Clock"));
    if (!given.empty()) return std::atol(given.c_str()) / 1000;
    return std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
}

} // namespace

Packets::Packets(std::initializer_list<std::pair<const PacketId, Packet>> table) { Table().insert(table); }

Packet Packets::Find(PacketId id) {
    auto found = Table().find(id);
    return found == Table().end() ? nullptr : found->second;
}

Response Game::Serve(const Request& request) {
    int id = std::atoi(request.path.c_str() + 4); // /pt/100/
    if (!answers.empty()) {
        if (std::optional<std::string> raw = engine::ReadFile(answers + "/" + std::to_string(id) + ".http")) return {.raw = std::move(raw)};
    }
    std::string error;
    Json packet = Json::Parse(request.body, &error);
    if (packet.GetKind() != Json::Kind::Object) return {.status = 400, .body = "not a JSON object: " + error};
    return {.type = "application/json", .body = Answer(id, packet, Clock(request)).Print()};
}

Json Game::Answer(int id, const Json& request, long now) {
    Json answer =
        Json::Object({{"e", 0}, {"a", id}, {"n", request["n"].Int(0)}, {"ts", now}, {"c", Json::Object()}, {"d", Json::Object()}});
    if (!answers.empty()) {
        Json given = Json::Parse(engine::ReadFile(answers + "/" + std::to_string(id) + ".json").value_or(""));
        for (int i = 0; i < given.Size(); ++i) answer.Set(given.Name(i), given[i]);
        if (given) return answer;
    }
    try {
        Packet packet = Packets::Find(PacketId(id));
        if (!packet) {
            std::cerr << "packet " << id << " has no answer yet\n";
            throw Refused{UNKNOWN_ERROR};
        }
        Player& player = Sender(id, request);
        Player before = player;
        Call call{request, player, players, cdn, now};
        try {
            packet(call);
        } catch (...) {
            player = before;
            throw;
        }
        if (player.Info().Print() != before.Info().Print()) call.Common.Set("uinfo", player.Info());
        players.Keep(player.State["uid"].Text());
        answer.Set("c", call.Common);
        answer.Set("d", call.Data);
    } catch (const Refused& refused) {
        answer = Json::Object({{"e", int(refused.Code)}, {"a", id}});
    }
    return answer;
}

Player& Game::Sender(int id, const Json& request) {
    if (id < int(PacketId::TOP)) return players.OfAccount(request["pid"].Text());
    Player* player = players.Find(request["uid"].Text());
    if (!player) throw Refused{INVALID_UID};
    const char* proof = PacketId(id) == PacketId::GAME_SIGN ? "secret" : "token"; // the first call of a new account has no token yet
    if (request[proof].Text().empty() || request[proof].Text() != player->State[proof].Text()) throw Refused{NO_SESSION_ERROR};
    return *player;
}

} // namespace server
