/*
 * Drives the launch as a chain of states. Assigning the state calls QueueStep, Dispatch waits a
 * frame, and RunStep does the work of that state, which often ends by assigning the next one. The
 * chain begins at CHECK_CDNDATA and covers language, configuration, sign-in, storage permission
 * and download; the intro and the title are states of it too. Code outside the class moves it on
 * through SetLauncherState. A step that assigns nothing and starts nothing halts the launch.
 */
#include "game/launcher/launcher_manager.h"
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "game/app/core/core_services.h"
#include "game/app/core/restart.h"
#include "game/app/loading/ui_service.h"
#include "game/common/base_path.h"
#include "game/common/errors/common_client_exception.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_exceptions.h"
#include "game/launcher/launcher_fade.h"
#include "game/launcher/login/auth_manager.h"
#include "game/launcher/title/auth_canvas_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/net/cdn/cdn_exceptions.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/patch/lists/download_folder.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/common_popups/device_permission_popups.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/global_font.h"

namespace game {
using enum LAUNCHER_MGR_STATE;

DESCRIBE(CLauncherManager, Component);

static constexpr float FadeInSeconds = 0.2f;

static bool IsPreDownloadOn() {
    // Without server data the pre-download counts as off.
    const std::optional<ServerListData>& server = CDNConfigManager::Instance().curServerData;
    return server && server->preDownload;
}

void CLauncherManager::Initialize() {
    CSoundManager::InitSoundSystem();
    CUIService& screens = CCoreServices::GetUIService();
    launcherCanvasManager = screens.GetContentsRootObject(CUIId::LAUNCHER)->Get<CLauncherCanvasManager>();
    screens.EnableUI(CUIId::LAUNCHER);
    launcherCanvasManager->Initialize();
    launcherCanvasManager->GetAuthPanel()->StartRollingMemberPanel();

    // The order matters: NONE is set before the binding, so that it does not queue a step, and
    // CHECK_CDNDATA after it, so that it does.
    state = NONE;
    state.BindChanges(this, &Self::QueueStep);
    state = CHECK_CDNDATA;
}

void CLauncherManager::OnFinish() {
    if (launcherCanvasManager) launcherCanvasManager->GetAuthPanel()->FinishCanvas();
    launcherCanvasManager = {};
    // Unbinding and stopping the routines come before the destruction, so that no queued step goes
    // on while the launcher is being taken down.
    state.Unbind(this);
    StopRoutines();
    if (Ref<CAuthManager> auth = CAuthManager::Instance()) auth->OnFinish();
    GetObject().Destroy();
}

void CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE state) {
    // The parameter hides the member of the same name, which is reached through the instance.
    // Without a launcher the request is dropped.
    if (Ref<CLauncherManager> launcher = Instance()) launcher->state = state;
}

LAUNCHER_MGR_STATE CLauncherManager::GetLauncherState() {
    Ref<CLauncherManager> launcher = Instance(); // There is none in the frame in which the game quits.
    return launcher ? LAUNCHER_MGR_STATE(launcher->state) : NONE;
}

// Needs a living launcher; unlike GetLauncherState, it has no answer for the time without one.
Ref<CLauncherCanvasManager> CLauncherManager::GetCLauncherCanvasManager() { return Instance()->launcherCanvasManager; }

void CLauncherManager::QueueStep(LAUNCHER_MGR_STATE entered) { RunWhileShown(Dispatch(entered)); }

// A failure of the client's own ends in one message, whose button restarts the game.
Async<> CLauncherManager::Dispatch(LAUNCHER_MGR_STATE entered) {
    // The frame's delay lets the code that assigned the state finish first. CheckCDN, for example,
    // still sets the bottom text after its assignment, before the next step begins.
    co_await NextFrame();
    try {
        co_await RunStep(entered);
    } catch (const CDNConfigException& failure) {
        // C++ does not allow co_await inside a handler, so the message runs as a routine of its
        // own.
        RunWhileShown(CPopupManager::ShowClientErrorByCode(int(failure.Code)));
    } catch (const CommonClientException& failure) {
        RunWhileShown(CPopupManager::ShowClientErrorByCode(int(failure.Code), failure.ExtraCode));
    }
}

// A plain function, not a coroutine: it hands back the routine of a step that waits, and an empty
// one for a step that is done at once. Dispatch calls and awaits it within one try block, so
// errors from both kinds arrive there.
Async<> CLauncherManager::RunStep(LAUNCHER_MGR_STATE entered) {
    switch (entered) {
        case CHECK_CDNDATA: return CheckCDNData();
        case ENTER: return EnterLauncher();
        case CHECK_RIGION_LANGUAGE: CheckLanguage(); break;
        case CHECK_CDN: return CheckCDN();
        case PRE_DOWNLOAD: PreDownload(); break;
        case AUTH_ENTER: CAuthManager::Instance()->Initialize(); break;
        // Has no work of its own and passes straight on, as IDFA_PERMISSION_CHECK does below; the
        // new state is queued like any other.
        case CHECK_SERVER_STATUS: state = STORAGE_PERMISSION_CHECK; break;
        case STORAGE_PERMISSION_CHECK: return CheckStoragePermission();
        case IDFA_PERMISSION_CHECK: state = ENTER; break;
        case DONWLOAD_BUNDLE: return DownloadBundle();
        // The intro is set up in the fade's callback, when the screen is covered, so the change
        // from the title is not seen.
        case LANDING_INTRO: launcherCanvasManager->GetFade()->StartFadeAnim(FADE_STATUS::FADE_OUT, {this, &Self::ShowLandingIntro}); break;
        case MAIN_TITLE: launcherCanvasManager->GetResourceDownloadPanel()->HasFirstPatchError(); break;
        case APPLICATION_RESTART: RestartGame(); break;
        case SHOW_PERMISSION_MESSAGE_AND_RESTART_ON_TOUCH: return AskForPermissionInSettings();
        case NONE:
        case CAMERA_PERMISSION_CHECK: break;
    }
    return {};
}

Async<> CLauncherManager::CheckCDNData() {
    CStaticCanvas::Instance()->Fade->StartFadeAnim(FADE_TYPE::IN, FadeInSeconds);
    CInternalDataManager::RxPreload(); // The language may have changed, and a failed configuration must be told in the new one.
    co_await CDNConfigManager::CDNConfigDataSave();
    // Reached only if the configuration has been saved. An exception goes to Dispatch instead, and
    // the state stays where it is.
    state = ENTER;
}

Async<> CLauncherManager::EnterLauncher() {
    CStaticCanvas::Instance()->AddStaticCanvasPluginObject(CStaticCanvas::FACEBOOK_CREATE_OBJECT);
    // Returning the message's routine leaves the state unchanged, so the launch does not go on
    // without a session.
    if (!CCorvaneSDK::CreateSession()) return CPopupManager::ShowClientErrorByCode(int(ERROR_CODE::CREATE_SESSION_FAIL));
    COptionParameter::InitializeSettingsUsedPlayerId();
    state = CHECK_RIGION_LANGUAGE;
    CorvaneLog::SendCorvaneLog_Account_Funnel();
    return {};
}

void CLauncherManager::CheckLanguage() {
    if (COptionParameter::CheckSettingLanguage()) {
        Corvane::GlobalFont::GlobalFontManager::SetCurrentLanguage(COptionParameter::GetCurrentLanguage());
    } else {
        const std::string& device = Stage::Settings().language;
        // Without a checked setting the device's language is taken if the game supports it, and
        // otherwise English. SetCheckLanguage then records that the choice has been made.
        COptionParameter::SetCurrentLanguage(COptionParameter::CheckSupportLanguage(device) ? device : "en");
        COptionParameter::SetCheckLanguage();
    }
    state = CHECK_CDN;
}

Async<> CLauncherManager::CheckCDN() {
    // On false a message or a restart has taken over, so no further state is set.
    if (!co_await CheckConfigAndUpdate()) co_return;
    state = IsPreDownloadOn() ? PRE_DOWNLOAD : AUTH_ENTER;
    launcherCanvasManager->GetAuthPanel()->InitBottomText();
}

// Returns whether the launch may go on.
Async<bool> CLauncherManager::CheckConfigAndUpdate() {
    bool isForced = false;
    try {
        CDNConfigManager::CheckCDNConfig();
        co_return true;
    } catch (const NeedClientUpdateException& update) {
        // The handler just notes the kind of update, since the popup has to be awaited and that
        // cannot be done inside a handler.
        isForced = update.IsForceUpdate;
    } catch (const MaintenanceException&) {
        co_return false;
    } catch (const BelowMaintenanceException&) {
        co_return false; // The maintenance notice is up, and its button restarts the game.
    }

    try {
        co_await CPopupManager::ShowClientUpdatePopup(CDNConfigManager::Instance().market_url, isForced);
    } catch (const UserCancelException&) {
        // Cancelling an optional update lets the launch go on, while cancelling a forced one
        // restarts the game. If the popup ends without a cancel, the result is false and the
        // launch stops here.
        if (!isForced) co_return true;
        RestartGame();
    }
    co_return false;
}

void CLauncherManager::PreDownload() {
    if (!IsPreDownloadOn()) return;
    Ref<CAuthCanvasManager> title = launcherCanvasManager->GetAuthPanel();
    // The lambdas hold their own reference to the title panel, because they are called after this
    // method has returned.
    auto onDownload = [title] { title->ShowAlertObject(true); };
    auto onDecline = [title] {
        title->ShowAlertObject(false);
        EndPredownloadProcess();
    };
    Ref<CResourceDownloadCanvasManager> patch = launcherCanvasManager->GetResourceDownloadPanel();
    patch->SetActive(true);
    patch->Initialize();
    patch->CheckPredownloadUpdate({this, onDownload}, {this, onDecline});
}

// Repeats the maintenance check before sign-in is allowed. If the notice is up, the state stays as
// it was.
void CLauncherManager::EndPredownloadProcess() {
    try {
        CDNConfigManager::MaintenanceCheck(); // It lets the players of the skip list through.
    } catch (const BelowMaintenanceException&) {
        return;
    }
    SetLauncherState(AUTH_ENTER);
}

Async<> CLauncherManager::CheckStoragePermission() {
    bool isGranted = co_await DevicePermissionCheckManager::CheckExternalStoragePermissionAndPass();
    // A refusal leads to the message that asks for the permission, and its answer leads on to the
    // download.
    state = isGranted ? DONWLOAD_BUNDLE : SHOW_PERMISSION_MESSAGE_AND_RESTART_ON_TOUCH;
}

Async<> CLauncherManager::AskForPermissionInSettings() {
    co_await CommonPopups::ShowPermissionAskAgainPopup("Common_Launcher_Permission_Storage")->Answer();
    CPopupManager::RemoveAllPopup();
    state = DONWLOAD_BUNDLE;
}

Async<> CLauncherManager::DownloadBundle() {
    // Must be finished before the patch starts, or it could delete files that have just been
    // downloaded.
    co_await WipeDownloadFolderOnce();
    Ref<CResourceDownloadCanvasManager> patch = launcherCanvasManager->GetResourceDownloadPanel();
    patch->SetActive(true);
    // An empty nickname marks a new player, and the patch is told so when its update process
    // starts.
    bool isNewPlayer = launcherCanvasManager->GetAuthPanel()->auth_check_nick_name.empty();
    if (isNewPlayer) CPopupManager::RemoveCurrentPopup();
    patch->Initialize();
    patch->BundleUpdateProcess(isNewPlayer);
    CPopupManager::RemovePopupType(POPUP_TYPE::DEVICE_PERMISSION);
}

// Runs until it has succeeded once, which a stored 1 records. The bundles are unloaded before
// their files are deleted, and the deletion runs on a worker so that the frames go on. The mark is
// written last, so a failed wipe leaves it unset.
Async<> CLauncherManager::WipeDownloadFolderOnce() {
    if (Preferences::Int(DRM_REMOVE_KEY) == 1) co_return;
    AssetBundleManager::UnloadAll();
    try {
        co_await OnWorker(DeleteDownloadFolder, BasePath::baseSavePath());
    } catch (const FileError& failure) {
        // The patch replaces what it needs, and the next launch tries the wipe again.
        Log(LogLevel::Warning, std::string("The download folder cannot be wiped: ") + failure.what());
        co_return;
    }
    Preferences::Set(DRM_REMOVE_KEY, 1);
    Preferences::Save();
}

void CLauncherManager::ShowLandingIntro() {
    launcherCanvasManager->SetAuthObject(false);
    // The title's movie is closed before the intro starts, because the intro's own movies use the
    // same player.
    launcherCanvasManager->StopBackGroundMovie();
    launcherCanvasManager->SetActiveLandingIntroPanel(true);
}

} // namespace game
