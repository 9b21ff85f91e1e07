// One row of the list of achievement categories.
#pragma once
#include "engine/core/component.h"
#include "game/quests/achieve_db.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

// Shows or hides an event category's icon. Returns the effect on it, which is made when it is first shown, or null.
Ref<Object> ShowEventIcon(Ref<Object> icon, bool isShown);

class AchieveMainMenu : public Component {
    COMPONENT(AchieveMainMenu)
  public:
    // The event effect shows only while it lies inside `scrollRect`.
    void SetData(const ACHIEVETOP& categoryInfo, Ref<Object> scrollRect);

  private:
    void OnWake() override;
    void OnFrame() override;
    void CheckNewIcon();
    Async<> OnTap();

    Ref<Button> button;
    Ref<Slider> _gauge;
    Ref<Text> _percent, _count, _totalCount, _title;
    Ref<Object> _fillArea, _newIcon, _eventIcon, _eventEffect, _ScrollViewRect;
    ACHIEVETOP eAchieveTopInfo;
};

} // namespace game
