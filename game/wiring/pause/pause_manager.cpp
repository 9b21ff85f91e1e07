#include "game/ui/pause/pause_manager.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/wiring/pause/pause_case.h"

namespace game {

constexpr const char* STR_PAUSE_TITLE = "Common_Pause";
constexpr const char* STR_PAUSE_MSG = "Common_Continue_Playing";
constexpr const char* STR_PAUSE_QUIT = "Common_Quit";
constexpr const char* STR_PAUSE_CONTINUE = "Common_Continue";

static bool IsInLauncher() { return CDirector::GetCurrentSceneID() == CSceneId::LAUNCHER; }

void CPauseManager::AutoPause(bool pause) { IsStopEvent = pause && IsInLauncher(); }

void CPauseManager::ShowPausePopup(bool pause) {
    if (pause || !GetPauseState()) CSoundManager::AllSoundPause(pause);
    if (Instance().isAsking || DevicePermissionCheckManager::IsChecking()) return; // A system permission dialog pauses the game, too.
    Instance().AutoPause(pause);
    // The launcher has no pause popup. Its canvas gets the pause from the engine and stops its movie itself.
    if (!pause || IsInLauncher()) return;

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
    stop(&FilmPause);
    if (due) Instance().RunWhileAlive(Instance().Ask(*due, asked));
}

// Stops the game's time while the question is open, and ends the pause whatever closes the popup.
struct CPauseManager::Pause {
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
    ScopedValue asking(isAsking, true, false);
    bool quits = false;
    {
        Pause pause(*this);
        try {
            co_await CPopupManager::ShowPausePopup(STR_PAUSE_MSG, STR_PAUSE_TITLE, STR_PAUSE_QUIT, STR_PAUSE_CONTINUE);
        } catch (const UserCancelException&) {
            quits = true;
        }
    }
    ScopedValue answering(IsStopEvent, true, false);
    // If the server refuses a request on the way out, the player is still there and goes on.
    bool hasLeft = quits && co_await IsGranted(paused.Quit(popup));
    if (!hasLeft && paused.GoOn) co_await paused.GoOn(popup);
}

} // namespace game
