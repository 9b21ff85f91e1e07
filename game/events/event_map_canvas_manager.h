// The event stage's map.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/canvas_manager.h"

namespace game {

class ESMainStreamMapCanvasManager : public ICanvasManager {
    COMPONENT(ESMainStreamMapCanvasManager)
  public:
    void Initialize() override;
    void BackEventProcess() override;
    // False hides the map, and true shows it again.
    void Hide(bool hide);
    void Release();
    static bool CheckMapBottomUI(bool close); // whether its bottom panel is open; closes it, if asked to
};

} // namespace game
