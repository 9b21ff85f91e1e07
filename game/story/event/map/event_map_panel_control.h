// EventStageMapPanelControl, the wheel of the event's markers, and the strip above it with the event money and the ways to the shop and the
// rules.
#pragma once
#include "game/story/event/packets.h"
#include "game/story/map/wheel/map_panel_control.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventStageMapObjectControl;

class EventStageMapPanelControl : public MapPanelControl {
    COMPONENT(EventStageMapPanelControl)
  public:
    // Builds the wheel and fills the strip. An event has one chapter, so the chapter buttons stay hidden.
    void InitMap();
    void InitMap(long chapterIndex) override;
    // Takes over the list of missions that has been loaded again. The wheel stays, since one of its markers may be downloading a story.
    void OnListReloaded();

  private:
    void OnDestroy() override;
    Ref<EventStageMapObjectControl> AddStageMarker(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage, int number, bool isOpen);
    void SetEventstageTopinfomation();
    void SetTopMoney();

    Ref<Image> m_Image_MoneyIcon;
    Ref<Text> m_Text_MoneyValue;
    Ref<Object> obj_StringBox;
    Ref<Button> m_Button_Shop, m_Button_Help;
    // The revision of the manager's list from which the wheel was built.
    int listRevision = -1;
};

} // namespace game
