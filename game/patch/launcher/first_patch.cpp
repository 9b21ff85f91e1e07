// CResourceDownloadCanvasManager: the download of the accepted list, its verification, the end of the patch and its failures.
#include "engine/data/files.h"
#include "game/app/core/restart.h"
#include "game/common/errors/common_client_exception.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/data_manager.h"
#include "game/patch/launcher/first_patch_download_progress.h"
#include "game/patch/launcher/launcher_link.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/player/state/player.h"
#include "game/publisher/crash_report.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/restart_alert.h"

namespace game {
using LauncherState = LauncherLink::State;

// After so many retries without progress the game restarts: it reads the lists anew, which may no longer name a file that can never be
// fetched.
constexpr int MaxRetries = 3;

static bool LauncherIsIn(LauncherState state) { return LauncherLink::Instance().GetLauncherState() == state; }

static void SetLoadingTipOnTitle(bool isShown) {
    if (LauncherIsIn(LauncherState::MAIN_TITLE) || LauncherIsIn(LauncherState::DONWLOAD_BUNDLE))
        LauncherLink::Instance().LoadingTipStatus(isShown);
}

// Returns a copy of a stored failure if it is an E.
template <class E> static std::optional<E> FailureAs(std::exception_ptr failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const E& error) {
        return error;
    } catch (...) {
        return {};
    }
}

// Returns why a file could not be fetched, or null if the patch has failed in another way.
static std::exception_ptr TransferError(std::exception_ptr failure) {
    auto downloading = FailureAs<FirstPatchDownloadingException>(failure);
    return downloading ? downloading->Error : nullptr;
}

static std::string JoinWithCommas(const std::vector<std::string>& texts) {
    std::string joined;
    for (const std::string& text : texts) joined += joined.empty() ? text : "," + text;
    return joined;
}

Async<> CResourceDownloadCanvasManager::CheckBundleUpdata(Job retried) {
    if (!co_await FirstPatch(Purpose::Launch, retried)) co_return;
    LauncherLink& launcher = LauncherLink::Instance();
    launcher.LoadingTipStatus(true);
    bool isLoaded = false;
    try {
        co_await CDataManager::RxPrealoadByThread();
        isLoaded = true;
    } catch (const CommonClientException&) {
        // The log names the table.
    }
    if (!isLoaded) co_await ReportUnreadableData();
    co_await NextFrame();

    launcher.LoadingTipStatus(false);
    isCompleteBundleUpdate = true;
    if (LauncherIsIn(LauncherState::DONWLOAD_BUNDLE)) launcher.ShowMainTitle();
    if (LauncherIsIn(LauncherState::MAIN_TITLE)) launcher.OpenPressTouchAnyKey();
}

Async<> CResourceDownloadCanvasManager::PreDownloadCheckBundleUpdata(Job retried) {
    if (!co_await FirstPatch(Purpose::PreDownload, retried)) co_return;
    isCompleteBundleUpdate = true;
    if (LauncherIsIn(LauncherState::PRE_DOWNLOAD)) LauncherLink::Instance().EndPredownloadProcess();
}

// Returns whether the patch is done. A failure is handled here.
Async<bool> CResourceDownloadCanvasManager::FirstPatch(Purpose purpose, Job retried) {
    isCompleteBundleUpdate = false;
    firstPatchException = nullptr;
    std::exception_ptr failure;
    try {
        if (!retried || !retryData) co_return co_await UpdateAll();
        co_await StartResourcesDownloadOnRetry(retried);
        co_return true;
    } catch (const std::exception&) {
        failure = std::current_exception();
    }
    co_await OnFirstPatchFailed(failure, purpose, bool(retried));
    co_return false;
}

Async<> CResourceDownloadCanvasManager::StartResourcesDownloadOnRetry(Job retried) {
    // After a change to mobile data, every retry would fail at once unless the player can give consent.
    if (NetworkStateChangeListener::Instance()->IsConnected) co_await ConfirmUseLteIfCanNotUseNetowrk();
    co_await Download(retryData, retried);
}

Async<> CResourceDownloadCanvasManager::Download(Record data, Job retried) {
    patchProgress->SetData(*data);
    if (data->RefetchesSameVersion()) data->SendPatchDetailLog();
    co_await Transfer(data, retried);
    UpdaterFactory::SaveVersions();

    SetLoadingTipOnTitle(true);
    stDownloadInvalidList invalid = co_await OnWorker(ResourceDownloadData::Verify, data->GetSelectedList());
    if (!invalid.invalidList.empty()) {
        data->SendInvalidFileLog(invalid.invalidFileList);
        throw InvalidResourcesFoundException(retried, invalid.invalidList);
    }
    SetLoadingTipOnTitle(false);
}

// A pause of the game stops the transfer as a lost network does. When the player returns, it goes on without a question.
Async<> CResourceDownloadCanvasManager::Transfer(Record data, Job retried) {
    const DownloadList& list = data->GetSelectedList();
    while (true) {
        std::exception_ptr interruption;
        try {
            co_return co_await BackgroundDownloadManager::FirstPatchDownload(
                TAG_FOR_DOWNLOAD_ON_START, GetStringFormat("Common_Launcher_Required_Data", int(list.size())), list,
                [this](float fraction) { patchProgress->downloadProgress = fraction; },
                [this](int count) { patchProgress->downloadedCount = count; },
                [this](std::string state) { patchProgress->downloadState = state; }, retried);
        } catch (const FirstPatchDownloadExceptionByCantUseNetwork& failure) {
            interruption = std::current_exception();
            retried = failure.Downloader;
        }
        if (!co_await NetworkStateChangeListener::Instance()->CanUseNetworkInForeground()) std::rethrow_exception(interruption);
    }
}

Async<> CResourceDownloadCanvasManager::OnFirstPatchFailed(std::exception_ptr failure, Purpose purpose, bool isRetry) {
    if (auto download = FailureAs<FirstPatchDownloadException>(failure)) {
        firstPatchDownloader = download->Downloader;
        // A new player's intro is not interrupted. In any other state the launcher waits for the patch and would never ask.
        bool isWatchingIntro = CPlayer::Instance().isFirstPlayUser && LauncherIsIn(LauncherState::LANDING_INTRO);
        if (isRetry || !isWatchingIntro) return RetryResourceDownload(failure, purpose);
        firstPatchException = failure;
        return {};
    }
    if (LauncherLink::Instance().IsMaintenanceStop(failure)) return {};
    if (auto client = FailureAs<CommonClientException>(failure))
        return CPopupManager::ShowClientErrorByCode(int(client->Code), client->ExtraCode);
    if (auto file = FailureAs<FileError>(failure))
        return AlertAndRestart(file->IsForSpace() ? "Download_UI_010" : GetStringFormat("Error_File_Access_Fail", file->what()));
    return AlertAndRestart(GetStringFormat("Error_Network_Access_Fail", MessageOf(failure)));
}

void CResourceDownloadCanvasManager::CountFailedTransfer() {
    float progress = firstPatchDownloader->Progress();
    bool gotOn = progress > std::exchange(progressAtLastFailure, progress);
    failedTransfers = gotOn ? 1 : failedTransfers + 1;
}

Async<> CResourceDownloadCanvasManager::RetryResourceDownload(std::exception_ptr failure, Purpose purpose) {
    {
        ScopedValue offering(isOfferingRetry, true, false);
        if (auto invalid = FailureAs<InvalidResourcesFoundException>(failure)) {
            CCorvaneCrashReport::ReportCrashLog("Invalid downloaded files", JoinWithCommas(invalid->InvalidFiles));
            co_return co_await AlertAndRestart("Common_Data_Verification_Result_NeedUpdate");
        }
        if (IsFailure<FileDownloadWriteException>(TransferError(failure)))
            co_return co_await AlertAndRestart(GetStringFormat("Error_File_Access_Fail", MessageOf(TransferError(failure))));
        co_await CPopupManager::FirstPatchRetryPopup(FailureAs<FirstPatchDownloadException>(failure)->MessageStringKey);
    }
    if (TransferError(failure)) CountFailedTransfer();
    bool isDeviceFull = IsFailure<NotEnoughFreeSpaceException>(TransferError(failure));
    if (isDeviceFull || failedTransfers > MaxRetries) RestartGame();
    else if (purpose == Purpose::PreDownload) Begin(PreDownloadCheckBundleUpdata(firstPatchDownloader));
    else Begin(CheckBundleUpdata(firstPatchDownloader));
}

} // namespace game
