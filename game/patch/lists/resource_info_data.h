// An entry of "resources_list.json": the CDN's list of all resource files, or the device's list of those it has fetched.
#pragma once
#include "game/patch/lists/download_data.h"
#include <string_view>

namespace game {

struct ResourceInfoData {
    enum class State { NEW, UPDATED, NOT_UPDATED, DELETE, NOT_EXSIST_IN_LOCAL };

    // Makes an entry for a file on disk. Its name is the path without willRemovePath.
    static ResourceInfoData CreateWith(const std::string& file, const std::string& willRemovePath);

    // Sets the state of this CDN entry from the local entry of the same name, which may be null.
    ResourceInfoData& SetUpdateByOthers(const ResourceInfoData* localFile);
    // Sets the state from the file on disk: by its size and, on request, by its MD5 or table checksum.
    ResourceInfoData& SetUpdateByFile(const std::string& file, bool validateHash = false, bool isGameData = false);

    // Returns where the file is stored. Download, check, deletion and verification all go through this one rule.
    std::string LocalFilePath(const std::string& localPath) const;
    DownloadData ToDownloadData(const std::string& cdnPath, const std::string& localPath) const;
    // Describes what the last SetUpdateByFile found, for the patch logs.
    Json RealFileInfo() const;

    bool NeedsDownload() const { return Update < State::NOT_UPDATED; }

    bool HasTag(std::string_view tag) const;
    bool BelongsToMobileEvent() const;

    std::string Hash;
    std::string Filename;
    long Size = 0;
    bool IsAssetBundle = false;
    std::vector<std::string> Tags;

    // These are never written to a list.
    State Update = State::NEW;
    std::string ExtraValue; // the full path, for an entry made by CreateWith
    std::string checkedPath;
    long checkedSize = -1;
};

// Lists share their entries: a state that is set through one is seen through the others.
using ResourceList = std::vector<std::shared_ptr<ResourceInfoData>>;

// Reads a list, without the entries that IsSafeListEntry refuses. Of several entries with one name, the first counts. Throws when the text
// is not a JSON array.
ResourceList ParseResourceList(std::string_view text);
std::string PrintResourceList(const ResourceList& list);
// Reads the device's list. A missing or damaged file is an empty list.
ResourceList GetListFromLocalFile(const std::string& path);

} // namespace game
