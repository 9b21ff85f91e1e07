/*
 * Draws a sprite at the mouse position and reports what the pointer does to one object. Hover
 * stores the position, which moves the picture and also serves PointerTracker while there are no
 * fingers. Step passes positions to MoveTo and returns the events as combined flags. The tracker
 * keeps isOver and isPressed between calls, so each object needs its own.
 */
#include "engine/input/cursor.h"
#include "engine/device/device.h"
#include "engine/input/input.h"
#include "engine/physics/body.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <utility>

namespace engine {

constexpr int AboveEverything = 1 << 20;

void Cursor::Hover(std::optional<Vec2> position) {
    Instance().position = position;
    Instance().MovePicture();
}

void Cursor::SetPicture(Sprite picture, Vec2 hotSpot) {
    Cursor& cursor = Instance();
    // Swapping one picture for another leaves the system's mouse as it is.
    if (bool(picture) != bool(cursor.picture)) Device::Instance().ShowMouse(!picture);
    if (cursor.pictureObject) cursor.pictureObject->Destroy();
    cursor.pictureObject = nullptr;
    cursor.picture = picture;
    if (!picture) return;

    Vec2 size = picture.Size();
    cursor.pictureObject = Object::Create("Cursor");
    cursor.pictureObject->KeepAlive();
    // The hot spot counts down from the top, the pivot up from the bottom: (8, 8) in a 32 by 32
    // picture gives (0.25, 0.75).
    cursor.pictureObject->Place({.pivot = {DivideOrZero(hotSpot.x, size.x), 1 - DivideOrZero(hotSpot.y, size.y)}, .size = size});
    cursor.pictureObject->Add<Canvas>()->SetOrder(AboveEverything);
    Ref<Image> image = cursor.pictureObject->Add<Image>();
    image->SetSprite(picture);
    // The picture lies right under the pointer, so as a touchable object it would be the topmost
    // hit and hide what is beneath from Input::Reaches.
    image->SetTouchable(false);
    cursor.MovePicture();
}

void Cursor::MovePicture() {
    if (!pictureObject) return;
    pictureObject->SetActive(position.has_value());
    if (position) pictureObject->SetWorldPosition(*position);
}

// Returns whether one of the object's colliders is at this position or, for graphics, whether a finger there would touch the object.
static bool IsAt(Vec2 position, const Object& object, PointerTracker::Target target) {
    if (target == PointerTracker::Target::Colliders)
        return std::ranges::any_of(object.All<Collider>(), [position](Ref<Collider> collider) { return collider->Contains(position); });
    return Input::Reaches(object, position);
}

int PointerTracker::MoveTo(std::optional<Vec2> newPosition, const Object& object, Target target) {
    if (newPosition) position = *newPosition;
    bool wasOver = isOver;
    isOver = newPosition && IsAt(position, object, target);
    if (isOver) return wasOver ? Over : Over | Entered;
    return wasOver ? Left : 0;
}

int PointerTracker::Step(const Object& object, Target target) {
    const std::vector<Finger>& fingers = Input::Fingers();
    if (fingers.empty()) {
        int missedRelease = isPressed ? Released : 0; // The finger may have lifted while nobody called this.
        isPressed = false;
        return missedRelease | MoveTo(Cursor::Position(), object, target);
    }
    int events = 0;
    for (const Finger& finger : fingers) {
        if (finger.id != fingers.front().id) continue;
        events |= MoveTo(finger.position, object, target);
        // A finger that comes down elsewhere and slides onto the object never presses it.
        if (finger.phase == Phase::Began) isPressed = isOver;
        if (!isPressed) continue;
        events |= finger.phase == Phase::Began ? Pressed : Dragged;
        bool isLifted = finger.phase == Phase::Ended || finger.phase == Phase::Cancelled;
        if (!isLifted) continue;
        // A touch that begins and ends over the object within one frame has two entries, which
        // together give Pressed, Dragged, Released and Clicked. A cancelled one is released
        // without a click.
        events |= isOver && finger.phase == Phase::Ended ? Released | Clicked : Released;
        isPressed = false;
    }
    return events;
}

} // namespace engine
