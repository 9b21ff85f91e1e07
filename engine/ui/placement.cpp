/*
 * Changes the placements of objects, derives their transforms, and shows or lifts objects for a
 * limited time. The setters go through Place, which ignores an equal placement and otherwise
 * reports the object to the world through Touch. GetRect and ToWorld settle the layout before they
 * read rectangles. Shown and Lifted undo their effect when they are destroyed.
 */
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/layout_group.h"
#include <algorithm>
#include <cmath>

namespace engine {

FIELDS(Placement, anchorMin, anchorMax, pivot, position, size, angles, scale);

void Object::Touch(Change change) {
    // Changes that are already noted mean that the object is in the list, so it is entered only
    // once.
    if (!changes) world->touched.push_back(this);
    changes |= change;
    Redraw(change);
}

void Object::Redraw(Change change) {
    if (!world->settings.draws) return;
    if (!redraw) world->redrawn.push_back(this);
    redraw |= change;
}

void Object::Place(const Placement& newPlacement) {
    if (placement == newPlacement) return;
    placement = newPlacement;
    Touch(Moved);
}

// Returns the placement with one of its members changed.
template <class V> static Placement With(Placement placement, V Placement::* member, const V& value) {
    placement.*member = value;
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
    // The size is relative to the anchored area. Insets of 10 on both sides give -20, so 180 in a
    // parent of 200, and a pivot of 0.5 gives the position 10 - 10 = 0.
    p.size = {-inset.left - inset.right, -inset.top - inset.bottom};
    p.position = Vec2(inset.left + p.pivot.x * p.size.x, inset.bottom + p.pivot.y * p.size.y);
    Place(p);
}

Rect Object::GetRect() const {
    Layout::Settle();
    return rect;
}

// A rotation about the x or y axis is projected onto the canvas without perspective, so the object looks narrower.
Affine Object::ToParent() const {
    const Placement& p = placement;
    // Takes the rectangle as it stands, which is why ToWorld settles the layout first.
    Rect parentRect = parent ? parent->rect : world->canvas;
    // Finds the pivot's point between the anchors: anchors 0 and 1 with a pivot of 0.5 give the
    // middle of the parent.
    float x = parentRect.x + (p.anchorMin.x + (p.anchorMax.x - p.anchorMin.x) * p.pivot.x) * parentRect.width + p.position.x;
    float y = parentRect.y + (p.anchorMin.y + (p.anchorMax.y - p.anchorMin.y) * p.pivot.y) * parentRect.height + p.position.y;
    if (p.angles == Vec3()) return {p.scale.x, 0, 0, p.scale.y, x, y};
    float sx = std::sin(p.angles.x * Degree), cx = std::cos(p.angles.x * Degree);
    float sy = std::sin(p.angles.y * Degree), cy = std::cos(p.angles.y * Degree);
    float sz = std::sin(p.angles.z * Degree), cz = std::cos(p.angles.z * Degree);
    return {(cy * cz + sy * sx * sz) * p.scale.x, cx * sz * p.scale.x, (-cy * sz + sy * sx * cz) * p.scale.y, cx * cz * p.scale.y, x, y};
}

Affine Object::ToWorld() const {
    Layout::Settle();
    Affine toWorld = ToParent();
    for (const Object* ancestor = parent; ancestor; ancestor = ancestor->parent) toWorld = ancestor->ToParent() * toWorld;
    return toWorld;
}

void Object::SetWorldPosition(Vec2 position) {
    Affine parentToWorld = parent ? parent->ToWorld() : Affine();
    Vec2 current = ToParent() * Vec2();
    Vec2 wanted = parentToWorld.Inverse() * position;
    // Only the difference is added, since the placement's position counts from the anchors and not
    // from the parent's origin.
    SetPosition(placement.position + Vec3(wanted - current));
}

// The transform is approximated by a rotation in the plane and a scale.
void Object::SetWorldTransform(const Affine& toWorld, Vec2 size) {
    Affine parentToWorld = parent ? parent->ToWorld() : Affine();
    Affine local = parentToWorld.Inverse() * toWorld;
    Rect parentRect = parent ? parent->rect : world->canvas;
    // A negative determinant means a mirrored transform. No rotation in the plane can express
    // that, so the y scale becomes negative.
    bool isMirrored = local.a * local.d < local.b * local.c;
    Placement p = placement;
    // Takes off what the anchors already contribute, so that the object gets the full `size`.
    p.size = size - (p.anchorMax - p.anchorMin) * Vec2(parentRect.width, parentRect.height);
    p.scale = {std::hypot(local.a, local.b), std::hypot(local.c, local.d) * (isMirrored ? -1 : 1), p.scale.z};
    p.angles = {0, 0, std::atan2(local.b, local.a) / Degree};
    Place(p);
    // Must follow Place, because `p` still holds the old position.
    SetWorldPosition({toWorld.tx, toWorld.ty});
}

Shown::Shown(Ref<Object> object) : object(object) {
    // Several Shown may hold the same object, and only the last one to go hides it.
    ++object->showing;
    object->SetActive(true);
}

Shown::~Shown() {
    if (!object) return;
    --object->showing;
    if (object->showing == 0) object->SetActive(false);
}

// An empty object takes the lifted one's place, so that its siblings keep their positions.
Lifted::Lifted(Ref<Object> object, Ref<Object> newParent) : object(object), placement(object->GetPlacement()) {
    // The parent and the index are read before SetParent changes them.
    Ref<Object> oldParent = object->IsRoot() ? nullptr : &object->Parent();
    int index = object->SiblingIndex();
    object->SetParent(newParent, Keep::World);
    standIn = Object::Create("", oldParent);
    standIn->SetSiblingIndex(index);
    standIn->Place(placement);
    Ref<LayoutElement> element = object->Get<LayoutElement>();
    // An inactive or ignored object took no space in its group, so standIn must not take any
    // either.
    standIn->SetActive(object->IsActiveSelf() && !(element && element->ignored));
}

Lifted::~Lifted() {
    if (!object) {
        if (standIn) standIn->Destroy();
        return;
    }
    if (!standIn) { // The object's old parent has been destroyed meanwhile.
        object->Destroy();
        return;
    }
    object->SetParent(standIn->IsRoot() ? nullptr : &standIn->Parent());
    // Uses the present index of standIn, as siblings may have come or gone meanwhile.
    object->SetSiblingIndex(standIn->SiblingIndex());
    // Comes after SetParent, so that the old placement applies within the old parent.
    object->Place(placement);
    standIn->DetachAndDestroy();
}

} // namespace engine
