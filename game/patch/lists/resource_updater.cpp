/*
 * Compares the CDN's resource list with the local one and answers queries from the result, the
 * ResourceUpdateData held in lastUpdateData. CheckUpdate builds that record from the network and
 * the disk, and the queries then read it. A query that finds a bad file, or a deletion, replaces
 * the record with a freshly compared one, so keep the shared pointer rather than a reference to
 * its lists. Initialize has to run before a check, because NewUpdateData copies the paths and
 * versions that it sets.
 */
#include "game/patch/lists/resource_updater.h"
#include "engine/data/file_writer.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/common/errors/error_code.h"
#include "game/patch/lists/download_tags.h"
#include "game/shared_ui/helpers/utility.h"
#include <unordered_set>

namespace game {
using enum ResourceInfoData::State;

// The list alone does not prove that a file is still there, so each entry is set again from its
// file on disk.
static ResourceList GetListFromLocal(const std::string& localPath, const std::string& localFile) {
    ResourceList list = GetListFromLocalFile(localFile);
    for (const auto& entry : list) entry->SetUpdateByFile(entry->LocalFilePath(localPath));
    return list;
}

// Runs on a worker, which has the record to itself until it returns.
static void CompareWithDisk(std::shared_ptr<ResourceUpdateData> data, std::string cdnListText) {
    data->Cdn = ParseResourceList(cdnListText);
    data->Local = GetListFromLocal(data->LocalPath, data->LocalListFile);
    data->CheckUpdateStateSync();
    data->WriteLocalListWithCdnTags();
}

// The paths come by value, so that a worker needs neither the lists nor the updater. When
// DeleteAll throws, the later paths are left undeleted.
static void DeleteFiles(std::vector<std::string> paths) {
    for (const std::string& path : paths) DeleteAll(path);
}

void ResourceUpdater::Initialize(const std::string& previousVersion, const std::string& currentVersion) {
    // The versions come first, because the CDN folder contains CurrentVersion. The placeholders
    // are out of order: version {3} stands before platform {2}, so version 1.2.0 gives a path
    // ending in "resources/1.2.0/" and the platform.
    SetVersions(previousVersion, currentVersion);
    SetFolders(Format("{0}{1}/{3}/{2}", BasePath::Instance().baseURL, FOLDER_NAME, Utility::GetPlatform(), CurrentVersion), SavePath(),
               RESOURCES_LIST_FILENAME);
}

std::shared_ptr<ResourceUpdateData> ResourceUpdater::NewUpdateData() const {
    auto data = std::make_shared<ResourceUpdateData>();
    data->CdnPath = cdnPath;
    data->LocalPath = localPath;
    data->LocalListFile = localFile;
    data->CdnVersion = CurrentVersion;
    data->LocalVersion = PreviousVersion;
    return data;
}

// Compares the two lists and records the result. With updateLocalTag, the local list takes the CDN's tags and is written at once.
void ResourceUpdater::SetUpdateList(ResourceList cdn, ResourceList local, bool updateLocalTag) {
    // The new record is built aside and becomes current only in the last step, so a throw on the
    // way leaves the old one in place. The two may share entries, though.
    std::shared_ptr<ResourceUpdateData> data = NewUpdateData();
    data->Cdn = std::move(cdn);
    data->Local = std::move(local);
    data->CheckUpdateStateSync();
    if (updateLocalTag) {
        // The tags must not change under an older list, and that list must not be written after this one.
        FileWriter::Flush();
        data->WriteLocalListWithCdnTags();
    }
    lastUpdateData = data;
}

Async<std::shared_ptr<ResourceUpdateData>> ResourceUpdater::CheckUpdate() {
    std::string text =
        co_await GetListFromCdn(ERROR_CODE::RESOURCES_LIST_DOWNLOAD_REQUEST_ERROR, ERROR_CODE::RESOURCES_LIST_DOWNLOAD_HTTP_STATUS_ERROR);
    std::shared_ptr<ResourceUpdateData> data = NewUpdateData();
    // The worker reads the local list file, so a pending write of it has to land first.
    FileWriter::Flush();
    co_await OnWorker(CompareWithDisk, data, std::move(text));
    // Until here, queries go on answering from the previous record.
    lastUpdateData = data;
    co_return data;
}

std::shared_ptr<ResourceUpdateData> ResourceUpdater::CheckUpdateLocal() {
    SetUpdateList(lastUpdateData->Cdn, lastUpdateData->Local, false);
    return lastUpdateData;
}

DownloadList ResourceUpdater::GetResourcesListByTag(const std::string& tag) {
    return lastUpdateData->ToDownloadList(lastUpdateData->GetResourceListByTag(tag));
}

DownloadList ResourceUpdater::GetResourcesListByTag(const Tags& tags) {
    return lastUpdateData->ToDownloadList(lastUpdateData->GetResourceListByTag(tags));
}

DownloadList ResourceUpdater::GetResourcesListByResourcesIds(const std::vector<long>& ids) {
    DownloadList all;
    for (long id : ids) {
        // Id 7 asks for the tag "resources/id/7". The presence check comes before the query
        // because it also marks files that have gone missing, which the query can then return.
        std::string tag = Format("resources/id/{0}", id);
        if (HasLocalResourceByTag(tag)) continue;
        try {
            for (DownloadData& file : GetResourcesListByTag(tag)) all.push_back(std::move(file));
        } catch (const NotFoundUpdateFileException&) {
            // This record has nothing to fetch.
        }
    }
    // Several records may share a package.
    return Extensions::DistinctBy(std::move(all), [](const DownloadData& file) { return file.FileName; });
}

// Works in two passes. First the local entries of the tags are checked on disk, then each CDN
// entry of the tags must be among them. The second pass catches a file that is new on the CDN:
// with a and b listed there and only a held locally, the answer is false. Without a local entry
// the answer is false at once.
bool ResourceUpdater::HasLocalResourceByTag(const Tags& tags) {
    ResourceList local = lastUpdateData->GetListInLocal(tags);
    if (local.empty()) return false;

    // The views point into the entries' own names, which live as long as local holds the entries.
    std::unordered_set<std::string_view> present;
    for (const auto& entry : local) {
        if (entry->SetUpdateByFile(entry->LocalFilePath(localPath)).Update != NOT_UPDATED) {
            RepairLocalList(local);
            return false;
        }
        present.insert(entry->Filename);
    }
    for (const auto& listed : lastUpdateData->Cdn)
        for (const std::string& tag : tags)
            if (listed->HasTag(tag) && !present.contains(listed->Filename)) return false;
    return true;
}

void ResourceUpdater::RepairLocalList(const ResourceList& checked) {
    // The entries were gathered tag by tag, so a file that carries two of the tags occurs twice.
    ResourceList entries = Extensions::DistinctBy(checked, [](const auto& entry) { return entry->Filename; });
    // The rest of the group is checked too, so that one download mends all of it.
    for (const auto& entry : entries) entry->SetUpdateByFile(entry->LocalFilePath(localPath));

    std::unordered_set<std::string_view> checkedNames;
    for (const auto& entry : entries) checkedNames.insert(entry->Filename);
    ResourceList local = lastUpdateData->Local;
    // The checked entries leave the list and return once at its end, so none is doubled: a, b, c
    // with b checked becomes a, c, b.
    std::erase_if(local, [&checkedNames](const auto& entry) { return checkedNames.contains(entry->Filename); });
    local.insert(local.end(), entries.begin(), entries.end());
    SetUpdateList(lastUpdateData->Cdn, std::move(local), true);
}

// The tag is held by value, since the caller's string may be gone when the query runs.
Async<DownloadList> ResourceUpdater::GetResourcesListByTagAsObservable(std::string tag) { co_return GetResourcesListByTag(tag); }

Async<DownloadList> ResourceUpdater::GetResourcesListByResourcesIdAsObservable(std::vector<long> ids) {
    co_return GetResourcesListByResourcesIds(ids);
}

Async<bool> ResourceUpdater::HasLocalResourceByTagAsObservable(std::string tag) { co_return HasLocalResourceByTag(tag); }

Async<bool> ResourceUpdater::HasLocalResourceByTagAsObservable(Tags tags) { co_return HasLocalResourceByTag(tags); }

ResourceList ResourceUpdater::SelectForDeletion(const std::string& tag) const {
    if (!tag.starts_with(MissionTagPrefix)) return GetResourcesListInLocalByTag(tag);
    ResourceList list = GetResourcesListInLocalByTag(Tags{tag, tag + "_del"});
    // Only the selection shrinks. The record's own list keeps these entries.
    std::erase_if(list, [](const auto& entry) { return entry->BelongsToMobileEvent(); });
    return list;
}

std::vector<std::string> ResourceUpdater::PathsOf(const ResourceList& list) const {
    std::vector<std::string> paths;
    for (const auto& entry : list) paths.push_back(entry->LocalFilePath(localPath));
    return paths;
}

// The order matters: the entries leave the local list, the comparison then sees them as absent,
// and the list saved last is that of the new record.
void ResourceUpdater::ForgetDeleted(const ResourceList& deleted) {
    lastUpdateData->RemoveFromLocal(deleted);
    CheckUpdateLocal();
    SaveLocalList();
}

// The selection is made once and used for both steps, so that the files and the list entries
// match. When a deletion throws, the lists stay as they were.
void ResourceUpdater::Delete(const std::string& tag) {
    ResourceList chosen = SelectForDeletion(tag);
    DeleteFiles(PathsOf(chosen));
    ForgetDeleted(chosen);
}

Async<> ResourceUpdater::DeleteOnWorker(std::string tag) {
    // The lists must follow the files even if the caller has gone.
    co_await Outlive();
    ResourceList chosen = SelectForDeletion(tag);
    co_await OnWorker(DeleteFiles, PathsOf(chosen));
    // Another call may have replaced lastUpdateData during the wait. The entries are removed from
    // the record that is current now.
    ForgetDeleted(chosen);
}

} // namespace game
