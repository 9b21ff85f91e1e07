// Reports the patch at launch to the publisher's log. Downloads with any other tag are not logged.
#pragma once
#include <string>

namespace game {

enum class CORVANE_LOG_DOWNLOAD_TYPE { APP_START, ADD_TO_Q = APP_START, START, RESUME, PATCHING, COMPLETE, FAIL, REMOVE_FROM_Q };

struct DownloadCounts {
    int Files = 0, DownloadedFiles = 0;
    long Bytes = 0, DownloadedBytes = 0;
};

struct DownloadLogManager {
    static constexpr int FilesPerPatchingLog = 10;

    static bool IsFirstPatch(const std::string& tag);
    // COMPLETE also raises a marketing event, and FAIL with a text also goes to the crash reporter.
    static void SendDownloadLog(CORVANE_LOG_DOWNLOAD_TYPE kind, const std::string& tag, DownloadCounts counts = {},
                                const std::string& failureText = "");
};

} // namespace game
