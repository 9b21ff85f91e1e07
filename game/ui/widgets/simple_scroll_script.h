// A short list that scrolls, with a mark that there is more where it came from.
#pragma once
#include "engine/anim/tween.h"
#include "game/ui/widgets/simple_container.h"

namespace engine {
class ScrollView;
}

namespace game {

class SimpleScrollScript : public SimpleContainer {
    COMPONENT(SimpleScrollScript)
  public:
    Ref<ScrollView> GetScrollRect() const { return scroll; } // none: all rows have their place

    Ref<Object> GetContentArea() const { return GetContainer(); }

    void SetVerticalScrollPosition(float value); // 1: its start; 0: its end
    void SetHorizontalScrollPosition(float value); // 0: its start; 1: its end. It slides there
    void SetTransformBottom(float bottom); // how high its own lower edge stands

  protected:
    void OnWake() override;

  private:
    void OnScroll();
    Ref<ScrollView> scroll; // on its object, else below it
    Ref<Object> ScrollingPointObject; // none, or shown while it is away from its start
    bool ReverseScroll = false; // or beyond it
    Tween sliding;
};

} // namespace game
