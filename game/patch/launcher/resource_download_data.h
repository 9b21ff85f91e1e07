// The result of one patch check: what has changed, and what of it the game needs before it starts.
#pragma once
#include "engine/core/host.h"
#include "engine/data/json.h"
#include "game/patch/lists/download_data.h"

namespace game {

class ResourceUpdateData;

// The files that failed the verification after the download.
struct stDownloadInvalidList {
    std::vector<std::string> invalidList; // "kind|path" of each
    std::vector<Json> invalidFileList; // a record of each, for the log
};

class ResourceDownloadData : public Host {
  public:
    // Asks both updaters. Either list holds the changed tables first, then resources.
    static Async<std::shared_ptr<ResourceDownloadData>> GetAllUpdateList();
    // Checks the size and hash of every file, and deletes those that fail. Call it on a worker.
    static stDownloadInvalidList Verify(DownloadList list);

    const DownloadList& GetSelectedList() const { return IsSelectToDownloadOnStart ? OnStartDownloadList : TotalDownloadList; }

    long GetOnStartSize() const { return GetListSize(OnStartDownloadList); }

    long GetTotalSize() const { return GetListSize(TotalDownloadList); }

    bool HasUpdateFilesOnStartList() const { return !OnStartDownloadList.empty(); }

    bool HasAnyUpdateFiles() const { return HasUpdateFilesOnStartList() && !TotalDownloadList.empty(); }

    // Returns whether resources are to be fetched although their version has not changed, which points to lost or damaged files.
    bool RefetchesSameVersion() const;

    // Builds patchDetailInfo on a worker.
    Async<> SetPatchDetailInfo();
    // A failure of these two goes to the crash reporter, never to the player.
    void SendPatchDetailLog() const;
    void SendInvalidFileLog(const std::vector<Json>& invalidFiles) const;

    DownloadList OnStartDownloadList, TotalDownloadList;
    std::shared_ptr<ResourceUpdateData> UpdatedResourceData; // null when no resource is needed at the start
    bool IsSelectToDownloadOnStart = true;
    Json patchDetailInfo;

  private:
    void AddResources(const std::shared_ptr<ResourceUpdateData>& comparison);
};

} // namespace game
