// The video archive's screen.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

class CArchiveCanvasManager : public Component {
    COMPONENT(CArchiveCanvasManager)
  public:
    static Ref<CArchiveCanvasManager> Instance() { return Stage::Find<CArchiveCanvasManager>(true); } // none: the archive is not loaded

    void BackEventProcess(); // from a film back to the list
    Value<bool> isPlayingMovie;
};

} // namespace game
