// The mouse pointer: where it hovers, what it looks like, and what it does over an object.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include <optional>

namespace engine {

class Cursor : public Singleton<Cursor> {
  public:
    // Handed in by the window or a test, in canvas units. It is empty while the mouse is outside, and on a touch screen.
    static void Hover(std::optional<Vec2> place);

    static std::optional<Vec2> Place() { return Instance().place; }

    // Shows a picture in place of the system's pointer, which a null sprite brings back. The hot spot counts from its upper left corner.
    static void SetPicture(Sprite picture, Vec2 hotSpot = {});

    static const Sprite& Picture() { return Instance().picture; }

  private:
    void Follow();

    std::optional<Vec2> place;
    Sprite picture;
    Ref<Object> shown;
};

// Follows the first finger, or else the hovering mouse, relative to one target.
class PointerTracker {
  public:
    enum Happening { Pressed = 1, Dragged = 2, Entered = 4, Left = 8, Over = 16, Released = 32, Clicked = 64 };
    enum class Target { Colliders, TopmostGraphic };

    // Call it once a frame. It returns the happenings of this frame as flags. A press is dragged and released wherever it goes.
    int Step(const Object& object, Target target);

    Vec2 GetPlace() const { return place; }

  private:
    int MoveTo(std::optional<Vec2> to, const Object& object, Target target);

    Vec2 place;
    bool isOver = false, isPressed = false;
};

} // namespace engine
