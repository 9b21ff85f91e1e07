// An area of a tutorial overlay that turns the lobby's carousel in the player's stead, and notes which contents have been centred.
#pragma once
#include "engine/input/pointer.h"
#include "game/common/types/check_types.h"
#include <optional>

namespace game {
using namespace engine;

class CarouselSwipeArea : public Component {
    COMPONENT(CarouselSwipeArea)
  public:
    // Begins to follow the finger and the carousel. The content that is centred now counts as seen.
    void SetSwipeAndMenuObserver();
    // Ignores fingers from now on.
    void StopSwiping();
    // Centres the carousel's first content again.
    static void TurnBackToStory();

    bool HasSeenOne() const { return hasSeenPhone || hasSeenAlbum; }

    bool HasSeenBoth() const { return hasSeenPhone && hasSeenAlbum; }

    // These say whether the carousel has rested on that content.
    bool hasSeenPhone = false, hasSeenAlbum = false;

  private:
    void OnFrame() override;
    void OnDown(Touch touch);
    void OnUp();
    void SwipeLeftOnly(float fraction);
    void SwipeBothWays(float fraction);
    void DragButtons(float fraction);
    void OnCentred(CHECK_TYPES content);

    // The dead zone, as fractions of a full swipe. Left is positive.
    float leftDragbuffer = 0.05f, rightDragbuffer = -0.05f;
    // Chooses the swipe of the earlier lobby's walk.
    bool swipesBothWays = false;

    std::optional<Touch> press;
    // Once a swipe has moved the buttons, its release snaps them back or on, even if the finger has returned to its start.
    bool isDraging = false, isSnapBack = false;
};

} // namespace game
