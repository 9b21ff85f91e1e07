// FileDownloader::SaveAll.
#include "game/patch/lists/updater_factory.h"
#include "game/patch/transfer/download_log_manager.h"
#include "game/patch/transfer/file_downloader.h"

namespace game {
namespace {

using LogKind = CORVANE_LOG_DOWNLOAD_TYPE;

// Saves one list in batches and keeps the counts that the logs and the progress share. The
// callbacks given to FileDownloader::Save point at this object, so it has to outlive SaveBatches.
class BatchSave : public Host {
  public:
    static constexpr int BatchSize = 4;

    BatchSave(DownloadList files, Reporter<float> progress, Reporter<std::string> onSaved, std::string tag)
        : list(std::move(files)),
          progress(std::move(progress)),
          onSaved(std::move(onSaved)),
          tag(std::move(tag)),
          counts{.Files = int(list.size()), .Bytes = GetListSize(list)} {}

    // A batch starts only once the one before it has ended. Ten files run as 0 to 3, 4 to 7 and 8
    // to 9.
    Async<> SaveBatches() {
        for (int first = 0; first < counts.Files; first += BatchSize) {
            std::vector<Async<>> batch;
            for (int index = first; index < std::min(first + BatchSize, counts.Files); ++index) batch.push_back(SaveFile(index));
            co_await AllOf(std::move(batch));
        }
    }

    void SendLog(LogKind kind, const std::string& failureText = "") const {
        DownloadLogManager::SendDownloadLog(kind, tag, counts, failureText);
    }

  private:
    Async<> SaveFile(int index) {
        co_await FileDownloader::Save(list[index], [this](long bytes) { AddBytes(bytes); });
        int saved = ++counts.DownloadedFiles;
        if (onSaved) onSaved(list[index].FileName);
        if (saved % DownloadLogManager::FilesPerPatchingLog == 0 || saved == counts.Files - 1) SendLog(LogKind::PATCHING);
    }

    void AddBytes(long bytes) {
        counts.DownloadedBytes += bytes;
        // A list with a total of zero bytes reports no progress, which avoids a division by zero.
        // With 300 of 1200 bytes the fraction is 0.25.
        if (progress && counts.Bytes > 0) progress(float(counts.DownloadedBytes) / float(counts.Bytes));
    }

    const DownloadList list;
    const Reporter<float> progress;
    const Reporter<std::string> onSaved;
    const std::string tag;
    // Members are initialised in the order of their declaration, and counts reads list, so it must
    // stay below it.
    DownloadCounts counts;
};

} // namespace

Async<> FileDownloader::SaveAll(DownloadList list, Reporter<float> progress, Reporter<std::string> onSaved, std::string tag) {
    BatchSave save(std::move(list), std::move(progress), std::move(onSaved), std::move(tag));
    save.SendLog(LogKind::START);
    try {
        co_await save.SaveBatches();
    } catch (const std::exception& failure) {
        // A failure saves the local list just as a success does. The log goes first, and the
        // exception reaches the caller after the save.
        save.SendLog(LogKind::FAIL, failure.what());
        UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
        throw;
    }
    save.SendLog(LogKind::COMPLETE);
    UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
}

} // namespace game
