#include "engine/stage/placement_reader.h"
#include "engine/core/object.h"
#include "engine/ui/axis.h"
#include "engine/ui/layout_group.h"
#include <algorithm>

namespace engine {

bool PlacementReader::HasPlacement(const Attributes& attributes) {
    for (const char* name : {"size", "width", "height", "anchor", "inset", "pos", "pivot", "angle", "angles", "scale"})
        if (attributes.Has(name)) return true;
    return false;
}

// Sets the placement along one axis. `before` and `after` are the insets at the axis' lower and upper end.
static void PlaceAlong(Placement& p, Axis axis, float alignment, float length, bool fitsContent, float before, float after) {
    bool fillsParent = length < 0 && !fitsContent;
    if (fillsParent) {
        Along(p.anchorMin, axis) = 0;
        Along(p.anchorMax, axis) = 1;
        Along(p.pivot, axis) = 0.5f;
        Along(p.size, axis) = -before - after;
        Along(p.position, axis) = (before - after) / 2;
        return;
    }
    Along(p.anchorMin, axis) = alignment;
    Along(p.anchorMax, axis) = alignment;
    Along(p.pivot, axis) = alignment;
    Along(p.size, axis) = std::max(length, 0.f);
    if (alignment == 0) Along(p.position, axis) = before;
    else if (alignment == 1) Along(p.position, axis) = -after;
    else Along(p.position, axis) = before - after;
}

// An axis without a length fills the parent. If the object is anchored to a side of that axis, it is as long as its content instead.
void PlacementReader::Read(Object& object, const AttributeReader& reader, Attributes& attributes) {
    Placement& p = object.placement;
    object.activeSelf = reader.Take(attributes, "active", true);
    Vec2 size = reader.Take(attributes, "size", Vec2{-1, -1});
    float width = reader.Take(attributes, "width", size.x);
    float height = reader.Take(attributes, "height", size.y);
    std::string anchor = AttributeReader::TakeText(attributes, "anchor");
    Edges inset = reader.Take(attributes, "inset", Edges());
    p.angles.z = reader.Take(attributes, "angle", 0.f);
    p.angles = reader.Take(attributes, "angles", p.angles);
    p.scale = reader.Take(attributes, "scale", p.scale);

    bool hasAnchor = !anchor.empty() && anchor != "fill";
    Vec2 alignment = AlignmentOf(hasAnchor ? reader.Read("anchor", anchor, Anchor::Center) : Anchor::Center);
    bool isAsHighAsItsRows = object.Get<LayoutGroup>() && anchor != "fill";
    bool fitsX = width < 0 && alignment.x != 0.5f;
    bool fitsY = height < 0 && (alignment.y != 0.5f || isAsHighAsItsRows);
    PlaceAlong(p, Axis::X, alignment.x, width, fitsX, inset.left, inset.right);
    PlaceAlong(p, Axis::Y, 1 - alignment.y, height, fitsY, inset.bottom, inset.top);
    p.position = p.position + Vec3(reader.Take(attributes, "pos", Vec2()));
    p.pivot = reader.Take(attributes, "pivot", p.pivot);

    bool isInGroup = object.parent && object.parent->Get<LayoutGroup>();
    // Another layout may use this root in a group, or a list as a row.
    bool mayJoinGroup = !object.parent && (width >= 0 || height >= 0);
    bool hasSize = size.x >= 0;
    if (!hasSize && (isInGroup || mayJoinGroup)) {
        LayoutElement& hint = object.GetOrMake<LayoutElement>();
        hint.width = width;
        hint.height = height;
    }
    if (!isInGroup && (fitsX || fitsY)) {
        SizeFitter& fitter = object.GetOrMake<SizeFitter>();
        fitter.x = fitsX;
        fitter.y = fitsY;
    }
}

} // namespace engine
