// The mouse pointer: where it hovers, what it looks like, and what it does over an object.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include <optional>

namespace engine {

class Cursor : public Singleton<Cursor> {
  public:
    // The window or a test reports where the mouse is, in canvas units. The position is empty while the mouse is outside the window, and on
    // a touch screen.
    static void Hover(std::optional<Vec2> position);

    static std::optional<Vec2> Position() { return Instance().position; }

    // Shows a picture in place of the system's pointer, which a null sprite brings back. The hot spot counts from its upper left corner.
    static void SetPicture(Sprite picture, Vec2 hotSpot = {});

    static const Sprite& Picture() { return Instance().picture; }

  private:
    void MovePicture();

    std::optional<Vec2> position;
    Sprite picture;
    // The object that shows the picture. It is null while the system's pointer shows.
    Ref<Object> pictureObject;
};

// Follows the first finger, or else the hovering mouse, relative to one target.
class PointerTracker {
  public:
    enum EventFlag { Pressed = 1, Dragged = 2, Entered = 4, Left = 8, Over = 16, Released = 32, Clicked = 64 };
    enum class Target { Colliders, TopmostGraphic };

    // Call it once a frame. Returns what happened in this frame as a set of EventFlag. A press that began on the target is dragged and
    // released wherever the finger goes.
    int Step(const Object& object, Target target);

    Vec2 GetPosition() const { return position; }

  private:
    int MoveTo(std::optional<Vec2> newPosition, const Object& object, Target target);

    Vec2 position;
    bool isOver = false, isPressed = false;
};

} // namespace engine
