// What the patch panel needs of the launcher, which lies in a higher layer. The real one is defined in wiring/launcher_link.cpp.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

class LauncherLink : public Singleton<LauncherLink, Forgets::Nothing> {
  public:
    enum class State { PRE_DOWNLOAD, DONWLOAD_BUNDLE, LANDING_INTRO, MAIN_TITLE, OTHER };
    static std::unique_ptr<LauncherLink> Create();

    virtual State GetLauncherState() const = 0;
    virtual void StartIntro() = 0;
    virtual void ShowMainTitle() = 0;
    virtual void EndPredownloadProcess() = 0;
    virtual void LoadingTipStatus(bool isShown) = 0;
    virtual void OpenPressTouchAnyKey() = 0;
    // Returns whether the failure is the launcher's stop for maintenance, of which the player has been told.
    virtual bool IsMaintenanceStop(std::exception_ptr failure) const = 0;
};

} // namespace game
