// Stands in for the publisher's authentication server. The machine has one account for each channel, and this store knows which
// player each is linked to. Installations that share the store's folder find each other's games.
#pragma once
#include "engine/core/stage.h"
#include "engine/data/json.h"

namespace CorvaneS::Desktop {

class AccountStore : public engine::Singleton<AccountStore> {
  public:
    // Returns the id of the player that the channel's account is linked to, or the empty text.
    std::string OwnerOf(int channelCode) const;
    // Links the account to a player; the empty id unlinks it. Returns false if the change could not be saved.
    bool SetOwner(int channelCode, const std::string& playerId);

    // The default is the data folder. Without any folder the links are kept in memory.
    std::string Folder = engine::Stage::Settings().data;

  private:
    std::string File() const { return Folder + "/channel_accounts.json"; }

    engine::Json Read() const;
    engine::Json inMemory = engine::Json::Object();
};

} // namespace CorvaneS::Desktop
