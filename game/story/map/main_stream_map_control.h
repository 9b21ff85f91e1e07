// Ties the chapter list, the wheel of markers and the bottom bar together, and decides on arrival whether the map is shown or
// a pending mission opens at once.
#pragma once
#include "engine/core/object.h"
#include "game/story/map/map_screen_base.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class ChapterListPanelControl;
class MapBottomUIControl;
class MapPanelControl;
class SelectItemControl;

class MainStreamMapControl : public MapControlBase {
    COMPONENT(MainStreamMapControl)
  public:
    // Runs at every arrival on the map.
    void Init();
    void DirectMoveToMissionOrMap();
    // Marks the next mission, where the build has left that to a tutorial.
    void PlayLastSlotEffect();
    // Returns the marker at which the map's tutorial points, or null.
    Ref<Object> GetTutoTargetSlot() const;

    void Release() { GetObject().Destroy(); }

  private:
    void InitChapterList();
    void OnMapBuilt();
    void InitMapBG();
    void SetBG();
    Async<> MoveToCardManagement();

    Ref<SelectItemControl> MapBgSelect, MapMaskBgSelect, MapMaskBgBottomSelect;
    Ref<MapPanelControl> MapPanel;
    Ref<ChapterListPanelControl> ChapterListPanel;
    Ref<Object> ChapterUI;
    // The members' maps recolour these.
    std::vector<Ref<Image>> ImageMobile;
    Ref<Text> TextMobile;
    Routine cardManagementMove;
};

} // namespace game
