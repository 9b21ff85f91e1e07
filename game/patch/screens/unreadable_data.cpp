// ReportUnreadableData.
#include "engine/core/worker.h"
#include "game/common/base_path.h"
#include "game/common/errors/error_code.h"
#include "game/patch/lists/download_folder.h"
#include "game/patch/lists/updater_factory.h"
#include "game/shared_ui/loading/scene_loading.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/restart_alert.h"

namespace game {

// Returns whether there were any.
static Async<bool> DeleteDamagedFiles() {
    NetworkLoading loading;
    std::vector<std::string> damaged = co_await UpdaterFactory::GetInvalidateFiles();
    if (damaged.empty()) co_return false;
    co_await OnWorker(DeleteDownloadedFiles, BasePath::baseSavePath(), damaged);
    co_return true;
}

Async<> ReportUnreadableData() {
    bool hasRepaired = false;
    try {
        hasRepaired = co_await DeleteDamagedFiles();
    } catch (const std::exception& failure) {
        // The disk may be full, or the first scene may have failed before there are any lists.
        Log(LogLevel::Warning, std::string("the downloads cannot be repaired: ") + failure.what());
    }
    if (!hasRepaired) co_await CPopupManager::ShowClientErrorByCode(int(ERROR_CODE::GAME_DATA_LOAD_ERROR));
    co_await AlertAndRestart("Common_Data_Verification_Result_NeedUpdate");
    co_await End();
}

} // namespace game
