// The root of the second season's map. It dresses the map, and decides on arrival whether it is shown or a pending mission opens at once.
#pragma once
#include "game/story/map/map_screen_base.h"

namespace engine {
class ClipPlayer;
} // namespace engine

namespace game {

class AnotherTwoChapterListPanelControl;
class AnotherTwoMapPanel;
class SelectItemControl;

class AnotherTwoMapControl : public MapControlBase {
    COMPONENT(AnotherTwoMapControl)
  public:
    // Runs at every arrival on the map.
    void Init();
    // Returns the background layer that slides with the wheel.
    Ref<Object> GetBgObject() const;

  private:
    void SetBgObject();
    void DirectMoveToMissionOrMap();
    void OpenMissionPages(long mission) override;
    Async<> ReloadPlays() override;
    Async<> IntroduceMagicShop();

    Ref<SelectItemControl> MapBgSelect, MapMaskBgSelect, MapMaskBgBottomSelect;
    Ref<AnotherTwoMapPanel> MapPanel;
    Ref<AnotherTwoChapterListPanelControl> ChapterListPanel;
    Ref<ClipPlayer> m_Fx_MapBG;
    // The anchors of the chapter's background sets, and the sets that stand there.
    std::vector<Ref<Object>> m_obj_BgObjectList, m_TempBgObList;
};

} // namespace game
