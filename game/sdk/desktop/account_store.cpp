/*
 * Stores which player each channel is linked to as one JSON object, with the channel code as a
 * text key. It lives in a file if Folder is set and in memory otherwise.
 */
#include "game/sdk/desktop/account_store.h"
#include "engine/data/backup.h"
#include "engine/data/files.h"

namespace CorvaneS::Desktop {

using namespace engine;

// The file is read each time, because another installation may have changed it.
Json AccountStore::Read() const { return Folder.empty() ? inMemory : Json::Parse(ReadWithBackup(File()).value_or("{}")); }

std::string AccountStore::OwnerOf(int channelCode) const { return Read()[std::to_string(channelCode)].Text(); }

bool AccountStore::SetOwner(int channelCode, const std::string& playerId) {
    // Starting from a fresh read carries over the links of the other channels, including those
    // another installation has written.
    Json owners = Read();
    owners.Set(std::to_string(channelCode), playerId);
    inMemory = owners;
    try {
        if (!Folder.empty()) WriteWithBackup(File(), owners.Print(true));
        return true;
    } catch (const FileError& error) {
        engine::Log(LogLevel::Warning, error.what());
        return false;
    }
}

} // namespace CorvaneS::Desktop
