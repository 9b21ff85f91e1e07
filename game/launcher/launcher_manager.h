// Leads from the launcher's first frame to the title screen, one step for each state.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class CLauncherCanvasManager;

enum class LAUNCHER_MGR_STATE {
    NONE = -1,
    CHECK_CDNDATA = 0,
    ENTER = 1,
    CHECK_RIGION_LANGUAGE = 2,
    CHECK_CDN = 3,
    PRE_DOWNLOAD = 4,
    AUTH_ENTER = 5,
    CHECK_SERVER_STATUS = 6,
    STORAGE_PERMISSION_CHECK = 7,
    CAMERA_PERMISSION_CHECK = 8,
    IDFA_PERMISSION_CHECK = 9,
    DONWLOAD_BUNDLE = 10,
    LANDING_INTRO = 11,
    MAIN_TITLE = 12,
    APPLICATION_RESTART = 13,
    SHOW_PERMISSION_MESSAGE_AND_RESTART_ON_TOUCH = 14,
};

class CLauncherManager : public SingletonMono<CLauncherManager, Forgets::Nothing> {
    COMPONENT(CLauncherManager)
  public:
    static constexpr bool IsMadeAgain = true;

    // The preference that is 1 once this installation's download folder has been wiped.
    static constexpr const char* DRM_REMOVE_KEY = "DRM_REMOVE_COMPLETE";

    // Shows the launcher's canvas and enters the first state.
    void Initialize();
    // Ends the title and the login, and destroys this manager. The next visit gets a new one.
    void OnFinish();

    // Changes the state at once. Its step runs in the next frame, in the order of the changes; the current state runs nothing.
    static void SetLauncherState(LAUNCHER_MGR_STATE state);
    static LAUNCHER_MGR_STATE GetLauncherState();
    // Returns null outside the launcher.
    static Ref<CLauncherCanvasManager> GetCLauncherCanvasManager();
    // Goes on to the sign-in after a pre-download, unless maintenance keeps the player out.
    static void EndPredownloadProcess();

  private:
    void QueueStep(LAUNCHER_MGR_STATE entered);
    Async<> Dispatch(LAUNCHER_MGR_STATE entered);
    Async<> RunStep(LAUNCHER_MGR_STATE entered);

    Async<> CheckCDNData();
    Async<> EnterLauncher();
    void CheckLanguage();
    Async<> CheckCDN();
    Async<bool> CheckConfigAndUpdate();
    void PreDownload();
    Async<> CheckStoragePermission();
    Async<> AskForPermissionInSettings();
    Async<> DownloadBundle();
    Async<> WipeDownloadFolderOnce();
    void ShowLandingIntro();

    Value<LAUNCHER_MGR_STATE> state{LAUNCHER_MGR_STATE::NONE};
    Ref<CLauncherCanvasManager> launcherCanvasManager;
};

} // namespace game
