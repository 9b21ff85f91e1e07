#pragma once
#include "engine/ui/image.h"

namespace engine {

// Returns where a picture of this size lies if it is fitted into the space. One that covers the space may reach beyond it.
Rect FittedRect(Vec2 size, const Rect& space, Fit fit);

} // namespace engine
