// The group story's map.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/canvas_manager.h"

namespace game {

class CMainStreamMapCanvasManager : public ICanvasManager {
    COMPONENT(CMainStreamMapCanvasManager)
  public:
    void Initialize() override;
    void BackEventProcess() override;

    static Ref<CMainStreamMapCanvasManager> Instance() { return Stage::Find<CMainStreamMapCanvasManager>(true); } // none: no map is loaded

    static bool CheckMapBottomUI(bool close); // whether its bottom panel is open; closes it, if asked to
    Ref<Object> GetTutoObj();
};

} // namespace game
