// AnotherTwoMainStreamMapCanvasManager, the content screen of the second season's map.
#pragma once
#include "engine/core/stage.h"
#include "game/story/map/map_screen_base.h"

namespace game {

class AnotherTwoMainStreamMapCanvasManager : public MapScreenBase {
    COMPONENT(AnotherTwoMainStreamMapCanvasManager)
  public:
    // Returns null while this map's screen is not loaded.
    static Ref<AnotherTwoMainStreamMapCanvasManager> Instance() { return Stage::Find<Self>(true); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::ANOTHER_TWO; }

    void Initialize() override { AnotherTwoInInitialize(); }

    // Despite its name, false hides the map and true shows it again.
    void Hide(bool hide);
    // Returns the background layer that slides with the wheel.
    Ref<Object> GetMapMoveObj() const;
    // Returns whether the bottom bar's menu is open, and closes it if asked to.
    static bool CheckMapBottomUI(bool close);

  private:
    void AnotherTwoInInitialize();
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace game
