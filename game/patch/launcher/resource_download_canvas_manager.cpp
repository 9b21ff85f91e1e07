/*
 * Takes the player from a check for changed files to the start of their download. An entry point
 * stores the callbacks or the new player flag and hands a check to Begin, which ends the one still
 * running. UpdateAll fetches a record, asks the player and repeats this while a refusal is not
 * acceptable. An accepted record then has to pass the network checks before Download gets it. The
 * callbacks, when set, take the place of starting the intro.
 */
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/app/core/restart.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/patch/launcher/first_patch_download_progress.h"
#include "game/patch/launcher/launcher_link.h"
#include "game/patch/launcher/resource_download_data.h"
#include "game/patch/lists/download_tags.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/patch/transfer/download_log_manager.h"
#include "game/player/state/player.h"
#include "game/settings/option_parameter.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
namespace {

// The order matches the answers handed to ConfirmDownData, whose result is compared with these
// values.
enum DownloadChoice { RequiredData, WholeData, NoData };

} // namespace

constexpr double PauseBeforeDownload = 0.5;

static bool IsNewPlayer() { return CPlayer::Instance().isFirstPlayUser; }

// Without server data a switch counts as off.
static bool IsSwitchOn(bool ServerListData::* which) {
    const std::optional<ServerListData>& server = CDNConfigManager::Instance().curServerData;
    return server && (*server).*which;
}

DESCRIBE(CResourceDownloadCanvasManager, ICanvasManager, FIELD(patchProgress, "PatchProgress"));

// Dropping the callbacks makes a later launch check use the intro instead. BundleUpdateProcess
// does not clear them itself.
void CResourceDownloadCanvasManager::Initialize() {
    isCompleteBundleUpdate = false;
    _ActDown = {};
    _ActNotDown = {};
}

void CResourceDownloadCanvasManager::BundleUpdateProcess(bool isNewPlayer) {
    // The flag is set before the check begins, because IsNewPlayer reads it at several steps along
    // the way.
    CPlayer::Instance().isFirstPlayUser = isNewPlayer;
    Begin(CheckBundleUpdata());
}

void CResourceDownloadCanvasManager::ReCheckBundleUpdate(Callback onDownload, Callback onDeclined) {
    _ActDown = onDownload;
    _ActNotDown = onDeclined;
    Begin(CheckBundleUpdata());
}

void CResourceDownloadCanvasManager::CheckPredownloadUpdate(Callback onDownload, Callback onDeclined) {
    _ActDown = onDownload;
    _ActNotDown = onDeclined;
    Begin(PreDownloadCheckBundleUpdata());
}

void CResourceDownloadCanvasManager::HasFirstPatchError() {
    // An offer that is already open is left alone, since Begin would replace it with a second one.
    if (isOfferingRetry) return;
    if (firstPatchException) Begin(RetryResourceDownload(firstPatchException, Purpose::Launch));
    else SetActive(false);
}

Ref<Object> CResourceDownloadCanvasManager::GetProgressContainer() const { return patchProgress->container; }

void CResourceDownloadCanvasManager::Begin(Async<> check) {
    // The event goes out before the new check starts waiting for it. In the other order the new
    // check could be ended along with the old one.
    replaced(0);
    RunWhileAlive(UntilReplaced(std::move(check)));
}

Async<> CResourceDownloadCanvasManager::UntilReplaced(Async<> check) { co_await FirstOf(replaced, std::move(check)); }

// Returns false when the player has declined and may go on without the download.
Async<bool> CResourceDownloadCanvasManager::UpdateAll() {
    Record data;
    // Each pass fetches a new record. A plain refusal leaves isNotDownload true and leads back
    // here, so the question comes up again; an accepted download leaves it false and ends the
    // loop.
    do {
        data = co_await ResourceDownloadData::GetAllUpdateList();
        if (!data->HasUpdateFilesOnStartList()) {
            // An earlier refusal may still be noted here, although nothing is left to download.
            isNotDownload = false;
            if (IsNewPlayer()) LauncherLink::Instance().StartIntro();
            DownloadLogManager::SendDownloadLog(CORVANE_LOG_DOWNLOAD_TYPE::START, TAG_FOR_DOWNLOAD_ON_START);
            co_return true;
        }
        if (co_await GoesOnWithoutFiles(data)) co_return false;
    } while (isNotDownload); // A returning player cannot play without the files.

    co_await StartResourcesDownload(data);
    co_return true;
}

// Asks the player. Returns whether the player has declined and may go on without the files.
Async<bool> CResourceDownloadCanvasManager::GoesOnWithoutFiles(Record data) {
    // SelectWillDownloadData returns on acceptance and throws on refusal. The type of the
    // exception tells which kind of player declined, and so whether going on is possible.
    try {
        co_await SelectWillDownloadData(data);
    } catch (const FirstUserCancelFirstPatchExceptoin&) {
        if (_ActNotDown) _ActNotDown();
        else LauncherLink::Instance().StartIntro();
        co_return true;
    } catch (const PredownloadAndMaintenance&) {
        if (!_ActNotDown) co_return false; // The launch of a player whom the maintenance lets through.
        _ActNotDown();
        co_return true;
    } catch (const UserCancelFirstPatchException&) {}
    // Both an acceptance and a plain refusal end here; the caller tells them apart by
    // isNotDownload.
    co_return false;
}

// Downloads the record that the player has accepted, once the network allows it.
Async<> CResourceDownloadCanvasManager::StartResourcesDownload(Record data) {
    // The failure count belongs to the record in retryData, so the two are set together.
    retryData = data;
    failedTransfers = 0;
    if (!NetworkStateChangeListener::Instance()->IsConnected) throw NotConnectedAnyNetworkException();
    co_await data->SetPatchDetailInfo();
    co_await RealSeconds(PauseBeforeDownload);
    co_await ConfirmUseLteIfCanNotUseNetowrk();
    // This follows the network question, so that neither the intro nor the download callback
    // starts for a player who refuses mobile data.
    ProcessFirstUser();
    co_await Download(data, nullptr);
}

Async<> CResourceDownloadCanvasManager::SelectWillDownloadData(Record data) {
    std::string all = GetStringFormat("Common_Launcher_Whole_Data", Extensions::ToFileSize(double(data->GetTotalSize())));
    std::string needed = GetStringFormat("Common_Launcher_Required_Data", Extensions::ToFileSize(double(data->GetOnStartSize())));
    // With equal sizes there is nothing to choose between: the first answer shows the whole size
    // and the second is empty. With 120 of 300 needed, the first offers 120 and the second 300.
    bool isAllNeeded = data->GetOnStartSize() == data->GetTotalSize();
    int choice = co_await DownloadPopups::ConfirmDownData("", GetString("Common_Launcher_NeedUpdate_Download"), isAllNeeded ? all : needed,
                                                          isAllNeeded ? "" : all, GetString("Common_Launcher_None_Data"));
    isNotDownload = choice == NoData;
    // Only the whole-data answer selects the total list; a refusal leaves the start list selected.
    data->IsSelectToDownloadOnStart = choice != WholeData;
    if (!isNotDownload) co_return;
    // The new player is tested first, so the maintenance switches make no difference to that
    // refusal.
    if (IsNewPlayer()) throw FirstUserCancelFirstPatchExceptoin();
    if (IsSwitchOn(&ServerListData::preDownload) && IsSwitchOn(&ServerListData::maintenance)) throw PredownloadAndMaintenance();
    throw UserCancelFirstPatchException();
}

Async<> CResourceDownloadCanvasManager::ConfirmUseLteIfCanNotUseNetowrk() {
    if (co_await NetworkStateChangeListener::Instance()->CanUseNetworkInForeground()) co_return;
    try {
        co_await CPopupManager::ConfirmAsObservable("Common_Launcher_NeedWifi", "", "Common_Cancel", "Common_Launcher_Download");
        // Consent is stored as an option, and the download goes on.
        co_return COptionParameter::UseLte(true);
    } catch (const UserCancelException&) {
        RestartGame();
    }
    // Only a cancelled question leads here. The wait stands outside the handler because C++ allows
    // no co_await inside a catch block.
    co_await End();
}

// The callback has precedence over the intro. For a returning player without a callback nothing
// happens.
void CResourceDownloadCanvasManager::ProcessFirstUser() {
    if (_ActDown) _ActDown();
    else if (IsNewPlayer()) LauncherLink::Instance().StartIntro();
}

} // namespace game
