// ESMainStreamMapControl, the root of the event's map. It dresses the map, and either has the markers built or opens a pending mission.
#pragma once
#include "game/story/map/map_screen_base.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

class EventStageMapPanelControl;

class ESMainStreamMapControl : public MapControlBase {
    COMPONENT(ESMainStreamMapControl)
  public:
    // Runs at every arrival on the map.
    void Init();

  private:
    void OnDisable() override;
    void Dress();
    void ShowHeader();
    void DirectMoveToMissionOrMap();
    Async<> InitChapterList();
    Async<> ReloadPlays() override;
    void InitMapBG();
    void SetBG();

    Ref<Image> m_BG_Base, m_BG_Mask, m_BG_Mask_Bottom, m_Image_Circle;
    Ref<EventStageMapPanelControl> MapPanel;
    Ref<Object> m_BG_Effect;
};

} // namespace game
