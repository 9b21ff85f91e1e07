// What happens when the player leaves the game for a moment. Sounds stop, and so does what plays; on his return a popup asks
// whether to go on or to leave it.
// Defined in wiring/pause/.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class Popup;
struct PauseCase;

class CPauseManager : public Singleton<CPauseManager> {
  public:
    static void ShowPausePopup(bool pause); // the game goes to the background, or returns

    static bool GetPauseState() { return Instance().IsPause; } // the popup is open

    Value<bool> isMissionPauseState, isArchivePauseState; // what plays is paused
    bool IsStopEvent = false; // the answer is being carried out: a step back now comes from the pause popup

  private:
    struct Pause;
    Async<> Ask(PauseCase paused, Ref<Popup> popup);
    bool IsPause = false;
};

} // namespace game
