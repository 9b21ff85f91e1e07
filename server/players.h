// The players and all that is kept of them: a JSON file each, replaced whole, so that a kill at any moment loses nothing.
#pragma once
#include "engine/data/json.h"

#include <filesystem>
#include <map>

namespace server {

using engine::Json;

class Player {
  public:
    Json State = Json::Object(); // a member for each feature

    Json Info() const { return State["uinfo"]; } // the player's record, as every answer may carry it

    long Info(const char* member) const { return Info()[member].Int(0); }

    void SetInfo(const char* member, Json value);
    bool Gain(const char* member, long amount); // gold, gems ...; false, and nothing is taken, if that is more than there is
};

class Players {
  public:
    explicit Players(std::filesystem::path folder);
    Player& OfAccount(const std::string& pid); // a publisher's account; a new one has no record yet
    Player* Find(const std::string& uid);
    bool HasNick(const std::string& nick) const;
    void Keep(const std::string& uid);

  private:
    struct Entry : Player {
        std::string kept;
    };

    std::filesystem::path folder;
    std::map<std::string, Entry> players; // by user id
};

} // namespace server
