// Reports the patch at launch to the publisher's log. Downloads with any other tag are not logged.
#pragma once
#include <string>

namespace engine {
class Json;
}

namespace game {

class Downloader;

enum class CORVANE_LOG_DOWNLOAD_TYPE { APP_START, ADD_TO_Q = APP_START, START, RESUME, PATCHING, COMPLETE, FAIL, REMOVE_FROM_Q };

// How large a download is, and how much of it is done.
struct DownloadCounts {
    int Files = 0, DownloadedFiles = 0;
    long Bytes = 0, DownloadedBytes = 0;
};

class DownloadLogManager {
  public:
    // The record of one log.
    struct Data {
        // Notes whether the player is new and which network the device uses.
        Data();
        // Returns the members that are sent, which are all but FileName.
        engine::Json ToDictionary() const;

        std::string JoinFlag; // "Y" for a new player, else "N"
        CORVANE_LOG_DOWNLOAD_TYPE LogType = CORVANE_LOG_DOWNLOAD_TYPE::APP_START;
        int DownloadFileCnt = 0;
        std::string FileName; // the download tag
        std::string PreCDNDownFlag = "N";
        std::string PatchVer = "0"; // the current table and resource versions
        std::string PatchInfo; // the previous versions and the counts
        std::string Patch_Result; // the failure text
        int UseWifi; // 1 on a local network, else 2
    };

    static constexpr int FilesPerPatchingLog = 10;

    // Returns whether the tag is that of the patch at launch.
    static bool IsFirstPatch(const std::string& tag);
    // Logs a step of the patch at launch. COMPLETE also raises a marketing event, and FAIL with a text goes to the crash reporter.
    static void SendDownloadLog(CORVANE_LOG_DOWNLOAD_TYPE kind, const std::string& tag, DownloadCounts counts = {},
                                const std::string& failureText = "");

    // Reports a job to the function above, unless it is the patch at launch, which reports its own steps.
    // Since that function accepts no other tag, nothing of these reports reaches the publisher.
    static void SendDownloadLog(CORVANE_LOG_DOWNLOAD_TYPE kind, const Downloader& job);
    // These report in the same way that a job enters or leaves the background queue.
    static void SendAddQLog(const Downloader& job);
    static void SendRemoveQLog(const Downloader& job);

  private:
    static void SendLog(const Data& record);
};

} // namespace game
