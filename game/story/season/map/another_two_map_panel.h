// One chapter on the second season's map: its wheel of markers, the buttons to its neighbours, and the effect at its end.
#pragma once
#include "game/story/map/wheel/map_panel_base.h"

namespace game {

class AnotherTwoCircleScrollViewControl;
struct AnotherTwoData;
class AnotherTwoMapObjectControl;

class AnotherTwoMapPanel : public MapPanelBase {
    COMPONENT(AnotherTwoMapPanel)
  public:
    // Builds the wheel of a chapter. An unknown chapter changes nothing.
    void InitMap(long chapterIndex);
    // Builds the chapter at which the story stands, and hides both chapter buttons.
    void InitMap();
    void SetMapMoveObj(Ref<Object> background);
    void ShowNextChapterButton(bool show) override;
    void ShowPrevChapterButton(bool show) override;
    // Celebrates the chapter's end. The action runs after the player's tap.
    void LastChapterMissionEffect(long chapterNumber, Callback action);
    // Ends the opening effects of all markers.
    void Remove();

  private:
    void OnDisable() override;
    Ref<AnotherTwoMapObjectControl> AddMarker(std::shared_ptr<const AnotherTwoData> mission, bool isOpen);
    void GoOnToNextChapter();

    Ref<AnotherTwoCircleScrollViewControl> MapScroll;
};

} // namespace game
