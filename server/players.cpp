#include "server/players.h"
#include "engine/data/backup.h"
#include "engine/data/files.h"
#include <algorithm>
#include <iostream>
#include <set>

namespace server {

namespace fs = std::filesystem;

constexpr long FirstUserId = 10000001;

// This file exists while Commit replaces the files of several players. After a kill, the next start replaces the rest.
constexpr const char* CommitMark = "commit";

constexpr const char* PendingExtension = ".new";

static std::string FileNameOf(long uid) { return std::to_string(uid) + ".json"; }

// Returns the user id of a player's file or its backup, or 0 for any other file.
static long UserIdOf(const std::string& fileName) {
    long uid = std::atol(fileName.c_str());
    bool isPlayers = fileName == FileNameOf(uid) || fileName == engine::BackupPath(FileNameOf(uid));
    return isPlayers ? uid : 0;
}

Players::Players(fs::path folder) : folder(std::move(folder)) {
    fs::create_directories(this->folder);
    fs::permissions(this->folder, fs::perms::owner_all); // The files hold the players' tokens.
    if (fs::exists(this->folder / CommitMark)) ReplaceFiles();
    engine::DeleteAll(this->folder / CommitMark);
    for (const std::string& pending : PendingFiles()) engine::DeleteAll(pending);
    std::set<long> saved;
    for (const fs::path& file : fs::directory_iterator(this->folder)) saved.insert(UserIdOf(file.filename()));
    saved.erase(0);
    for (long uid : saved) Load(uid);
}

// Returns the player's state, or null if it is damaged.
static Json ReadPlayer(const std::string& file) {
    Json player = Json::Parse(engine::ReadWithBackup(file).value_or(""));
    // A server from before there were backups may have gone on with the player, and left an old backup behind.
    Json withoutBackup = Json::Parse(engine::ReadFile(file).value_or(""));
    bool isNewer = withoutBackup["uid"].Int() == player["uid"].Int() && withoutBackup["last_access"].Int() > player["last_access"].Int();
    return isNewer ? withoutBackup : player;
}

void Players::Load(long uid) {
    std::string file = folder / FileNameOf(uid);
    Json player = ReadPlayer(file);
    if (player["uid"].Int() == uid) {
        players[uid] = player;
        return;
    }
    std::cerr << file << " and its backup are damaged: the player cannot sign in\n";
    damaged.push_back(engine::ReadFile(file).value_or("") + engine::ReadFile(engine::BackupPath(file)).value_or(""));
}

// A damaged text that names no account at all may be anybody's.
static bool MayBelongTo(const std::string& damagedText, const std::string& pid) {
    return damagedText.find(pid) != damagedText.npos || damagedText.find("\"pid\"") == damagedText.npos;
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

const Node* Players::FindAccount(const std::string& pid) const {
    for (const auto& [uid, player] : players)
        if (player["pid"].Text() == pid) return &player;
    return nullptr;
}

bool Players::MayBeDamaged(const std::string& pid) const {
    return !FindAccount(pid) && std::ranges::any_of(damaged, [&pid](const std::string& text) { return MayBelongTo(text, pid); });
}

Node& Players::EditAccount(const std::string& pid) {
    if (const Node* player = FindAccount(pid)) return *Edit((*player)["uid"].Int());
    long uid = players.empty() ? FirstUserId : players.rbegin()->first + 1;
    while (engine::ExistsWithBackup(folder / FileNameOf(uid))) ++uid; // It belongs to a player whose state is damaged.
    beforeEdit.try_emplace(uid);
    Node& player = players[uid];
    player["uid"] = std::to_string(uid);
    player["pid"] = pid;
    return player;
}

std::vector<std::string> Players::PendingFiles() const {
    std::vector<std::string> files = engine::FilesBelow(folder);
    std::erase_if(files, [](const std::string& file) { return !file.ends_with(PendingExtension); });
    return files;
}

void Players::WriteAside() {
    int changedPlayers = 0;
    for (const auto& [uid, before] : beforeEdit) {
        std::string text = Json(players.at(uid)).Print(true), file = folder / FileNameOf(uid);
        if (text == Json(before).Print(true)) continue;
        engine::WriteFile(engine::BackupPath(file) + PendingExtension, engine::BackupOf(text));
        engine::WriteFile(file + PendingExtension, text);
        ++changedPlayers;
    }
    // One player's backup, which is replaced first, is enough.
    if (changedPlayers > 1) engine::WriteFile(folder / CommitMark, "");
}

void Players::ReplaceFiles() {
    for (const std::string& pending : PendingFiles()) fs::rename(pending, fs::path(pending).replace_extension());
}

// All files are written aside before the first is replaced, so that a full disk changes none of them.
void Players::Commit() {
    try {
        WriteAside();
    } catch (const std::runtime_error&) {
        for (const std::string& pending : PendingFiles()) engine::DeleteAll(pending); // They would keep the disk full.
        throw;
    }
    ReplaceFiles();
    engine::DeleteAll(folder / CommitMark);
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
