// Objects that are made, measured and moved at run time.
#pragma once
#include "engine/scene/template.h"
#include "engine/tween/tween.h"

namespace engine {
class Text;
}

namespace game {
using namespace engine;

struct ObjectHelpers {
    // These copy a template under the parent. The copy keeps the template's placement, or else is centred and unscaled.
    // With addOnTop it becomes the first child.
    static Ref<Object> AddChild(Ref<Object> parent, Ref<Object> prefab, bool addOnTop = false, bool keepsPlace = true);
    static Ref<Object> AddChild(Ref<Object> parent, Ref<Template> prefab, bool addOnTop = false, bool keepsPlace = true);
    static Async<Ref<Object>> AddChild(Ref<Object> parent, std::string path, bool addOnTop = false, bool keepsPlace = true);
    // Detaches the children at once, and destroys them at the end of the frame.
    static void DestroyAllChild(Ref<Object> parent);
    // Destroys the object at the end of the frame.
    static void Destroy(Ref<Object> object);

    // A width or height of -1 keeps that axis as it is.
    static void SetGameObjectSize(Ref<Object> object, float width, float height);

    static Vec2 LocalToGlobalTransVector(Ref<Object> object) { return object->GetWorldPosition(); }

    static Vec3 GlobalToLocalTransVector(Ref<Object> object);

    // Parses "#33323B" or "#33323BFF". Any other text gives transparent black.
    static Color HexToColor(std::string_view text);

    static constexpr Color ToColor(int r, int g, int b, int a = 255) { return Color(r, g, b, a); }

    // Cuts the text to what fits into the widget, or into the given size, and ends it with "...".
    static std::string SetEllipsisText(std::string text, Ref<Text> widget, float maxWidth = 0, float maxHeight = 0,
                                       bool isSingleLineOutput = false);

    static Vec3 Bezier_2(Vec3 P0, Vec3 P1, Vec3 target, float t);
    static Vec3 Bezier_3(Vec3 P0, Vec3 P1, Vec3 P2, Vec3 target, float t);
    // Moves the object to the target along a randomly bowed curve.
    static Tween PlayBezier(Ref<Object> object, Ref<Object> target, float fTime);
};

} // namespace game
