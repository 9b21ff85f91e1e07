// The comparison of the CDN's resource list with the device's. It answers which files of a tag must be fetched.
#pragma once
#include "game/patch/lists/resource_info_data.h"

namespace game {

// The state of a tag's files. From CAN_DOWNLOAD on, it is also the index of the button that the download centre shows.
enum class DownloadItemState { NONE = -1, CAN_DOWNLOAD, DOWNLOADING, CAN_DELETE, CAN_UPDATE };

class ResourceUpdateData {
  public:
    using Tags = std::vector<std::string>;

    // These return the entries to fetch, and delete dropped files on the way. On a tag's first download they return all of its
    // entries, which may be none. Later they throw NotFoundUpdateFileException when nothing is left to fetch.
    ResourceList GetTotalDownloadList();
    ResourceList GetOnStartDownloadList();
    ResourceList GetResourceListByTag(const std::string& tag);
    ResourceList GetResourceListByTag(const Tags& tags);

    // Returns the tag's entries. When all are new it sets the flag; otherwise it leaves out those that are never updated.
    ResourceList GetListByTag(const std::string& tag, bool& isFirstDownload) const;
    // Returns the tag's entries: all of them with ignoreUpdate, otherwise the changed ones.
    ResourceList GetUpdateListByTag(const std::string& tag, bool ignoreUpdate) const;
    static bool IsFirstDownload(const ResourceList& list);
    DownloadItemState CheckState(const std::string& tag) const;
    // Returns the local entries of each tag in turn.
    ResourceList GetListInLocal(const Tags& tags) const;
    DownloadList ToDownloadList(const ResourceList& list) const;

    // Deletes the files of those entries that the CDN has dropped.
    void DeleteUnusedFiles(const ResourceList& list);
    void RemoveFromLocal(const ResourceList& list);
    // Records a fetched file as current.
    void SaveDownloadedFileInfo(const std::string& filename);
    void SaveLocalList() const;

    // Compares Cdn with Local into Updated, without touching the disk.
    void CheckUpdateStateSync();
    // Gives the local entries the CDN's tags and writes a changed list before it returns. Throws FileError.
    void WriteLocalListWithCdnTags();

    bool IsSameVersion() const { return CdnVersion == LocalVersion; }

    std::string CdnPath, LocalPath, LocalListFile, CdnVersion, LocalVersion;
    ResourceList Cdn, Local;
    ResourceList Updated; // the entries of Cdn, then those of Local that the CDN has dropped

  private:
    ResourceList SelectDownloads(ResourceList candidates, const std::string& description);
};

} // namespace game
