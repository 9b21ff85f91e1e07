/*
 * Runs two long file commands for the title: each asks, shows the indicator during the work and
 * reports the result. RunCommand wraps both and is the one place here that handles their
 * exceptions, so the steps themselves have no error paths. Deleting runs on a worker, which keeps
 * the frames going.
 */
#include "game/launcher/title/download_commands.h"
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "game/app/core/restart.h"
#include "game/common/base_path.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/patch/lists/download_folder.h"
#include "game/patch/lists/updater_factory.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/restart_alert.h"

namespace game {

// Even short work shows the indicator for long enough to be seen.
static constexpr double IndicatorSeconds = 0.5;

static Async<> CheckAndRepair() {
    co_await CPopupManager::ConfirmAsObservable("Common_Data_Verification");
    std::vector<std::string> damaged;
    {
        // The indicator lives as long as this block, so it is gone before the next popup opens.
        NetworkLoading loading;
        co_await Seconds(IndicatorSeconds);
        damaged = co_await UpdaterFactory::GetInvalidateFiles();
    }
    // With nothing damaged, nothing is deleted and the game does not restart.
    if (damaged.empty()) co_return co_await CPopupManager::AlertAsObservable("Common_Data_Verification_Clear", "Common_OK");

    co_await CPopupManager::AlertAsObservable("Common_Data_Verification_Result_NeedUpdate", "Common_OK");
    {
        NetworkLoading loading;
        co_await Seconds(IndicatorSeconds);
        co_await OnWorker(DeleteDownloadedFiles, BasePath::baseSavePath(), damaged);
    }
    RestartGame();
}

static Async<> DeleteEverything() {
    co_await CPopupManager::ConfirmAsObservable("Common_Delete_Data");
    {
        NetworkLoading loading;
        co_await Seconds(IndicatorSeconds);
        // Bundles are unloaded before their files go, as a loaded bundle may still read from its
        // file.
        AssetBundleManager::UnloadAll();
        co_await OnWorker(DeleteDownloadFolder, BasePath::baseSavePath());
    }
    co_await AlertAndRestart("Common_Delete_Data_Complete");
}

// A cancelled command ends quietly. After a failed one, files may be missing, so the game restarts and patches.
static Async<> RunCommand(Async<> command) {
    try {
        // The await has to be inside the try: returning the command unawaited would carry its
        // exceptions past these handlers.
        co_return co_await command;
    } catch (const UserCancelException&) {
        co_return;
    } catch (const FileError& failure) {
        Log(LogLevel::Warning, failure.what());
    }
    // This stands after the handlers because C++ allows no co_await inside a catch block.
    co_await AlertAndRestart("Common_Launcher_File_Error");
}

Async<> ValidateResources() { return RunCommand(CheckAndRepair()); }

Async<> DeleteDownloadData() { return RunCommand(DeleteEverything()); }

} // namespace game
