/*
 * Puts the download questions and notices on the screen, and runs a foreground download inside its
 * progress popup. Most questions hand the popup's task straight to the caller, who sees a refusal
 * as a UserCancelException. Where a refusal is an answer in its own right, Agrees turns it into
 * false, and the choice goes into COptionParameter.
 */
#include "game/data/resources/strings.h"
#include "game/patch/popup_foreground_download.h"
#include "game/settings/option_parameter.h"
#include "game/ui/openers/later.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/download_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Only a refusal becomes false. Other exceptions pass through to the caller.
static Async<bool> Agrees(Async<> question) { // refused is an answer, too
    try {
        co_await question;
    } catch (const UserCancelException&) {
        co_return false;
    }
    co_return true;
}

Async<> DownloadPopups::ConfirmAutoDownloadAsObservable() {
    // The cancelling button stands for LTE and the confirming one for Wi-Fi. A refusal therefore
    // gives onlyWifi = false and switches LTE on below.
    bool onlyWifi = co_await Agrees(
        CPopupManager::ConfirmAsObservable("Common_Auto_Download_Confirm", "", "Common_Auto_Download_LTE", "Common_Auto_Download_WIFI"));
    // Both answers agree to automatic downloads. They differ only in the network.
    COptionParameter::AgreeAutoDownload(true);
    COptionParameter::UseLte(!onlyWifi);
}

Async<> DownloadPopups::AskUseLTE() {
    // A refusal leaves the setting as it was and does not switch LTE off.
    if (co_await Agrees(CPopupManager::ConfirmCallCancelWhenBackKeyPressedAsObservable("DOWNLOAD_UI_002", "DOWNLOAD_UI_001",
                                                                                       "Common_Cancel", "Common_OK")))
        COptionParameter::UseLte(true);
}

Async<> DownloadPopups::AskDownloadAsObservable(std::string message, std::string downloadSize) {
    // The message is a string key and is looked up here, because the size is added to the finished
    // text. A size of "12 MB" appears below an empty line as "(12 MB)".
    return CPopupManager::ConfirmAsObservable(GetString(message) + "\n\n(" + downloadSize + ")", "Download_UI_007", "Common_Cancel",
                                              "Common_Launcher_Download");
}

Async<> DownloadPopups::AskMobileDownloadAsObservable(std::string message) {
    return CPopupManager::ConfirmAsObservable(message, "Mobile_SNS_UI_008", "Common_Cancel", "Common_Launcher_Download");
}

Async<> DownloadPopups::AskForegroundDownloadAsObservable(std::string downloadSize) {
    // The size is filled into the looked-up text, so each translation can place it where it fits.
    return CPopupManager::ConfirmCallCancelWhenBackKeyPressedAsObservable(
        GetStringFormat("Common_Popup_Download_Notification", downloadSize), "", "Common_Cancel", "Common_Ok");
}

Async<> DownloadPopups::AskDeleteResourcesAsObservable() {
    return CPopupManager::ConfirmAsObservable("Download_UI_006", "Download_UI_005", "Common_Cancel", "Common_Delete");
}

Async<> DownloadPopups::RetryDownloadByErrorAsObservable() { return CPopupManager::ConfirmAsObservable("Error_Disconnect_Retry"); }

// Returns the popup without waiting, so the caller can still change it or await its answer.
// ConfirmDownData does the waiting.
Ref<BasePopup> DownloadPopups::ShowDataDown(std::string strMsg, std::string strTitle, std::string btn1Text, std::string btn2Text,
                                            std::string btn3Text) {
    Ref<BasePopup> popup = CPopupManager::SetPopupUI<BasePopup>(POPUP_TYPE::DATA_DAOWNLOAD);
    popup->SetTitle(strTitle);
    popup->SetMsg(strMsg);
    popup->m_ButtonLayOut->SetLayOutType(ButtonLayOutType::THREE);
    popup->m_ButtonLayOut->SetButtonText(btn1Text, btn2Text, btn3Text);
    return popup;
}

Async<int> DownloadPopups::ConfirmDownData(std::string msg, std::string title, std::string btn1Text, std::string btn2Text,
                                           std::string btn3Text) {
    // The subtraction makes the result count from zero: an answer of FirstButton gives 0, and
    // FirstButton + 2 gives 2.
    co_return co_await ShowDataDown(msg, title, btn1Text, btn2Text, btn3Text)->Answer() - FirstButton;
}

Ref<BasePopup> DownloadPopups::NotEnoughFreeSpace() { return CPopupManager::Alert("Download_UI_010", "Common_OK", "Download_UI_009"); }

// Waits until the alert is answered and drops the answer, as there is nothing to choose.
Async<> DownloadPopups::NotEnoughFreeSpaceAsObservable() { co_await NotEnoughFreeSpace()->Answer(); }

Ref<BasePopup> DownloadPopups::AlreadyExistInDownloadQueue() {
    return CPopupManager::Alert("Download_UI_012", "Common_OK", "Download_UI_011");
}

Ref<BasePopup> DownloadPopups::CanNotDelete() { return CPopupManager::Alert("Download_UI_020", "Common_OK", "Download_UI_019"); }

// The coroutine holds its own title, tag and list, so they last through the download even if the
// caller's are gone.
static Async<> Download(std::string title, std::string tag, std::vector<DownloadData> list, bool cancelable) {
    struct Closing { // however the download ends, and also when nobody waits for it any more

        ~Closing() { CPopupManager::RemovePopup(popup); }

        Ref<PopupForegroundDownload> popup;
    } open{CPopupManager::SetPopupUI<PopupForegroundDownload>()};

    // The popup needs the total before the download starts. Files of 300 and 200 bytes give 500,
    // and an empty list gives 0.
    long bytes = 0;
    for (const DownloadData& file : list) bytes += file.Size;
    open.popup->SetData(title, bytes, cancelable);
    co_await open.popup->Download(tag, list);
}

Async<> DownloadPopups::ResourcesForegroundDownloadAsObservable(std::string title, std::string downloadTag,
                                                                std::vector<DownloadData> list) {
    // The last argument is the only difference between this download and the cancelable one below.
    return Download(title, downloadTag, list, false);
}

Async<> DownloadPopups::ResourcesForegroundCancelableDownloadAsObservable(std::string title, std::string downloadTag,
                                                                          std::vector<DownloadData> list) {
    return Download(title, downloadTag, list, true);
}

Ref<PopupDownloadCenter> DownloadPopups::OpenDownloadCenter() { return Later(POPUP_TYPE::DOWNLOAD_CENTER); }

Ref<PopupDownloadList> DownloadPopups::OpenDownloadListAsObservable() { return Later(POPUP_TYPE::DOWNLOAD_LIST); }

} // namespace game
