// Keeps the resource files on the device in step with the CDN's list. A content that needs files goes like this:
//     ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
//     if (!updater.HasLocalResourceByTag(tag))
//         co_await DownloadPopups::ResourcesForegroundDownloadAsObservable(title, tag, updater.GetResourcesListByTag(tag));
// Before the first check has completed, the lists are empty and no tag is present.
#pragma once
#include "game/common/base_path.h"
#include "game/patch/lists/file_updater.h"
#include "game/patch/lists/resource_update_data.h"
#include "game/ui/openers/download_popups.h"

namespace game {

class ResourceUpdater : public FileUpdater {
  public:
    using Tags = std::vector<std::string>;
    static constexpr const char* RESOURCES_LIST_FILENAME = "resources_list.json";
    static constexpr const char* FOLDER_NAME = "resources";
    static constexpr const char* RelativeSavePath = BasePath::RelativeResourcesPath; // below the data folder

    static std::string ResourcesSavePath() { return BasePath::ResourcesPath(); }

    static std::string SavePath() { return ResourcesSavePath(); }

    void Initialize(const std::string& previousVersion, const std::string& currentVersion);
    // Fetches the CDN's list and compares it with the files on disk. Throws CommonClientException when it cannot be fetched.
    Async<std::shared_ptr<ResourceUpdateData>> CheckUpdate();
    // Compares the lists in memory again.
    std::shared_ptr<ResourceUpdateData> CheckUpdateLocal();

    const std::shared_ptr<ResourceUpdateData>& LastUpdateData() const { return lastUpdateData; }

    // Returns the files to fetch; none for a tag that no file carries. Throws NotFoundUpdateFileException when all are current.
    DownloadList GetResourcesListByTag(const std::string& tag);
    DownloadList GetResourcesListByTag(const Tags& tags);
    // Returns the missing files of these resource records, which may be none.
    DownloadList GetResourcesListByResourcesIds(const std::vector<long>& ids);

    ResourceList GetResourcesListInLocalByTag(const std::string& tag) const { return GetResourcesListInLocalByTag(Tags{tag}); }

    ResourceList GetResourcesListInLocalByTag(const Tags& tags) const { return lastUpdateData->GetListInLocal(tags); }

    // Returns whether all files of the tags are on disk. A file that has gone missing is marked to be fetched again.
    bool HasLocalResourceByTag(const std::string& tag) { return HasLocalResourceByTag(Tags{tag}); }

    bool HasLocalResourceByTag(const Tags& tags);

    // The same queries, made when they are awaited.
    Async<DownloadList> GetResourcesListByTagAsObservable(std::string tag);
    Async<DownloadList> GetResourcesListByResourcesIdAsObservable(std::vector<long> ids);
    Async<bool> HasLocalResourceByTagAsObservable(std::string tag);
    Async<bool> HasLocalResourceByTagAsObservable(Tags tags);

    // Deletes the tag's files. A story tag takes its "_del" companion along and spares the files of phone events.
    void Delete(const std::string& tag);
    // Does the same, but deletes the files on a worker. Both throw FileError.
    Async<> DeleteOnWorker(std::string tag);

    void OnDownloaded(const std::string& filename) { lastUpdateData->SaveDownloadedFileInfo(filename); }

    void SaveLocalList() const { lastUpdateData->SaveLocalList(); }

  private:
    std::shared_ptr<ResourceUpdateData> NewUpdateData() const;
    void SetUpdateList(ResourceList cdn, ResourceList local, bool updateLocalTag);
    void RepairLocalList(const ResourceList& checked);
    ResourceList SelectForDeletion(const std::string& tag) const;
    std::vector<std::string> PathsOf(const ResourceList& list) const;
    void ForgetDeleted(const ResourceList& deleted);

    std::shared_ptr<ResourceUpdateData> lastUpdateData = std::make_shared<ResourceUpdateData>();
};

} // namespace game
