#include "game/ui/pause/pause_manager.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/media/sound_manager.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/wiring/pause/pause_case.h"

namespace game {

void CPauseManager::ShowPausePopup(bool pause) {
    if (pause || !GetPauseState()) CSoundManager::AllSoundPause(pause);
    if (!pause || GetPauseState() || DevicePermissionCheckManager::IsChecking()) return; // the device's own questions pause the game, too

    // Everything is stopped; the last one decides what the answer does.
    const PauseCase* due = nullptr;
    Ref<Popup> asked;
    auto stop = [&](const PauseCase* found, Ref<Popup> popup = {}) {
        if (found && found->Pause(popup)) {
            due = found;
            asked = popup;
        }
    };
    stop(PauseCaseOfScene(CDirector::GetCurrentSceneID()));
    stop(PauseCaseOfContent(NavigationManager::GetCurrentContentsUIID()));
    for (Ref<Popup> popup : CPopupManager::GetPopupStack())
        if (popup) stop(PauseCaseOfPopup(popup->PopupType), popup);
    if (due) Instance().Run(Instance().Ask(*due, asked));
}

struct CPauseManager::Pause { // ends with the popup, whatever closes it

    [[nodiscard]] explicit Pause(CPauseManager& manager) : manager(manager) { manager.IsPause = true; }

    Pause(const Pause&) = delete;

    ~Pause() {
        manager.IsPause = false;
        manager.isMissionPauseState = false;
        manager.isArchivePauseState = false;
        CSoundManager::AllSoundPause(false);
    }

    CPauseManager& manager;
    TimeStopped time;
};

Async<> CPauseManager::Ask(PauseCase paused, Ref<Popup> popup) {
    bool quits = false;
    {
        Pause pause(*this);
        try {
            co_await CPopupManager::ShowPausePopup("Common_Continue_Playing", "Common_Pause", "Common_Quit", "Common_Continue");
        } catch (const UserCancelException&) {
            quits = true;
        }
    }
    ScopedValue answering(IsStopEvent, true, false);
    if (auto answer = quits ? paused.Quit : paused.GoOn) co_await answer(popup);
}

} // namespace game
