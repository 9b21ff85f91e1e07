// Puts a layout or an effect of the content packages on the screen.
#pragma once
#include "engine/core/object.h"
#include <string>

namespace game {
using namespace engine;

// Copies the template under the parent, named after the last part of its path. Returns null if there is no such template.
Ref<Object> AddTemplate(Ref<Object> parent, const std::string& path);

} // namespace game
