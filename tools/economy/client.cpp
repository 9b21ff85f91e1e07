/*
 * Plays as one account against a server::Game in the same process, passing it requests directly.
 * The constructor signs in and collects uid, secret and token in the session, which Send puts into
 * each packet. Saved reads the player's file and keeps the result until the next packet.
 */
#include "tools/economy/client.h"
#include "engine/data/files.h"

namespace economy {

static server::Options OptionsOf(const std::string& content, const std::string& folder, unsigned seed) {
    server::Options options;
    options.content = content;
    options.state = folder;
    options.seed = seed;
    return options;
}

Client::Client(const std::string& content, const std::string& folder, long now, unsigned seed)
    : now(now), options(OptionsOf(content, folder, seed)), cdn(content, ""), game(options, cdn) {
    Json account = Post(PacketId::SIGNIN, Json::Object({{"pid", "economy"}, {"nick", "Comet"}}));
    session = Json::Object({{"uid", account["d"]["sign"]["uid"]}, {"secret", account["d"]["sign"]["secret"]}});
    Json start = Post(PacketId::GAME_SIGN, session);
    session.Set("token", start["c"]["tkn"]["new"]);
}

Json Client::Post(PacketId id, Json packet) {
    packet.Set("n", ++packets);
    server::Request request{.method = "POST", .path = "/pt/" + std::to_string(int(id)), .body = packet.Print()};
    request.headers.emplace_back("Game-Clock", std::to_string(now * 1000));
    // Any packet may change the player, so a reference from Saved must not be used after it.
    saved.reset();
    return Json::Parse(game.Serve(request).body);
}

Json Client::Send(PacketId id, const Json& members) {
    Json packet = session;
    // Members are set after the session's, so one of the same name replaces it.
    for (int i = 0; i < members.Size(); ++i) packet.Set(members.Name(i), members[i]);
    Json answer = Post(id, packet);
    return answer["e"].Int() == 0 ? answer["d"] : Json();
}

bool Client::Do(PacketId id, const Json& members) { return bool(Send(id, members)); }

const Node& Client::Saved() {
    if (!saved) saved = Json::Parse(engine::ReadFile(options.state + "/" + session["uid"].Text() + ".json").value_or(""));
    return *saved;
}

} // namespace economy
