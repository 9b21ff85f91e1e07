// Walks through the tree of objects.
#pragma once
#include "engine/core/object.h"

namespace game::QoTools {
using namespace engine;

struct QoObject {
    static std::string GetClassName(const Component& component) { return component.GetType().name; }

    static std::vector<Ref<Object>> GetGoDeeps(Ref<Object> go); // from the top down to it; none: empty
    static std::string GetGoDeepName(Ref<Object> go, std::string_view sep = "/");

    static Ref<Object> FindRootGameObject(Ref<Object> go) { return go ? &go->Top() : nullptr; }

    static std::vector<Ref<Object>> GetAllChild(Ref<Object> go); // itself first, each before its children
    static void SetActiveRecursively(Ref<Object> rootObject, bool active);
    static void DeleteNamedGameObject(std::string_view goName); // every one that is active
};

} // namespace game::QoTools
