/*
 * Gathers what a patch has to download, describes it for the logs and checks the files afterwards.
 * GetAllUpdateList fills two lists, one with everything and one with what the start needs, and the
 * selected one feeds the later steps. SetPatchDetailInfo has to run before the logs are sent,
 * since both are built on the record it stores. Verify works on a list alone and returns the
 * records that SendInvalidFileLog can attach.
 */
#include "game/patch/launcher/resource_download_data.h"
#include "engine/data/hash.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/updater_factory.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/crash_report.h"
#include "game/publisher/logs/game_log.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/network_loading.h"
#include <unordered_map>

namespace game {

// A text of 15000 is sent in three pieces, of 7000, 7000 and 1000.
constexpr int LogPieceLength = 7000;
constexpr int ChaptersInOnStartList = 2;

// Leaves out the files of a chapter that the player has cleared. Those that a phone event also uses move to the end instead.
static void SkipClearedChapter(ResourceList& list, int chapter) {
    // Until the chapter is cleared, its files keep their places in the list.
    if (!COptionParameter::IsClearedChapter(MEMBER_TYPE::MEMBER_QUELT, chapter)) return;
    std::string tag = Format("mission/main/c{0}", chapter);
    std::erase_if(list, [&tag](const auto& entry) { return entry->HasTag(tag) && !entry->BelongsToMobileEvent(); });
    // After the erasure only the event files still carry the tag. The stable partition keeps the
    // order within both groups.
    std::ranges::stable_partition(list, [&tag](const auto& entry) { return !entry->HasTag(tag); });
}

static void Append(DownloadList& list, const DownloadList& more) { list.insert(list.end(), more.begin(), more.end()); }

static std::vector<ResourceInfoData> CopyLocalEntries(const DownloadList& selected, const ResourceList& local) {
    // The keys are views into the names held by the local entries, so the map must not outlive
    // that list. Of entries with the same name the first one counts.
    std::unordered_map<std::string_view, const ResourceInfoData*> byName;
    for (const auto& entry : local) byName.try_emplace(entry->Filename, entry.get());
    std::vector<ResourceInfoData> entries;
    // A file without a local entry, such as a new one, is skipped. The result can therefore be
    // shorter than the selection, and positions in the two do not correspond.
    for (const DownloadData& file : selected)
        if (auto found = byName.find(file.FileName); found != byName.end()) entries.push_back(*found->second);
    return entries;
}

// Everything is taken by value, because this runs on a worker and must not depend on data that the
// caller may change meanwhile.
static Json GetPatchDetailLog(std::string localVersion, std::string cdnVersion, std::string listUrl, DownloadList selected,
                              std::vector<ResourceInfoData> localEntries) {
    std::vector<Json> cdnInfo, localInfo, realFiles;
    for (const DownloadData& file : selected) cdnInfo.push_back(file.ToDictionary());
    for (const ResourceInfoData& entry : localEntries) {
        localInfo.push_back(Json::Object({{"filename", entry.Filename}, {"size", entry.Size}, {"hash", entry.Hash}}));
        realFiles.push_back(entry.RealFileInfo());
    }
    return Json::Object({{"version", Json::Object({{"local", localVersion}, {"cdn", cdnVersion}})},
                         {"patch_info", Json::Object({{"info_url", listUrl},
                                                      {"cdn_info", Json::List(cdnInfo)},
                                                      {"local_info", Json::List(localInfo)},
                                                      {"real_files", Json::List(realFiles)}})}});
}

// The record follows its log in further logs of the same ids, each with one piece of its text.
static void SendInPieces(void (*sendLog)(), const Json& record, LogId logId, const char* crashName) {
    // A standard exception during logging ends up in the crash report and does not interrupt the
    // patch.
    try {
        sendLog();
        for (const std::string& piece : Extensions::ToSplitByCount(record.Print(), LogPieceLength))
            GameLog::WithShortHeader(Json::Object({{"Detail", piece}})).Send(logId);
    } catch (const std::exception& failure) {
        CCorvaneCrashReport::ReportCrashLog(crashName, std::string(failure.what()) + "pn");
    }
}

// The folder tells a table from a resource here, since the name of a resource may end in ".bytes" too.
static std::string HashOf(const DownloadData& file) {
    // The slashes on both sides make the whole folder name match, so a folder whose name merely
    // ends in the same text does not count.
    bool isTable = file.Destination.ends_with(std::string("/") + GameDataUpdater::FOLDER_NAME + "/" + file.FileName);
    return isTable ? Crc32OfFile(file.Destination) : Md5OfFile(file.Destination);
}

// Returns the record of an invalid file, or null for a valid one.
static Json CheckFile(const DownloadData& file) {
    long size = FileLength(file.Destination);
    // The file is read for its hash only when the size already fits; a wrong size settles the
    // matter without that work.
    std::string hash = size == file.Size ? HashOf(file) : "";
    if (size == file.Size && hash == file.Hash) return {};
    // A file without a hash may have vanished while it was being read.
    if (hash.empty()) size = FileLength(file.Destination);

    // A negative length means a missing file. If 100 is expected, a file of 80 gives
    // "different_size" with an empty hash, and one of 100 with other contents gives
    // "different_hash".
    const char* kind = size < 0 ? "not_exists" : size != file.Size ? "different_size" : "different_hash";
    return Json::Object(
        {{"invalid_type", kind}, {"file_path", file.Destination}, {"filename", file.FileName}, {"size", size}, {"hash", hash}});
}

// The updaters report an absence of changes by an exception, which is caught for each one
// separately, so unchanged tables do not prevent the resource check. Other failures reach the
// caller.
Async<std::shared_ptr<ResourceDownloadData>> ResourceDownloadData::GetAllUpdateList() {
    auto data = std::make_shared<ResourceDownloadData>();
    try {
        data->OnStartDownloadList = co_await UpdaterFactory::GetGameDataFileUpdater().CheckUpdate();
        // Changed tables are needed at the start, so they belong to both lists.
        data->TotalDownloadList = data->OnStartDownloadList;
    } catch (const NotFoundUpdateFileException&) {
        // No table has changed.
    }
    NetworkLoading loading;
    try {
        data->AddResources(co_await UpdaterFactory::GetResourceFileUpdater().CheckUpdate());
    } catch (const NotFoundUpdateFileException&) {
        // No resource has changed, or none that is needed at the start.
    }
    co_return data;
}

// Cleared chapters are left out of the start list only. The total list keeps them, so the start
// size can be the smaller of the two.
void ResourceDownloadData::AddResources(const std::shared_ptr<ResourceUpdateData>& comparison) {
    Append(TotalDownloadList, comparison->ToDownloadList(comparison->GetTotalDownloadList()));
    ResourceList onStart = comparison->GetOnStartDownloadList();
    for (int chapter = 1; chapter <= ChaptersInOnStartList; ++chapter) SkipClearedChapter(onStart, chapter);
    Append(OnStartDownloadList, comparison->ToDownloadList(onStart));
    UpdatedResourceData = comparison;
}

// True needs a comparison of the same version and at least one selected file that is not a table.
// Two tables alone give false, a table and a resource give true, and an empty selection gives
// false.
bool ResourceDownloadData::RefetchesSameVersion() const {
    return UpdatedResourceData && UpdatedResourceData->IsSameVersion() && !std::ranges::all_of(GetSelectedList(), &DownloadData::IsTable);
}

Async<> ResourceDownloadData::SetPatchDetailInfo() {
    const ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    // When only tables have changed, AddResources has not run and there is no comparison yet. The
    // updater's last one supplies the versions and local entries read below.
    if (!UpdatedResourceData) UpdatedResourceData = updater.LastUpdateData();
    patchDetailInfo =
        co_await OnWorker(GetPatchDetailLog, UpdatedResourceData->LocalVersion, UpdatedResourceData->CdnVersion, updater.InfoFileUrlInCDN(),
                          GetSelectedList(), CopyLocalEntries(GetSelectedList(), UpdatedResourceData->Local));
}

void ResourceDownloadData::SendPatchDetailLog() const {
    SendInPieces(CorvaneLog::SendCorvaneLog_PatchDetailInfo, patchDetailInfo, LogIds::PatchDetailInfo, "Exception on PatchDetailLog");
}

void ResourceDownloadData::SendInvalidFileLog(const std::vector<Json>& invalidFiles) const {
    // The list is added to a copy, so the stored record stays as it was for other logs.
    Json record = patchDetailInfo;
    record.Set("invalid_list", Json::List(invalidFiles));
    SendInPieces(CorvaneLog::SendCorvaneLog_InvalidResource, record, LogIds::InvalidResource, "Exception on InvalidFileLog");
}

// An empty result means that every file matched its size and hash. Each invalid file appears
// twice, as a short text such as "different_size|" followed by its path, and as a full record.
stDownloadInvalidList ResourceDownloadData::Verify(DownloadList list) {
    stDownloadInvalidList result;
    for (const DownloadData& file : list) {
        Json record = CheckFile(file);
        if (!record) continue;
        result.invalidList.push_back(record["invalid_type"].Text() + "|" + file.Destination);
        result.invalidFileList.push_back(record);
        // The record is complete by now, so deleting the file loses none of the details meant for
        // the log.
        DeleteAll(file.Destination);
    }
    return result;
}

} // namespace game
