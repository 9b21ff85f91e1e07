// ESMainStreamMapCanvasManager, the story map's screen while an event stage is played.
#pragma once
#include "engine/core/stage.h"
#include "game/story/map/map_screen_base.h"

namespace game {
using namespace engine;

class ESMainStreamMapCanvasManager : public MapScreenBase {
    COMPONENT(ESMainStreamMapCanvasManager)
  public:
    // Returns null while the map's screen is not loaded.
    static Ref<ESMainStreamMapCanvasManager> Instance() { return Stage::Find<ESMainStreamMapCanvasManager>(true); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::EVENT_STAGE_MAIN_STREAM_MAP; }

    void Initialize() override;
    void BackEventProcess() override;
    // Despite its name, false hides the map and true shows it again.
    void Hide(bool hide);
    // Returns whether the bottom bar's menu is open, and closes it if asked to.
    static bool CheckMapBottomUI(bool close);

    Ref<Object> GetEventMapControlObj() const { return GetMapControlObj(); }
};

} // namespace game
