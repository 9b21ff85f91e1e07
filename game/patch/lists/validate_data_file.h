// The check of one downloaded file against its entry.
#pragma once
#include "engine/core/async.h"
#include "game/patch/lists/download_data.h"

namespace game {

struct ValidateDataFile {
    enum class State { VALID, INVALID_FILE_SIZE, INVALID_HASH };

    // Hashes the file on a worker. A mismatch is also sent to the crash reporter.
    static Async<State> Validation(std::shared_ptr<const DownloadData> data);
};

} // namespace game
