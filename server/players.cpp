#include "server/players.h"
#include "engine/data/files.h"
#include <algorithm>
#include <iostream>

namespace server {

namespace fs = std::filesystem;

constexpr long FirstUserId = 10000001;

static std::string FileNameOf(long uid) { return std::to_string(uid) + ".json"; }

static fs::path PendingFileOf(const fs::path& file) { return file.string() + ".new"; }

Players::Players(fs::path folder) : folder(std::move(folder)) {
    fs::create_directories(this->folder);
    fs::permissions(this->folder, fs::perms::owner_all); // The files hold the players' tokens.
    for (const fs::path& file : fs::directory_iterator(this->folder)) {
        long uid = std::atol(file.filename().c_str());
        if (uid <= 0 || file.filename() != FileNameOf(uid)) continue;
        Json saved = Json::Parse(engine::ReadFile(file).value_or(""));
        if (saved["uid"].Int() == uid) players[uid] = saved;
        else std::cerr << file.string() << " is damaged: its player cannot sign in\n";
    }
}

bool Players::HasNick(const std::string& nick) const {
    return std::ranges::any_of(players, [&](const auto& player) { return player.second["uinfo"]["nick"].Text() == nick; });
}

Node* Players::Edit(long uid) {
    auto found = players.find(uid);
    if (found == players.end()) return nullptr;
    beforeEdit.try_emplace(uid, found->second);
    return &found->second;
}

Node& Players::EditAccount(const std::string& pid) {
    for (const auto& [uid, player] : players)
        if (player["pid"].Text() == pid) return *Edit(uid);
    long uid = players.empty() ? FirstUserId : players.rbegin()->first + 1;
    while (fs::exists(folder / FileNameOf(uid))) ++uid; // A damaged file stays, so that it can be repaired.
    beforeEdit.try_emplace(uid);
    Node& player = players[uid];
    player["uid"] = std::to_string(uid);
    player["pid"] = pid;
    return player;
}

// All files are written aside before the first is replaced, so that a full disk changes none of them.
void Players::Commit() {
    std::vector<fs::path> changed;
    for (const auto& [uid, before] : beforeEdit) {
        std::string text = Json(players.at(uid)).Print(true);
        if (text == Json(before).Print(true)) continue;
        changed.push_back(folder / FileNameOf(uid));
        engine::WriteFile(PendingFileOf(changed.back()), text);
    }
    for (const fs::path& file : changed) fs::rename(PendingFileOf(file), file);
    beforeEdit.clear();
}

void Players::RollBack() {
    for (auto& [uid, before] : beforeEdit) {
        if (before.Exists()) players[uid] = std::move(before);
        else players.erase(uid);
    }
    beforeEdit.clear();
}

} // namespace server
