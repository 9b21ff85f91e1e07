/*
 * Turns an object's placement into its position on the canvas and back. Setters only store the new
 * placement and queue the object with the world, so code that reads a rectangle or a world
 * transform settles the layout first. World transforms are built by walking up the parents, and
 * world positions are set by converting back into the parent's space. Two guards at the end borrow
 * an object, to show it or to move it elsewhere in the tree, and undo that when they go.
 */
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/layout_group.h"
#include <algorithm>
#include <cmath>

namespace engine {

FIELDS(Placement, anchorMin, anchorMax, pivot, position, size, angles, scale);

void Object::Touch(Change what) {
    // Nonzero changes mean that the object is already listed, so this test must come before the
    // new bits are added.
    if (!changes) world->touched.push_back(this);
    changes |= what;
    Redraw(what);
}

void Object::Redraw(Change what) {
    if (!world->settings.draws) return;
    if (!redraw) world->redrawn.push_back(this);
    redraw |= what;
}

void Object::Place(const Placement& to) {
    // Setting the same values again, even once a frame, queues no work.
    if (placement == to) return;
    placement = to;
    Touch(Moved);
}

template <class V> static Placement With(Placement placement, V Placement::* part, const V& to) {
    placement.*part = to;
    return placement;
}

void Object::SetPosition(Vec3 position) { Place(With(placement, &Placement::position, position)); }

void Object::SetSize(Vec2 size) { Place(With(placement, &Placement::size, size)); }

void Object::SetScale(Vec3 scale) { Place(With(placement, &Placement::scale, scale)); }

void Object::SetAngles(Vec3 angles) { Place(With(placement, &Placement::angles, angles)); }

void Object::FillParent(Edges inset) {
    Placement p = placement;
    p.anchorMin = {0, 0};
    p.anchorMax = {1, 1};
    // With the anchors in opposite corners, size is the difference from the parent's size. Insets
    // of 10 left and 30 right with a pivot of 0.5 give a width of -40 and a position of 10 - 20 =
    // -10. In a parent 100 wide, the object then spans 10 to 70.
    p.size = {-inset.left - inset.right, -inset.top - inset.bottom};
    p.position = Vec2(inset.left + p.pivot.x * p.size.x, inset.bottom + p.pivot.y * p.size.y);
    Place(p);
}

Rect Object::GetRect() const {
    Layout::Settle();
    return rect;
}

// A turn out of the picture's plane shows as the narrower picture that it makes.
Affine Object::ToParent() const {
    const Placement& p = placement;
    Rect space = parent ? parent->rect : world->canvas;
    // The pivot picks the point between the two anchors from which position counts.
    float x = space.x + (p.anchorMin.x + (p.anchorMax.x - p.anchorMin.x) * p.pivot.x) * space.width + p.position.x;
    float y = space.y + (p.anchorMin.y + (p.anchorMax.y - p.anchorMin.y) * p.pivot.y) * space.height + p.position.y;
    if (p.angles == Vec3()) return {p.scale.x, 0, 0, p.scale.y, x, y};
    float sx = std::sin(p.angles.x * Degree), cx = std::cos(p.angles.x * Degree), sy = std::sin(p.angles.y * Degree),
          cy = std::cos(p.angles.y * Degree);
    float sz = std::sin(p.angles.z * Degree), cz = std::cos(p.angles.z * Degree);
    // The turn about z comes first, then x, then y, and the depth is dropped. With angles.y = 60
    // alone, the width halves.
    return {(cy * cz + sy * sx * sz) * p.scale.x, cx * sz * p.scale.x, (-cy * sz + sy * sx * cz) * p.scale.y, cx * cz * p.scale.y, x, y};
}

Affine Object::ToWorld() const {
    // ToParent reads the parents' rectangles, so they must be settled before the first call.
    Layout::Settle();
    Affine all = ToParent();
    for (const Object* above = parent; above; above = above->parent) all = above->ToParent() * all;
    return all;
}

void Object::SetWorldPosition(Vec2 to) {
    Affine space = parent ? parent->ToWorld() : Affine();
    // Both points are in the parent's space, so their difference can be added to position whatever
    // the anchors are.
    Vec2 now = ToParent() * Vec2(), wanted = space.Inverse() * to;
    SetPosition(placement.position + Vec3(wanted - now));
}

// The transform is approximated by a rotation in the plane and a scale.
void Object::StandAt(const Affine& at, Vec2 size) {
    Affine space = parent ? parent->ToWorld() : Affine();
    Affine local = space.Inverse() * at;
    Rect around = parent ? parent->rect : world->canvas;
    Placement p = placement;
    p.size = size - (p.anchorMax - p.anchorMin) * Vec2(around.width, around.height);
    // A mirrored transform has a negative determinant, which goes into the y scale. For a = -1, d
    // = 1 and b = c = 0, the result is a y scale of -1 and an angle of 180 degrees.
    p.scale = {std::hypot(local.a, local.b), std::hypot(local.c, local.d) * (local.a * local.d < local.b * local.c ? -1 : 1), p.scale.z};
    p.angles = {0, 0, std::atan2(local.b, local.a) / Degree};
    Place(p);
    // This must follow Place, because p still carries the old position and would restore it.
    SetWorldPosition({at.tx, at.ty});
}

Shown::Shown(Ref<Object> object) : object(object) {
    ++object->showing;
    object->SetActive(true);
}

Shown::~Shown() {
    // Guards on one object may overlap, and only the last to go hides it.
    if (object && !--object->showing) object->SetActive(false);
}

// An empty object keeps its place among its siblings, which stay where they are.
Lifted::Lifted(Ref<Object> object, Ref<Object> onto) : object(object), placement(object->GetPlacement()) {
    // Parent and index are read before SetParent changes them.
    Ref<Object> home = object->IsRoot() ? nullptr : &object->Parent();
    int index = object->SiblingIndex();
    object->SetParent(onto, Keep::World);
    standIn = Object::Create("", home);
    standIn->SetSiblingIndex(index);
    standIn->Place(placement);
    Ref<LayoutElement> element = object->Get<LayoutElement>();
    standIn->SetActive(object->IsActiveSelf() && !(element && element->ignored));
}

Lifted::~Lifted() {
    if (!object) {
        if (standIn) standIn->Destroy();
        return;
    }
    if (!standIn) { // The screen has been destroyed meanwhile.
        object->Destroy();
        return;
    }
    object->SetParent(standIn->IsRoot() ? nullptr : &standIn->Parent());
    object->SetSiblingIndex(standIn->SiblingIndex());
    object->Place(placement);
    standIn->DetachAndDestroy();
}

} // namespace engine
