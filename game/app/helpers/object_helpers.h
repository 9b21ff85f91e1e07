// Objects that are made, measured and moved at run time.
#pragma once
#include "engine/anim/tween.h"
#include "engine/scene/template.h"

namespace engine {
class Text;
}

namespace game {
using namespace engine;

struct ObjectHelpers {
    // A copy, as large and at the same place as in its template; or in the parent's middle. On top: its first child.
    static Ref<Object> AddChild(Ref<Object> parent, Ref<Object> prefab, bool addOnTop = false, bool keepsPlace = true);
    static Ref<Object> AddChild(Ref<Object> parent, Ref<Template> prefab, bool addOnTop = false, bool keepsPlace = true);
    static Async<Ref<Object>> AddChild(Ref<Object> parent, std::string path, bool addOnTop = false, bool keepsPlace = true);
    static void DestroyAllChild(Ref<Object> parent); // there are none right after the call
    static void Destroy(Ref<Object> object); // at the end of the frame

    static void SetGameObjectSize(Ref<Object> object, float width, float height); // -1: as it is

    static Vec2 LocalToGlobalTransVector(Ref<Object> object) { return object->GetWorldPosition(); }

    static Vec3 GlobalToLocalTransVector(Ref<Object> object);

    static Color HexToColor(std::string_view text); // "#33323B" or "#33323BFF"; no colour: one that cannot be seen

    static constexpr Color ToColor(int r, int g, int b, int a = 255) { return Color(r, g, b, a); }

    // What fits, ending in "...": into the widget, unless a size is given.
    static std::string SetEllipsisText(std::string text, Ref<Text> widget, float maxWidth = 0, float maxHeight = 0,
                                       bool isSingleLineOutput = false);

    static Vec3 Bezier_2(Vec3 P0, Vec3 P1, Vec3 target, float t);
    static Vec3 Bezier_3(Vec3 P0, Vec3 P1, Vec3 P2, Vec3 target, float t);
    static Tween PlayBezier(Ref<Object> object, Ref<Object> target, float fTime); // along a bow, another each time
};

} // namespace game
