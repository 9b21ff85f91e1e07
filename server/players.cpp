#include "server/players.h"

#include "engine/data/files.h"

namespace server {

void Player::SetInfo(const char* member, Json value) {
    Json info = Info() ? Info() : Json::Object();
    info.Set(member, std::move(value));
    State.Set("uinfo", std::move(info));
}

bool Player::Gain(const char* member, long amount) {
    long sum = Info(member) + amount;
    if (sum < 0) return false;
    SetInfo(member, sum);
    return true;
}

Players::Players(std::filesystem::path folder) : folder(std::move(folder)) {
    create_directories(this->folder);
    for (const auto& file : std::filesystem::directory_iterator(this->folder)) {
        if (file.path().extension() != ".json") continue;
        Entry& player = players[file.path().stem()];
        player.kept = engine::ReadFile(file.path()).value_or("");
        player.State = Json::Parse(player.kept);
    }
}

Player& Players::OfAccount(const std::string& pid) {
    for (auto& [uid, player] : players)
        if (player.State["pid"].Text() == pid) return player;
    std::string uid = std::to_string(players.empty() ? 10000001 : std::stol(players.rbegin()->first) + 1);
    Player& player = players[uid];
    player.State.Set("uid", uid);
    player.State.Set("pid", pid);
    return player;
}

Player* Players::Find(const std::string& uid) {
    auto found = players.find(uid);
    return found == players.end() ? nullptr : &found->second;
}

bool Players::HasNick(const std::string& nick) const {
    for (const auto& [uid, player] : players)
        if (player.Info()["nick"].Text() == nick) return true;
    return false;
}

void Players::Keep(const std::string& uid) {
    Entry& player = players.at(uid);
    std::string text = player.State.Print(true);
    if (text == player.kept) return;
    engine::WriteFile(folder / (uid + ".json"), text);
    player.kept = std::move(text);
}

} // namespace server
