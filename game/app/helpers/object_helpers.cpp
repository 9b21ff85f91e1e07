/*
 * Copies templates into the object tree, removes and sizes objects, shortens texts and moves
 * objects along curves. The overloads for adding a child share one last step that places the copy,
 * and the one taking a path first awaits the loader. The Bezier points come from nested straight
 * blends, while the tween only works out its control points and leaves the motion to MoveAlong.
 */
#include "game/app/helpers/object_helpers.h"
#include "engine/core/random.h"
#include "engine/text/utf.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/app/core/director.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/assets/virtual_resource_loader.h"
#include <algorithm>

namespace game {

// Position and scale are reset here, but rotation and size are not touched.
static Ref<Object> Settle(Ref<Object> copy, bool addOnTop, bool keepsPlace) {
    if (!keepsPlace) {
        copy->SetPosition({});
        copy->SetScale({1, 1, 1});
    }
    if (addOnTop) copy->SetSiblingIndex(0);
    return copy;
}

Ref<Object> ObjectHelpers::AddChild(Ref<Object> parent, Ref<Object> prefab, bool addOnTop, bool keepsPlace) {
    return prefab ? Settle(prefab->Copy(parent), addOnTop, keepsPlace) : Ref<Object>();
}

Ref<Object> ObjectHelpers::AddChild(Ref<Object> parent, Ref<Template> prefab, bool addOnTop, bool keepsPlace) {
    return prefab ? Settle(prefab->Copy(parent), addOnTop, keepsPlace) : Ref<Object>();
}

Async<Ref<Object>> ObjectHelpers::AddChild(Ref<Object> parent, std::string path, bool addOnTop, bool keepsPlace) {
    // The loaded template goes on to the template overload, so a null one gives a null object.
    LoadedAsset asset = co_await CDirector::GetVirtualResourceLoader().LoadAsync(
        ResourceLoaderData::From(path, AssetKind::Template, ResourcesFrom::ASSETBUNDLE));
    co_return AddChild(parent, std::get<Ref<Template>>(asset), addOnTop, keepsPlace);
}

void ObjectHelpers::DestroyAllChild(Ref<Object> parent) {
    if (!parent) return;
    for (Ref<Object> child : parent->Children()) child->DetachAndDestroy();
}

void ObjectHelpers::Destroy(Ref<Object> object) {
    if (object) object->Destroy();
}

void ObjectHelpers::SetGameObjectSize(Ref<Object> object, float width, float height) {
    // With a size of 200 by 100, a width of -1 and a height of 50 give 200 by 50.
    Vec2 size = object->GetPlacement().size;
    object->SetSize({width == -1 ? size.x : width, height == -1 ? size.y : height});
}

Vec3 ObjectHelpers::GlobalToLocalTransVector(Ref<Object> object) { return GameObjectHelperUtils::GetLocalPosition(object); }

Color ObjectHelpers::HexToColor(std::string_view text) {
    Color color;
    return Parse(text, color) ? color : Color(0, 0, 0, 0);
}

std::string ObjectHelpers::SetEllipsisText(std::string text, Ref<Text> widget, float maxWidth, float maxHeight, bool isSingleLineOutput) {
    if (text.empty() || !widget) return "";
    // Without a line break find returns npos, and the minimum then keeps the whole text.
    if (isSingleLineOutput) text.resize(std::min(text.find('\n'), text.size()));
    Vec2 box = widget->GetObject().GetSize();
    // A maximum height counts only together with a maximum width.
    if (maxWidth > 0) box = {maxWidth, maxHeight > 0 ? maxHeight : box.y};
    // The overflow and wrap settings are made before the counting, and they stay on the widget
    // after the call.
    if (widget->overflow == Overflow::Shrink) widget->overflow = Overflow::Cut;
    widget->wrap = !isSingleLineOutput;
    int fitting = widget->CountThatFits(text, box);
    if (fitting < 1 || fitting >= Length(text)) return text;
    // Three characters make room for the dots: if 10 of 20 fit, 7 and the dots remain. With 3 or
    // fewer fitting, none are given up.
    return std::string(Cut(text, fitting > 3 ? fitting - 3 : fitting)) + "...";
}

// The clamp keeps a t outside 0 to 1 from running past either end.
static Vec3 Between(Vec3 from, Vec3 to, float t) { return from + (to - from) * std::clamp(t, 0.f, 1.f); }

Vec3 ObjectHelpers::Bezier_2(Vec3 P0, Vec3 P1, Vec3 target, float t) { return Between(Between(P0, P1, t), Between(P1, target, t), t); }

Vec3 ObjectHelpers::Bezier_3(Vec3 P0, Vec3 P1, Vec3 P2, Vec3 target, float t) {
    // A cubic point is the blend of two quadratic ones that share P1 and P2.
    return Between(Bezier_2(P0, P1, P2, t), Bezier_2(P1, P2, target, t), t);
}

Tween ObjectHelpers::PlayBezier(Ref<Object> object, Ref<Object> target, float fTime) {
    Vec2 from = object->GetWorldPosition(), to = target->GetWorldPosition();
    // The bow grows with the distance: over a length of 10 the first control point lies 3 above
    // the start and the second 3 below the target.
    float aside = RandomFloat(1, 3) / WorldUnits, bow = 0.3f * (to - from).Length();
    if (from.x > Screen::Space().x) aside = -aside;
    return MoveAlong(*object, from, {from.x + aside, from.y + bow}, {to.x + aside, to.y - bow}, to, fTime, Ease::InQuad);
}

} // namespace game
