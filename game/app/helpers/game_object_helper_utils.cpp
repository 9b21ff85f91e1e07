/*
 * Changes places, sizes, alpha, tweens and pictures of objects by reading the current Placement,
 * replacing one part and setting the whole again. Local positions are converted to and from
 * anchored ones through AnchorPointOf, on which GetLocalPosition and SetGameObjectLocalPosition
 * both rely. Alpha, touches and fades go through the object's Group, which the setters add when it
 * is missing. Some methods accept a null object and do nothing, while others need a real one, so
 * check before passing an optional object.
 */
#include "game/app/helpers/game_object_helper_utils.h"
#include "engine/anim/stored_tween.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include <algorithm>

namespace game {

// Parents and places.

void GameObjectHelperUtils::SetParent(Ref<Object> child, Ref<Object> parent, bool keepsWorld) {
    child->SetParent(parent, keepsWorld ? Keep::World : Keep::Local);
}

// Returns the point that the object's anchored position is measured from, seen from the parent's pivot.
static Vec3 AnchorPointOf(Ref<Object> object) {
    // A root has no parent, so the screen's space takes its place.
    Rect parent = object->IsRoot() ? Screen::Space() : object->Parent().GetRect();
    const Placement& place = object->GetPlacement();
    // When the anchors are apart, the pivot picks the point between them: anchors 0 and 1 with
    // pivot 0.5 give 0.5. In a parent with x -50 and width 100 this is -50 + 0.5 * 100 = 0.
    Vec2 anchor = place.anchorMin + (place.anchorMax - place.anchorMin) * place.pivot;
    return Vec2(parent.x + anchor.x * parent.width, parent.y + anchor.y * parent.height);
}

Vec3 GameObjectHelperUtils::GetLocalPosition(Ref<Object> object) {
    Vec3 anchorPoint = AnchorPointOf(object); // This settles the layout, which may move the object.
    return anchorPoint + object->GetPlacement().position;
}

void GameObjectHelperUtils::SetGameObjectLocalPosition(Ref<Object> object, Vec3 position) {
    // The reverse of GetLocalPosition: with the anchor point at x -50, a local x of 20 is set as
    // 20 - -50 = 70.
    object->SetPosition(position - AnchorPointOf(object));
}

void GameObjectHelperUtils::SetGameObjectLocalPositionX(Ref<Object> object, float x) {
    // The other axis is read as a local position as well. The anchored y would be shifted by the
    // anchor point when it is set.
    SetGameObjectLocalPosition2D(object, x, GetLocalPosition(object).y);
}

void GameObjectHelperUtils::SetGameObjectLocalPositionY(Ref<Object> object, float y) {
    SetGameObjectLocalPosition2D(object, GetLocalPosition(object).x, y);
}

void GameObjectHelperUtils::SetGameObjectLocalPosition2D(Ref<Object> object, float x, float y) {
    // The anchor point lies in the plane, so the stored z can be passed on unchanged.
    SetGameObjectLocalPosition(object, {x, y, object->GetPlacement().position.z});
}

void GameObjectHelperUtils::SetGameObjectLocalPosition_Z(Ref<Object> object, float z) {
    if (!object) return;
    Vec3 position = object->GetPlacement().position;
    // Anchors do not affect z, so the anchored position is written back directly, with no
    // conversion.
    object->SetPosition({position.x, position.y, z});
}

void GameObjectHelperUtils::SetGameObjectAnchoredLocalPositionY(Ref<Object> object, float y) {
    Vec3 position = object->GetPlacement().position;
    object->SetPosition({position.x, y, position.z});
}

void GameObjectHelperUtils::SetLocalPositionX_ParentWidthRatio(Ref<Object> object, float ratio, float maxRatio) {
    if (object->IsRoot()) return;
    Rect parent = object->Parent().GetRect();
    // The parent's x is its left edge seen from its pivot. With x -100, width 200, ratio 0.7 and
    // maxRatio 0.5, the object goes to -100 + 200 * 0.5 = 0. The ratio has no lower limit.
    SetGameObjectLocalPositionX(object, parent.x + parent.width * std::min(ratio, maxRatio));
}

void GameObjectHelperUtils::SetGameObjectLocalAngle_Z(Ref<Object> object, float angle) {
    Vec3 angles = object->GetPlacement().angles;
    object->SetAngles({angles.x, angles.y, angle});
}

void GameObjectHelperUtils::SetGameObjectAngle_Z(Ref<Object> object, float angle) {
    // Subtracts the z angle of each ancestor, the root included, to get the local angle. For 90 in
    // the world below a parent at 30 and a root at 10, the local angle is 50. Only z angles are
    // counted, so this holds while the ancestors turn about z alone.
    for (Ref<Object> above = object; !above->IsRoot();) {
        above = &above->Parent();
        angle -= above->GetPlacement().angles.z;
    }
    SetGameObjectLocalAngle_Z(object, angle);
}

// Sizes.

void GameObjectHelperUtils::SetImageSize(Ref<Image> image, float width, float height) { image->GetObject().SetSize({width, height}); }

void GameObjectHelperUtils::SetImageAlpha(Ref<Image> image, float alpha) { image->SetAlpha(alpha); }

void GameObjectHelperUtils::SetGameObjectSize(Ref<Object> object, float width, float height) { object->SetSize({width, height}); }

void GameObjectHelperUtils::SetGameObjectSizeWidth(Ref<Object> object, float width) {
    object->SetSize({width, object->GetPlacement().size.y});
}

void GameObjectHelperUtils::SetGameObjectSizeHeight(Ref<Object> object, float height) {
    object->SetSize({object->GetPlacement().size.x, height});
}

void GameObjectHelperUtils::SetGameObjectScale(Ref<Object> object, float scale) {
    // One factor serves x and y, while z keeps its own scale.
    object->SetScale({scale, scale, object->GetPlacement().scale.z});
}

void GameObjectHelperUtils::SetGameObjectScaleY(Ref<Object> object, float scaleY) {
    Vec3 scale = object->GetPlacement().scale;
    object->SetScale({scale.x, scaleY, scale.z});
}

// The comparison is exact, so a scale that a tween has brought only close to the value does not
// match.
bool GameObjectHelperUtils::IsScaleXY(Ref<Object> object, float scale) { return Vec2(object->GetPlacement().scale) == Vec2{scale, scale}; }

// Objects.

Ref<Object> GameObjectHelperUtils::CopyObject(Ref<Object> source) {
    Ref<Object> copy = source->Copy({});
    // The source may be a hidden template or be scaled, so the copy is shown and its scale reset.
    copy->SetActive(true);
    copy->SetScale({1, 1, 1});
    return copy;
}

void GameObjectHelperUtils::SetGameObjectActive(Ref<Object> object, bool active) {
    if (object) object->SetActive(active);
}

// The object itself must exist. Without the child, a null goes to SetGameObjectActive, which
// ignores it.
void GameObjectHelperUtils::SetBadge(Ref<Object> object, bool enable) { SetGameObjectActive(object->Find("NewIcon"), enable); }

// Groups.

float GameObjectHelperUtils::GetCanvasGroupAlpha(Ref<Object> object) {
    Ref<Group> group = object->Get<Group>();
    return group ? group->GetAlpha() : 0;
}

void GameObjectHelperUtils::SetCanvasGroupAlpha(Ref<Object> object, float alpha) {
    if (object) object->GetOrAdd<Group>()->SetAlpha(alpha);
}

void GameObjectHelperUtils::Set_RayCast(Ref<Object> object, bool on) {
    if (object) object->GetOrAdd<Group>()->SetTouchable(on);
}

static Tween Fade(Ref<Object> object, float alpha, float duration, float delay) {
    // Writing back the alpha just read looks idle, but it makes sure that there is a Group for the
    // next line. An existing Group keeps its alpha. A new one gets 0, so the object turns
    // invisible at once, and FadeIn then starts from there. The object must not be null.
    GameObjectHelperUtils::SetCanvasGroupAlpha(object, GameObjectHelperUtils::GetCanvasGroupAlpha(object));
    return object->Get<Group>()->FadeTo(alpha, duration).After(delay);
}

Tween GameObjectHelperUtils::FadeIn(Ref<Object> object, float duration, float delay) { return Fade(object, 1, duration, delay); }

Tween GameObjectHelperUtils::FadeOut(Ref<Object> object, float duration, float delay) { return Fade(object, 0, duration, delay); }

// Tweens of the layout.

void GameObjectHelperUtils::PlayAllAnimation(Ref<Object> object, bool findChild) {
    if (!object) return;
    for (Ref<StoredTween> tween : StoredTween::On(*object, "", findChild)) tween->Restart();
}

void GameObjectHelperUtils::RewindAllAnimation(Ref<Object> object) {
    if (!object) return;
    // Children are included here in every case, while PlayAllAnimation leaves that to its caller.
    for (Ref<StoredTween> tween : StoredTween::On(*object, "", true)) tween->Rewind();
}

// Pictures and buttons.

void GameObjectHelperUtils::RemoveImageFromGameObject(Ref<Object> object) {
    if (!object) return;
    for (Ref<Image> image : object->AllInChildren<Image>(true)) {
        image->SetSprite({});
        // The override is a second sprite on the image, so clearing only the first would leave it
        // in place.
        image->SetSpriteOverride({});
    }
    // Only the object's own image is detached. Those below stay as components and can be given a
    // sprite again.
    if (Ref<Image> own = object->Get<Image>()) own->Detach();
}

void GameObjectHelperUtils::RemoveButtonFromGameObject(Ref<Object> object) {
    if (!object) return;
    for (Ref<Button> button : object->AllInChildren<Button>(true)) button->Detach();
}

void GameObjectHelperUtils::SetItemImage(Ref<Image> image, long resourceId, bool nativeSize) {
    ResourceLookups::GetSprite(resourceId, image, nativeSize);
}

void GameObjectHelperUtils::SetItemImage(Ref<Image> image, Sprite sprite) {
    if (!image) return;
    // Shows an image that was hidden before. A null sprite is passed on too, so it replaces the
    // old picture.
    image->SetActive(true);
    image->SetSprite(sprite);
}

void GameObjectHelperUtils::SetImageColor(Ref<Image> image, std::string_view color) {
    if (image) image->SetColor(ObjectHelpers::HexToColor(color));
}

} // namespace game
