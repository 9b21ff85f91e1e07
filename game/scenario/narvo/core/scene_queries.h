// Questions about the objects of a scene that several commands ask.
#pragma once
#include "engine/core/object.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Returns null for a root.
inline Ref<Object> ParentOf(const Object& object) { return object.IsRoot() ? nullptr : &object.Parent(); }

// Returns an active object of the loaded scenes by its name, or by a path that begins with a name; null if there is none.
Ref<Object> FindActiveObject(std::string_view path);

// Tells whether the object's rectangle reaches into the screen.
bool IsOnScreen(const Object& object);

// For summaries: the name of an object, or of a component's object, else the given text.
inline std::string NameOr(Ref<Object> object, const char* missing) { return object ? object->GetName() : missing; }

inline std::string NameOr(Ref<Component> component, const char* missing) { return component ? component->GetObject().GetName() : missing; }

// Calls the described method of that name, which takes no argument, on every component of the object that has it.
void SendToComponents(const Object& object, std::string_view methodName);

} // namespace game::Narvo
