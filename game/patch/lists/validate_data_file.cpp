/*
 * Compares a downloaded file with the size and hash that its entry expects, and reports a mismatch
 * before returning it.
 */
#include "game/patch/lists/validate_data_file.h"
#include "engine/data/files.h"
#include "engine/text/format.h"
#include "game/publisher/crash_report.h"

namespace game {

static std::string HashOfFile(DownloadData data) { return data.HashOfFile(); }

static void ReportMismatch(const DownloadData& data, const char* state, Argument expected, Argument found) {
    CCorvaneCrashReport::ReportCrashLog(
        Format("[Invalid - {0}] {1}", data.IsTable() ? "data" : "resource", state),
        Format("[{0}] data: {1}, file: {2}\n{3} to {4}", data.FileName, expected, found, data.Source, data.Destination));
}

Async<ValidateDataFile::State> ValidateDataFile::Validation(std::shared_ptr<const DownloadData> data) {
    // The length is compared first because it needs no reading of the content. A file of 1500
    // bytes where 2048 are expected ends here, unhashed.
    if (long length = FileLength(data->Destination); length != data->Size) {
        ReportMismatch(*data, "INVALID_FILE_SIZE", data->Size, length);
        co_return State::INVALID_FILE_SIZE;
    }
    // The worker gets its own copy of the entry.
    std::string hash = co_await OnWorker(HashOfFile, *data);
    if (hash == data->Hash) co_return State::VALID;
    ReportMismatch(*data, "INVALID_HASH", data->Hash, hash);
    co_return State::INVALID_HASH;
}

} // namespace game
