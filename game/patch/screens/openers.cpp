/*
 * Opens the popups of the download screens and turns their answers into results. Questions are
 * returned as awaitable calls that throw UserCancelException on refusal, and Agrees turns that
 * into a bool where refusal is an ordinary answer. Foreground downloads go through one helper,
 * which owns the progress popup for as long as the job runs. Notices return the popup at once, so
 * a caller who needs the player's reply must await its answer.
 */
#include "game/data/resources/strings.h"
#include "game/patch/screens/popup_data_down.h"
#include "game/patch/screens/popup_download_center.h"
#include "game/patch/screens/popup_download_list.h"
#include "game/patch/screens/popup_foreground_download.h"
#include "game/settings/option_parameter.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/scoped_popup.h"

namespace game {

// Returns false for a refused question, instead of throwing.
static Async<bool> Agrees(Async<> question) {
    try {
        co_await question;
    } catch (const UserCancelException&) {
        // Only a refusal becomes false. Other errors pass through to the caller.
        co_return false;
    }
    co_return true;
}

Async<> DownloadPopups::ConfirmAutoDownloadAsObservable() {
    // The mobile network stands in the place of the refusing button and Wi-Fi in that of the
    // agreeing one. Choosing Wi-Fi makes onlyWifi true and so calls UseLte(false).
    bool onlyWifi = co_await Agrees(
        CPopupManager::ConfirmAsObservable("Common_Auto_Download_Confirm", "", "Common_Auto_Download_LTE", "Common_Auto_Download_WIFI"));
    // Either choice counts as consent to automatic downloads. They differ only in the network that
    // may be used.
    COptionParameter::AgreeAutoDownload(true);
    COptionParameter::UseLte(!onlyWifi);
}

// A refusal leaves the setting untouched.
Async<> DownloadPopups::AskUseLTE() {
    if (co_await Agrees(CPopupManager::ConfirmCallCancelWhenBackKeyPressedAsObservable("DOWNLOAD_UI_002", "DOWNLOAD_UI_001",
                                                                                       "Common_Cancel", "Common_OK")))
        COptionParameter::UseLte(true);
}

// The message is a string key, looked up here because the size is added to it: the text, an empty
// line, then for example "(12 MB)".
Async<> DownloadPopups::AskDownloadAsObservable(std::string message, std::string downloadSize) {
    return CPopupManager::ConfirmAsObservable(GetString(message) + "\n\n(" + downloadSize + ")", "Download_UI_007", "Common_Cancel",
                                              "Common_Launcher_Download");
}

Async<> DownloadPopups::AskMobileDownloadAsObservable(std::string message) {
    return CPopupManager::ConfirmAsObservable(message, "Mobile_SNS_UI_008", "Common_Cancel", "Common_Launcher_Download");
}

Async<> DownloadPopups::AskForegroundDownloadAsObservable(std::string downloadSize) {
    return CPopupManager::ConfirmCallCancelWhenBackKeyPressedAsObservable(
        GetStringFormat("Common_Popup_Download_Notification", downloadSize), "", "Common_Cancel", "Common_Ok");
}

Async<> DownloadPopups::AskDeleteResourcesAsObservable() {
    return CPopupManager::ConfirmAsObservable("Download_UI_006", "Download_UI_005", "Common_Cancel", "Common_Delete");
}

Async<> DownloadPopups::RetryDownloadByErrorAsObservable() { return CPopupManager::ConfirmAsObservable("Error_Disconnect_Retry"); }

Ref<PopupDataDown> DownloadPopups::ShowDataDown(std::string strMsg, std::string strTitle, std::string btn1Text, std::string btn2Text,
                                                std::string btn3Text) {
    // The lambda refers to this function's parameters, so it must run before the function returns.
    return CPopupManager::SetPopupUI<PopupDataDown>([&](PopupDataDown& popup) {
        popup.Init(btn1Text, btn2Text, btn3Text);
        popup.SetTitle(strTitle);
        popup.SetInfo(strMsg);
    });
}

Async<int> DownloadPopups::ConfirmDownData(std::string msg, std::string title, std::string btn1Text, std::string btn2Text,
                                           std::string btn3Text) {
    // The answer is made to count from zero: FirstButton gives 0.
    co_return co_await ShowDataDown(msg, title, btn1Text, btn2Text, btn3Text)->Answer() - FirstButton;
}

Ref<BasePopup> DownloadPopups::NotEnoughFreeSpace() { return CPopupManager::Alert("Download_UI_010", "Common_OK", "Download_UI_009"); }

// Waits until the notice is answered, while the plain version returns as soon as it is shown.
Async<> DownloadPopups::NotEnoughFreeSpaceAsObservable() { co_await NotEnoughFreeSpace()->Answer(); }

Ref<BasePopup> DownloadPopups::AlreadyExistInDownloadQueue() {
    return CPopupManager::Alert("Download_UI_012", "Common_OK", "Download_UI_011");
}

Ref<BasePopup> DownloadPopups::CanNotDelete() { return CPopupManager::Alert("Download_UI_020", "Common_OK", "Download_UI_019"); }

static Async<> Download(std::string title, std::string tag, DownloadList list, bool cancelable, std::shared_ptr<IDownloader> reused) {
    // The owner lives in the coroutine, so it is destroyed when the download ends, by completion
    // or by an exception.
    ScopedPopup popup(CPopupManager::SetPopupUI<PopupForegroundDownload>());
    // The size must be taken here, before the next statement moves the list away.
    popup->SetData(title, GetListSize(list), cancelable);
    co_await popup->Download(tag, std::move(list), reused);
}

Async<> DownloadPopups::ResourcesForegroundDownloadAsObservable(std::string title, std::string downloadTag, DownloadList list) {
    return Download(title, downloadTag, std::move(list), false, nullptr);
}

// The reused job is the one that failed in an earlier attempt, or null at the first.
Async<> DownloadPopups::ResourcesForegroundCancelableDownloadAsObservable(std::string title, std::string downloadTag, DownloadList list,
                                                                          std::shared_ptr<IDownloader> reused) {
    return Download(title, downloadTag, std::move(list), true, reused);
}

Ref<PopupDownloadCenter> DownloadPopups::OpenDownloadCenter() { return CPopupManager::SetPopupUI<PopupDownloadCenter>(); }

Ref<PopupDownloadList> DownloadPopups::OpenDownloadListAsObservable() { return CPopupManager::SetPopupUI<PopupDownloadList>(); }

} // namespace game
