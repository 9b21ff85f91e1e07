#include "game/patch/transfer/download_log_manager.h"

#include "engine/device/device.h"
#include "engine/text/format.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/updater_factory.h"
#include "game/player/state/player.h"
#include "game/publisher/crash_report.h"
#include "game/publisher/logs/game_log.h"
#include "game/publisher/marketing_manager.h"

namespace game {
namespace {

constexpr int OnWifi = 1, NotOnWifi = 2;

Json ToDictionary(CORVANE_LOG_DOWNLOAD_TYPE kind, DownloadCounts counts, const std::string& result) {
    const FileUpdater& tables = UpdaterFactory::GetGameDataFileUpdater();
    const FileUpdater& resources = UpdaterFactory::GetResourceFileUpdater();
    std::string info = Format("{0}/{1}/{2}/{3}/{4}", tables.PreviousVersion + "/" + resources.PreviousVersion, counts.Files,
                              counts.DownloadedFiles, counts.Bytes, counts.DownloadedBytes);
    return Json::Object({{"JoinFlag", CPlayer::Instance().isFirstPlayUser ? "Y" : "N"},
                         {"LogType", int(kind)},
                         {"DownloadFileCnt", counts.DownloadedFiles},
                         {"PreCDNDownFlag", "N"},
                         {"PatchVer", tables.CurrentVersion + "/" + resources.CurrentVersion},
                         {"PatchInfo", info},
                         {"Patch_Result", result},
                         {"UseWifi", Device::Instance().GetNetwork() == Network::Local ? OnWifi : NotOnWifi}});
}

} // namespace

bool DownloadLogManager::IsFirstPatch(const std::string& tag) { return tag == TAG_FOR_DOWNLOAD_ON_START; }

void DownloadLogManager::SendDownloadLog(CORVANE_LOG_DOWNLOAD_TYPE kind, const std::string& tag, DownloadCounts counts,
                                         const std::string& failureText) {
    if (!IsFirstPatch(tag)) return;
    std::string result = kind == CORVANE_LOG_DOWNLOAD_TYPE::FAIL ? failureText : "";
    if (!result.empty()) CCorvaneCrashReport::ReportCrashLog("[Fail] First patch download.", result);
    GameLog::WithShortHeader(ToDictionary(kind, counts, result)).Send(LogIds::AccountFunnel, "");
    if (kind == CORVANE_LOG_DOWNLOAD_TYPE::COMPLETE) CCorvaneMarketingManager::SendEvents(MARKETING_KEY::CDN_COMPLETE);
}

} // namespace game
