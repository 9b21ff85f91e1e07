/*
 * Starts a transfer in the Android activity and turns the messages that come back into progress,
 * logs and exceptions. OnStatus stores each report in lastStatus and fires statusReported, which
 * wakes the loop in Download. OnDownloaded runs beside it and enters each finished file with the
 * resource updater. A failure leaves through Fail, whose exception carries the downloader so that
 * a caller can pass it back as the one to retry.
 */
#include "game/patch/queue/native_downloader.h"
#include "engine/device/device.h"
#include "engine/device/native_bridge.h"
#include "engine/text/utf.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/transfer/download_log_manager.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/feedback/notifications.h"

namespace Hollet::Native::Downloader {
using namespace game;
using LogKind = CORVANE_LOG_DOWNLOAD_TYPE;

FIELDS(DownloadStatus, DownloadTag, Current, Progress, DownloadedLength, TotalLength, DownloadedCount, TotalCount, Error);
DESCRIBE(DownloadStatusCallback, Component, METHOD(OnStatus), METHOD(OnDownloaded));

void AndroidNativeDownloader::Download(const std::string& tag, const DownloadList& list, bool needWifi) {
    std::vector<Json> files;
    for (const DownloadData& file : list) files.push_back(file.ToDictionary());
    NativeBridge::Call(ActivityClass, "startDownload", {tag, Json::List(std::move(files)).Print(), needWifi});
}

void AndroidNativeDownloader::Cancel() { NativeBridge::Call(ActivityClass, "stopDownload"); }

std::string AndroidNativeDownloader::GetLastStatus() { return NativeBridge::Call<std::string>(ActivityClass, "getLastStatus"); }

void DownloadStatusCallback::OnWake() {
    SingletonMono::OnWake();
    GetObject().SetName(GAMEOBJECT_NAME);
}

void DownloadStatusCallback::OnPause(bool paused) {
    // Reports may have been missed during the pause, so the latest one is fetched and takes the
    // same path as a message. Before the first download there is no downloader to ask.
    if (!paused && downloader) OnStatus(downloader->GetLastStatus());
}

Async<> DownloadStatusCallback::Download(std::string tag, DownloadList list, Reporter<float> progress, Reporter<int> downloadedCount,
                                         Reporter<std::string> stateString, std::shared_ptr<IDownloader> retried) {
    int files = int(list.size());
    // The cast gives null when the retried downloader is of another kind, which the next check
    // rejects.
    downloader = retried ? std::dynamic_pointer_cast<INativeDownloader>(retried) : std::make_shared<AndroidNativeDownloader>();
    if (!downloader) throw std::invalid_argument("Only a native download can be retried natively.");
    // Fail passes this error on, so one left from the previous attempt must not remain.
    downloader->SetError(nullptr);
    // Logged before lastStatus is reset, so a retry still reports the counts that the previous
    // attempt reached.
    if (retried) SendLog(LogKind::RESUME, tag, files);
    else DownloadLogManager::SendDownloadLog(LogKind::START, tag, {.Files = files, .Bytes = GetListSize(list)});
    {
        NetworkLoading loading;
        co_await RealSeconds(1);
    }
    // OnStatus drops reports while lastStatus is empty, so it has to be filled before the transfer
    // starts. A retry also loses its old figures here.
    lastStatus.emplace();
    downloader->Download(tag, list, !COptionParameter::UseLte());

    using enum DownloadStatus::Status;
    // COMPLETED leaves the loop normally, and ERROR leaves it through the exception from Fail.
    // After CANCEL the list is saved and the wait goes on.
    while (true) {
        DownloadStatus status = co_await statusReported;
        progress(status.Progress);
        downloadedCount(status.DownloadedCount);
        if (status.Current == COMPLETED) break;
        if (status.Current == ERROR) Fail(tag, files, stateString);
        if (status.Current == DOWNLOADING) stateString(GetString("Download_UI_014"));
        if (status.Current != CANCEL) continue;
        UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
        stateString(GetString("Download_UI_015"));
    }
    downloader->ClearDownloadQueue();
}

void DownloadStatusCallback::Fail(const std::string& tag, int files, const Reporter<std::string>& stateString) {
    // Keeps the files that OnDownloaded has already entered, although the download as a whole
    // failed.
    UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
    SendLog(LogKind::FAIL, tag, files);
    bool isStorageFull = lastStatus->Error == "NotEnoughFreeSpace";
    if (isStorageFull) {
        Notifications::Show(GetString("Download_Err_Storage_Full"));
        // Stored on the downloader first, because the exception thrown at the end takes its cause
        // from there. The report carries no sizes, hence the zeros.
        downloader->SetError(std::make_exception_ptr(NotEnoughFreeSpaceException(0, 0)));
    }
    stateString(GetString(isStorageFull ? "Download_UI_016" : "Download_UI_015"));
    // A forbidden network gets its own exception type with the current network, so that callers
    // can tell it from other failures.
    if (lastStatus->Error == "CantUseNetwork")
        throw FirstPatchDownloadExceptionByCantUseNetwork(downloader, Device::Instance().GetNetwork());
    throw FirstPatchDownloadingException(downloader, tag, "", downloader->Error());
}

void DownloadStatusCallback::OnStatus(std::string json) {
    Json status = Json::Parse(json);
    if (!lastStatus || status.GetKind() != Json::Kind::Object) return;
    // Stored before the event fires, because the loop that it wakes may reach Fail, which reads
    // lastStatus.
    lastStatus = status.As<DownloadStatus>();
    statusReported(*lastStatus);
}

void DownloadStatusCallback::OnDownloaded(std::string text) {
    // The names are positions in the split text, and FieldCount is the number of parts required,
    // 4. "story|a.bin|20|0" means that a.bin was file 20 and none remain.
    enum Field { Tag, FileName, Number, Remaining, FieldCount };

    std::vector<std::string> fields = Split(text, "|");
    if (fields.size() != FieldCount) return;
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    updater.OnDownloaded(fields[FileName]);

    int files = lastStatus ? lastStatus->TotalCount : 0;
    bool isLast = Extensions::ToInt32(fields[Remaining]) == 0;
    // If FilesPerPatchingLog were 10, file 20 would be logged and file 21 would not. The last file
    // is logged whatever its number, and then also saves the list and logs COMPLETE.
    if (isLast || Extensions::ToInt32(fields[Number]) % DownloadLogManager::FilesPerPatchingLog == 0)
        SendLog(LogKind::PATCHING, fields[Tag], files);
    if (!isLast) return;
    updater.SaveLocalList();
    SendLog(LogKind::COMPLETE, fields[Tag], files);
}

void DownloadStatusCallback::SendLog(LogKind kind, const std::string& tag, int files) const {
    // Without a status, the log goes out with zero counts and no error text.
    DownloadStatus status = lastStatus.value_or(DownloadStatus());
    DownloadLogManager::SendDownloadLog(kind, tag, {files, status.DownloadedCount, status.TotalLength, status.DownloadedLength},
                                        status.Error);
}

} // namespace Hollet::Native::Downloader
