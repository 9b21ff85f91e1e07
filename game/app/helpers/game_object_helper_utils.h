// What screens do to objects and widgets again and again. Where an object may be missing, nothing happens.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "engine/render/sprite.h"
#include "engine/ui/button.h"

namespace engine {
class Image;
class Text;
class Tween;
} // namespace engine

namespace game {
using namespace engine;

class CNormalItem;

struct GameObjectHelperUtils {
    // Parents and places.

    static void SetParent(Ref<Object> child, Ref<Object> parent, bool keepsWorld = false);

    static void SetWorldPosition(Ref<Object> source, Ref<Object> target) { target->SetWorldPosition(source->GetWorldPosition()); }

    // A local position is measured from the parent's pivot, whatever the anchors are. Object::SetPosition measures from the anchors.
    static Vec3 GetLocalPosition(Ref<Object> object);
    static void SetGameObjectLocalPosition(Ref<Object> object, Vec3 position);

    static void SetGameObjectLocalPositionToZero(Ref<Object> object) { SetGameObjectLocalPosition(object, {}); }

    static void SetGameObjectLocalPositionX(Ref<Object> object, float x);
    static void SetGameObjectLocalPositionY(Ref<Object> object, float y);
    static void SetGameObjectLocalPosition2D(Ref<Object> object, float x, float y);
    static void SetGameObjectLocalPosition_Z(Ref<Object> object, float z);
    // Sets the height above the anchors.
    static void SetGameObjectAnchoredLocalPositionY(Ref<Object> object, float y);

    // Places the object at this fraction of its parent's width, from the left edge.
    static void SetLocalPositionX_ParentWidthRatio(Ref<Object> object, float ratio, float maxRatio);
    // Sets the angle in world space.
    static void SetGameObjectAngle_Z(Ref<Object> object, float angle);
    static void SetGameObjectLocalAngle_Z(Ref<Object> object, float angle);

    // Sizes.

    static void SetImageSize(Ref<Image> image, float width, float height);
    static void SetImageAlpha(Ref<Image> image, float alpha);
    static void SetGameObjectSize(Ref<Object> object, float width, float height);
    static void SetGameObjectSizeWidth(Ref<Object> object, float width);
    static void SetGameObjectSizeHeight(Ref<Object> object, float height);
    static void SetGameObjectScale(Ref<Object> object, float scale);
    static void SetGameObjectScaleY(Ref<Object> object, float scaleY);
    static bool IsScaleXY(Ref<Object> object, float scale);

    // Objects.

    static Ref<Object> MakeEmptyObject() { return Object::Create("New Game Object"); }

    static Ref<Object> CopyObject(Ref<Object> source);
    static void SetGameObjectActive(Ref<Object> object, bool active);
    // Shows or hides the child "NewIcon", if there is one.
    static void SetBadge(Ref<Object> object, bool enable);

    // These act on the Group of an object. Without one, the alpha reads as 0 and the setters add one.
    static float GetCanvasGroupAlpha(Ref<Object> object);
    static void SetCanvasGroupAlpha(Ref<Object> object, float alpha);
    // Sets whether the object and its children take touches.
    static void Set_RayCast(Ref<Object> object, bool on);
    static Tween FadeIn(Ref<Object> object, float duration, float delay = 0);
    static Tween FadeOut(Ref<Object> object, float duration, float delay = 0);

    // These act on the tweens that the layout stores on the object.
    static void PlayAllAnimation(Ref<Object> object, bool findChild = true);
    static void RewindAllAnimation(Ref<Object> object);

    // Pictures and buttons.

    // Removes the object's own image, and clears the sprites of those below it.
    static void RemoveImageFromGameObject(Ref<Object> object);
    // Removes the buttons of the object and all its descendants.
    static void RemoveButtonFromGameObject(Ref<Object> object);
    static void SetItemImage(Ref<Image> image, long resourceId, bool nativeSize);
    static void SetItemImage(Ref<Image> image, Sprite sprite);
    // Both forms are defined in wiring/app_helpers.cpp.
    static void SetItemSlot(Ref<Image> image, Ref<Text> count, const CNormalItem& item);
    // This form shows the count object only while the player has any.
    static void SetItemSlot(Ref<Image> image, Ref<Object> count, const CNormalItem& item);

    template <class C, class F> static void AddClickListener(Ref<Button> button, C* owner, F f) {
        if (button) button->Bind(owner, f);
    }

    // Takes a colour such as "#33323B".
    static void SetImageColor(Ref<Image> image, std::string_view color);
};

} // namespace game
