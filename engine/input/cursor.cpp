/*
 * Keeps a drawn pointer under the mouse, and turns a frame's touches or the hovering mouse into
 * event flags for one object. A new place and a new picture both end in Follow, which brings the
 * shown object to the last place. The tracker reads that place while no finger is down, and
 * remembers between steps whether it is over and pressed.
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

void Cursor::Hover(std::optional<Vec2> place) {
    Instance().place = place;
    Instance().Follow();
}

void Cursor::SetPicture(Sprite picture, Vec2 hotSpot) {
    Cursor& cursor = Instance();
    if (bool(picture) != bool(cursor.picture)) Device::Instance().ShowMouse(!picture);
    if (cursor.shown) std::exchange(cursor.shown, nullptr)->Destroy();
    cursor.picture = picture;
    if (!picture) return;

    Vec2 size = picture.Size();
    cursor.shown = Object::Create("Cursor");
    cursor.shown->KeepAlive();
    // The hot spot counts from the top and the pivot from the bottom: in a picture of 32 by 32,
    // the hot spot (8, 4) gives the pivot (0.25, 0.875).
    cursor.shown->Place({.pivot = {DivideOrZero(hotSpot.x, size.x), 1 - DivideOrZero(hotSpot.y, size.y)}, .size = size});
    cursor.shown->Add<Canvas>()->SetOrder(AboveEverything);
    Ref<Image> image = cursor.shown->Add<Image>();
    image->SetSprite(picture);
    image->SetTouchable(false);
    cursor.Follow();
}

void Cursor::Follow() {
    if (!shown) return;
    shown->SetActive(place.has_value());
    if (place) shown->SetWorldPosition(*place);
}

static bool IsAt(Vec2 place, const Object& object, PointerTracker::Target target) {
    if (target == PointerTracker::Target::Colliders)
        return std::ranges::any_of(object.All<Collider>(), [place](Ref<Collider> collider) { return collider->Contains(place); });
    std::vector<Ref<Object>> hits = Input::HitsAt(place);
    // A hit on a descendant counts as the object, but an unrelated object on top hides it.
    for (Object* hit = hits.empty() ? nullptr : hits.front().Get(); hit; hit = hit->IsRoot() ? nullptr : &hit->Parent())
        if (hit == &object) return true;
    return false;
}

int PointerTracker::MoveTo(std::optional<Vec2> to, const Object& object, Target target) {
    if (to) place = *to;
    bool wasOver = std::exchange(isOver, to && IsAt(*to, object, target));
    if (isOver) return wasOver ? Over : Over | Entered;
    return wasOver ? Left : 0;
}

int PointerTracker::Step(const Object& object, Target target) {
    const std::vector<Finger>& fingers = Input::Fingers();
    if (fingers.empty()) { // A release goes unseen while nobody calls this.
        int lost = std::exchange(isPressed, false) ? Released : 0;
        return lost | MoveTo(Cursor::Place(), object, target);
    }
    int happened = 0;
    for (const Finger& finger : fingers) {
        // A finger that comes and goes within one frame has two entries, so the ids are compared.
        if (finger.id != fingers.front().id) continue;
        happened |= MoveTo(finger.place, object, target);
        // A finger that slides on later gives Entered and Over, but neither Dragged nor Released.
        if (finger.phase == Phase::Began) isPressed = isOver;
        if (!isPressed) continue;
        happened |= finger.phase == Phase::Began ? Pressed : Dragged;
        if (finger.phase != Phase::Ended && finger.phase != Phase::Cancelled) continue;
        happened |= isOver && finger.phase == Phase::Ended ? Released | Clicked : Released;
        isPressed = false;
    }
    return happened;
}

} // namespace engine
