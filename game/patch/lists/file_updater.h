// What the table updater and the resource updater have in common: two versions, a CDN folder, a local folder and a list in each.
#pragma once
#include "engine/core/host.h"
#include "engine/data/json.h"
#include <stdexcept>
#include <string>

namespace game {
using namespace engine;

enum class ERROR_CODE;

class ListFormatError : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

// Parses the text of a list. Anything but an array throws ListFormatError: taken as empty, it would delete every local file.
Json ParseListFile(std::string_view text);
// Returns whether an entry may be acted on: its name stays inside the download folder and its size is not negative.
bool IsSafeListEntry(const std::string& fileName, long size);

class FileUpdater : public Host {
  public:
    const std::string& InfoFileUrlInCDN() const { return cdnFile; }

    const std::string& ListFilePath() const { return localFile; }

    // The lists are compared at every launch, whatever the versions say.
    bool IsVersionUpdated() const { return true; }

    // The version that the device was last patched to, and the one that the CDN offers. A missing one reads "0".
    std::string PreviousVersion = "0", CurrentVersion = "0";

  protected:
    void SetVersions(const std::string& previousVersion, const std::string& currentVersion);
    void SetFolders(std::string cdnFolder, std::string localFolder, const char* fileListName);
    // Fetches the CDN's list, past any cache. Throws CommonClientException with one of the codes.
    Async<std::string> GetListFromCdn(ERROR_CODE requestError, ERROR_CODE statusError) const;

    std::string cdnPath, cdnFile, localPath, localFile;
};

} // namespace game
