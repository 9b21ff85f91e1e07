// Draws.
#pragma once
#include "engine/core/stage.h"
#include "game/app/core/callback.h"

namespace game {
using namespace engine;

struct CGachaManager : Singleton<CGachaManager> {
    // Makes the tutorial's free draw. The result popup calls `onNextPlay` after the reveal, and again after a tap on the card.
    Async<> SendTutorialGachaPacket(Callback onFinish, Callback onNextPlay);

    long NaviGachaPage = 0; // on which the screen opens
};

} // namespace game
