// What the commands that show text have in common.
#pragma once
#include "engine/core/object.h"
#include "game/scenario/narvo/core/constants.h"
#include <optional>

namespace game::Narvo {

// These use the object's text, else its input field. Without either, the first returns nothing and the second does nothing.
std::optional<std::string> ReadTextOf(const Object& object);
void WriteTextTo(const Object& object, const std::string& text);

// For authoring: returns the key under which the loaded scenario strings hold this text, or the empty text.
std::string StringKeyOf(const std::string& text, int itemId);

} // namespace game::Narvo
