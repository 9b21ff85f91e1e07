// Walks through the tree of objects.
#pragma once
#include "engine/core/object.h"

namespace game::QoTools {
using namespace engine;

struct QoObject {
    static std::string GetClassName(const Component& component) { return component.GetType().name; }

    // Returns the object's ancestors from the root down, and then the object. A null object gives an empty list.
    static std::vector<Ref<Object>> GetGoDeeps(Ref<Object> go);
    static std::string GetGoDeepName(Ref<Object> go, std::string_view sep = "/");

    static Ref<Object> FindRootGameObject(Ref<Object> go) { return go ? &go->Top() : nullptr; }

    // Both list the object and its descendants in pre-order. GetChild appends them.
    static std::vector<Ref<Object>> GetAllChild(Ref<Object> go);
    static void GetChild(Ref<Object> go, std::vector<Ref<Object>>& collectGos);
    static void SetActiveRecursively(Ref<Object> rootObject, bool active);
    // Destroys every active object of this name.
    static void DeleteNamedGameObject(std::string_view goName);
};

} // namespace game::QoTools
