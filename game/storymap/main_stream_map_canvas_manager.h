// The group story's map.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class CMainStreamMapCanvasManager : public Component {
    COMPONENT(CMainStreamMapCanvasManager)
  public:
    static Ref<CMainStreamMapCanvasManager> Instance() { return Stage::Find<CMainStreamMapCanvasManager>(true); } // none: no map is loaded
    static bool CheckMapBottomUI(bool close); // whether its bottom panel is open; closes it, if asked to
    Ref<Object> GetTutoObj();
};

} // namespace game
