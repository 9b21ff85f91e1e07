// All players' saved state: a JSON file each, with its backup. Both are replaced whole, so that a kill at any moment loses nothing.
#pragma once
#include "server/node.h"
#include <filesystem>
#include <map>

namespace server {

// A player is a Node with "uid", "pid", the record "uinfo" that answers carry, and a member for each feature.
// Changes are transactions: whatever Edit has handed out is written by Commit, or put back by RollBack.
class Players {
  public:
    explicit Players(std::filesystem::path folder);

    // Returns every player, by user id. One without "uinfo" has not chosen a nickname yet.
    const std::map<long, Node>& All() const { return players; }

    bool HasNick(const std::string& nick) const;

    // Returns the player for changing, or null.
    Node* Edit(long uid);
    // Returns the player of a publisher's account, who is made if there is none.
    Node& EditAccount(const std::string& pid);
    // Returns whether the account has no player, but perhaps a saved state that can no longer be read. Such a state stays for repair,
    // even if the account gets a new player.
    bool MayBeDamaged(const std::string& pid) const;

    void Commit();
    void RollBack();

  private:
    void Load(long uid);
    // Writes every changed player's new files beside the old ones.
    void WriteAside();
    // Returns the files that have been written aside, each player's backup first.
    std::vector<std::string> PendingFiles() const;
    // Replaces the old files with those.
    void ReplaceFiles();
    // Returns null if the account has no player.
    const Node* FindAccount(const std::string& pid) const;

    std::filesystem::path folder;
    std::map<long, Node> players;
    // What is left of each saved state that can no longer be read: the file's text and its backup's.
    std::vector<std::string> damaged;
    std::map<long, Node> beforeEdit; // A player who is new has an empty node here.
};

} // namespace server
