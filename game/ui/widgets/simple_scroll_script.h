// A short scrolling list, with an indicator that shows while it is scrolled away from its start.
#pragma once
#include "engine/tween/tween.h"
#include "game/ui/widgets/simple_container.h"

namespace engine {
class ScrollView;
}

namespace game {

class SimpleScrollScript : public SimpleContainer {
    COMPONENT(SimpleScrollScript)
  public:
    // Returns null if the list has no scroll view.
    Ref<ScrollView> GetScrollRect() const { return scroll; }

    Ref<Object> GetContentArea() const { return GetContainer(); }

    // Jumps to a position from 1 (the start) to 0 (the end).
    void SetVerticalScrollPosition(float value);
    // Slides to a position from 0 (the start) to 1 (the end).
    void SetHorizontalScrollPosition(float value);
    // Sets the offset of the list's lower edge.
    void SetTransformBottom(float bottom);

    // Destroys the scroll indicator, too.
    void Release() override;

  protected:
    void OnWake() override;

  private:
    void OnScroll();
    // The scroll view on this object, or else the first below it. It may be null.
    Ref<ScrollView> scroll;
    // The indicator may be null.
    Ref<Object> ScrollingPointObject;
    // Shows the indicator while the list is pulled beyond its start instead.
    bool ReverseScroll = false;
    Tween sliding;
};

} // namespace game
