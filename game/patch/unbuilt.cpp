/*
 * Defines the members of the download managers, the progress display and the popup whose features
 * are not built. Most pass their own name to NotBuilt. The exceptions are loading the data file,
 * which does nothing, the mobile event, which is answered as if its files were present, the
 * progress display, which hides itself, and the popup's download, which throws.
 */
#include "game/common/errors/download_exceptions.h"
#include "game/common/not_built.h"
#include "game/common/records/mobile_records.h"
#include "game/patch/background_download_data_manager.h"
#include "game/patch/background_download_manager.h"
#include "game/patch/background_download_progress.h"
#include "game/patch/background_download_queue_data_manager.h"
#include "game/patch/popup_foreground_download.h"
#include "game/patch/resource_download_canvas_manager.h"

namespace game {

DESCRIBE(BackgroundDownloadManager, Component);
DESCRIBE(BackgroundDownloadDataManager, Component);
DESCRIBE(BackgroundDownloadProgress, Component);
DESCRIBE(CResourceDownloadCanvasManager, Component);

void BackgroundDownloadManager::ForceClearQueue() { NotBuilt("BackgroundDownloadManager.ForceClearQueue"); }

void BackgroundDownloadQueueDataManager::Clear() { NotBuilt("BackgroundDownloadQueueDataManager.Clear"); }

void BackgroundDownloadDataManager::LoadFromDataFile() {}

void BackgroundDownloadDataManager::OnReceivedMobileEvent(const MobileAlarm& alarm) { // nothing to download yet: all of it is there
    // The lists are named by pointer because a braced list of the vectors themselves would copy
    // them. Each group is announced by its own key, so a GroupID of 7 gives "mobile_event/id/7".
    for (const auto* groups : {&alarm.call, &alarm.sms, &alarm.sns})
        for (const MobileGroupDB& group : *groups) Instance()->onValidate("mobile_event/id/" + std::to_string(group.GroupID));
}

void BackgroundDownloadDataManager::ChangeIntimacy(MEMBER_TYPE, long) { NotBuilt("BackgroundDownloadDataManager.ChangeIntimacy"); }

void BackgroundDownloadDataManager::GainMemeberCard(MEMBER_TYPE, long) { NotBuilt("BackgroundDownloadDataManager.GainMemeberCard"); }

void BackgroundDownloadProgress::Initialize() { SetActive(false); }

Async<> CResourceDownloadCanvasManager::BundleUpdateProcess(bool) {
    NotBuilt("CResourceDownloadCanvasManager.BundleUpdateProcess");
    return Async<>();
}

Async<> CResourceDownloadCanvasManager::CheckBundleUpdata() {
    NotBuilt("CResourceDownloadCanvasManager.CheckBundleUpdata");
    return Async<>();
}

DESCRIBE(PopupForegroundDownload, Popup);

void PopupForegroundDownload::SetData(std::string, long, bool) { NotBuilt("PopupForegroundDownload.SetData"); }

// This is a plain function and not a coroutine, so the exception leaves the call itself, before
// there is anything to await.
Async<> PopupForegroundDownload::Download(std::string, std::vector<DownloadData>) {
    throw FileDownloadException("PopupForegroundDownload.Download is not built yet"); // never told as a success
}

} // namespace game
