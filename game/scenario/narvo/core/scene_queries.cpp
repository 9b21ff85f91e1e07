/*
 * Searches the scenes for active objects, tests an object's rectangle against the screen and calls
 * methods by name. The search goes depth first from each root and skips everything below an
 * inactive object.
 */
#include "game/scenario/narvo/core/scene_queries.h"
#include "engine/ui/screen.h"

namespace game::Narvo {

static Ref<Object> FindActiveBelow(Object& object, std::string_view name, std::string_view rest) {
    if (!object.IsActive()) return nullptr;
    if (Ref<Object> found = object.GetName() == name ? object.Find(rest) : nullptr; found && found->IsActive()) return found;
    for (Ref<Object> child : object.Children())
        if (Ref<Object> found = FindActiveBelow(*child, name, rest)) return found;
    return nullptr;
}

Ref<Object> FindActiveObject(std::string_view path) {
    // Without a slash, find gives npos, and min turns that into the full length: the whole path is
    // the name. "Panel/Title" splits into "Panel" and "/Title".
    size_t slash = std::min(path.find('/'), path.size());
    for (Ref<Object> root : engine::Stage::Roots())
        if (Ref<Object> found = FindActiveBelow(*root, path.substr(0, slash), path.substr(slash))) return found;
    return nullptr;
}

bool IsOnScreen(const Object& object) {
    Rect own = object.GetRect();
    Affine toWorld = object.ToWorld();
    Vec2 centre = toWorld * own.Center();
    // This is the size of the upright box around the transformed rectangle. A quarter turn (a=0,
    // b=1, c=-1, d=0) makes 100 by 40 into 40 by 100.
    Vec2 size{std::abs(toWorld.a) * own.width + std::abs(toWorld.c) * own.height,
              std::abs(toWorld.b) * own.width + std::abs(toWorld.d) * own.height};
    Rect seen = Screen::Space().Within({centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y});
    return object.IsActive() && seen.width > 0 && seen.height > 0;
}

void SendToComponents(const Object& object, std::string_view methodName) {
    // The call needs an argument reader, but the check for zero parameters below leaves it nothing
    // to read.
    struct WithoutArguments final : MethodCall {
        void ReadArgument(int, void*, const Shape&) override {}
    } call;

    for (Ref<Component> component : object.All())
        if (const Member* method = component->GetType().FindMember(methodName); method && method->call && method->parameterCount == 0)
            method->call(*component, call);
}

} // namespace game::Narvo
