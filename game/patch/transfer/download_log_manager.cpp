/*
 * Builds a record of one download step and sends it to the game log, but only for the tag of the
 * patch at launch. The overload for a job and the two queue reports lead to the overload that
 * takes a tag, which fills a Data from the counts and from the versions of both updaters. A
 * failure with a text also goes to the crash reporter, and a completion to marketing.
 */
#include "game/patch/transfer/download_log_manager.h"
#include "engine/device/device.h"
#include "engine/text/format.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/transfer/downloader.h"
#include "game/player/state/player.h"
#include "game/publisher/crash_report.h"
#include "game/publisher/logs/game_log.h"
#include "game/publisher/marketing_manager.h"

namespace game {

using LogKind = CORVANE_LOG_DOWNLOAD_TYPE;

constexpr int OnWifi = 1, NotOnWifi = 2;

// Both values are read when the record is built, so each log shows the network of its own moment.
// Every answer but Network::Local is logged as 2.
DownloadLogManager::Data::Data()
    : JoinFlag(CPlayer::Instance().isFirstPlayUser ? "Y" : "N"),
      UseWifi(Device::Instance().GetNetwork() == Network::Local ? OnWifi : NotOnWifi) {}

Json DownloadLogManager::Data::ToDictionary() const {
    return Json::Object({{"JoinFlag", JoinFlag},
                         {"LogType", int(LogType)},
                         {"DownloadFileCnt", DownloadFileCnt},
                         {"PreCDNDownFlag", PreCDNDownFlag},
                         {"PatchVer", PatchVer},
                         {"PatchInfo", PatchInfo},
                         {"Patch_Result", Patch_Result},
                         {"UseWifi", UseWifi}});
}

bool DownloadLogManager::IsFirstPatch(const std::string& tag) { return tag == TAG_FOR_DOWNLOAD_ON_START; }

void DownloadLogManager::SendDownloadLog(LogKind kind, const std::string& tag, DownloadCounts counts, const std::string& failureText) {
    if (!IsFirstPatch(tag)) return;
    const FileUpdater& tables = UpdaterFactory::GetGameDataFileUpdater();
    const FileUpdater& resources = UpdaterFactory::GetResourceFileUpdater();
    Data record;
    record.LogType = kind;
    record.DownloadFileCnt = counts.DownloadedFiles;
    record.FileName = tag;
    record.PatchVer = tables.CurrentVersion + "/" + resources.CurrentVersion;
    // With previous versions 3 and 7, 20 files of which 10 are done, and 2500 of 5000 bytes, this
    // gives 3/7/20/10/5000/2500.
    record.PatchInfo = Format("{0}/{1}/{2}/{3}/{4}", tables.PreviousVersion + "/" + resources.PreviousVersion, counts.Files,
                              counts.DownloadedFiles, counts.Bytes, counts.DownloadedBytes);
    // A FAIL without a text is still sent, with an empty Patch_Result and no crash report.
    if (kind == LogKind::FAIL && !failureText.empty()) {
        CCorvaneCrashReport::ReportCrashLog("[Fail] First patch download.", failureText);
        record.Patch_Result = failureText;
    }
    SendLog(record);
    if (kind == LogKind::COMPLETE) CCorvaneMarketingManager::SendEvents(MARKETING_KEY::CDN_COMPLETE);
}

void DownloadLogManager::SendDownloadLog(LogKind kind, const Downloader& job) {
    if (IsFirstPatch(job.Tag)) return;
    SendDownloadLog(kind, job.Tag, {job.Count(), job.TotalDownloadedCount(), job.TotalSize, job.DownloadedSize()}, MessageOf(job.Error()));
}

void DownloadLogManager::SendAddQLog(const Downloader& job) { SendDownloadLog(LogKind::APP_START, job); }

void DownloadLogManager::SendRemoveQLog(const Downloader& job) { SendDownloadLog(LogKind::REMOVE_FROM_Q, job); }

void DownloadLogManager::SendLog(const Data& record) { GameLog::WithShortHeader(record.ToDictionary()).Send(LogIds::AccountFunnel, ""); }

} // namespace game
