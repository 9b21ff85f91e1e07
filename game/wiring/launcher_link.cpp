/*
 * Connects the patch code's launcher interface with the real launcher and login managers. The
 * object holds no state: each call is passed straight on or translated, so the patch code depends
 * on the interface alone.
 */
#include "game/patch/launcher/launcher_link.h"
#include "game/common/errors/download_exceptions.h"
#include "game/launcher/launcher_exceptions.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"

namespace game {
namespace {

class RealLauncherLink : public LauncherLink {
    State GetLauncherState() const override {
        switch (CLauncherManager::GetLauncherState()) {
            case LAUNCHER_MGR_STATE::PRE_DOWNLOAD: return State::PRE_DOWNLOAD;
            case LAUNCHER_MGR_STATE::DONWLOAD_BUNDLE: return State::DONWLOAD_BUNDLE;
            case LAUNCHER_MGR_STATE::LANDING_INTRO: return State::LANDING_INTRO;
            case LAUNCHER_MGR_STATE::MAIN_TITLE: return State::MAIN_TITLE;
            // The launcher's remaining states look alike to the patch code. One that it must tell
            // apart needs a case here.
            default: return State::OTHER;
        }
    }

    void StartIntro() override { CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::LANDING_INTRO); }

    void ShowMainTitle() override { CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::MAIN_TITLE); }

    void EndPredownloadProcess() override { CLauncherManager::EndPredownloadProcess(); }

    void LoadingTipStatus(bool isShown) override { CAuthManager::LoadingTipStatus(isShown); }

    void OpenPressTouchAnyKey() override { CAuthManager::OpenPressTouchAnyKey(); }

    // The maintenance notice ends in this exception, which lets a caller tell that stop from a
    // real failure.
    bool IsMaintenanceStop(std::exception_ptr failure) const override { return IsFailure<BelowMaintenanceException>(failure); }
};

} // namespace

// The class is local to this file, so this is the way to get one.
std::unique_ptr<LauncherLink> LauncherLink::Create() { return std::make_unique<RealLauncherLink>(); }

} // namespace game
