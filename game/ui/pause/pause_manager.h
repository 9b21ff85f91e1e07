// Pauses the sound and the running content when the game goes to the background, and asks on return whether to continue or quit.
// Defined in wiring/pause/.
#pragma once
#include "engine/core/value.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

class Popup;
struct PauseCase;

class CPauseManager : public Singleton<CPauseManager, Forgets::Nothing> {
  public:
    // Call this with true when the game goes to the background, and with false when it returns.
    static void ShowPausePopup(bool pause);

    // Returns whether the pause popup is open.
    static bool GetPauseState() { return Instance().IsPause; }

    // True while a mission or the archive's movie is paused.
    Value<bool> isMissionPauseState, isArchivePauseState;
    // True while the popup's answer is carried out, so that a screen can tell where a back step comes from.
    bool IsStopEvent = false;

  private:
    struct Pause;
    void AutoPause(bool pause);
    Async<> Ask(PauseCase paused, Ref<Popup> popup);
    bool IsPause = false;
    // True from the question until its answer has been carried out. Meanwhile nothing else is asked.
    bool isAsking = false;
};

} // namespace game
