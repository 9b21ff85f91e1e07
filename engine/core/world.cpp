#include "engine/core/world.h"

namespace engine {

World* world = nullptr;

} // namespace engine
