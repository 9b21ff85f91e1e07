// What happens when the player leaves the game for a moment. Sounds stop; what plays stops too, and a popup asks on return
// whether to go on or to leave it.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class CPauseManager : public Singleton<CPauseManager> {
  public:
    static void ShowPausePopup(bool pause);                    // the game goes to the background, or returns
    static bool GetPauseState() { return Instance().IsPause; } // a pause popup is due or open
    Value<bool> isMissionPauseState, isArchivePauseState;
    Value<bool> IsStopEvent; // its answer is being carried out: a step back now comes from the pause popup

  private:
    bool IsPause = false;
};

} // namespace game
