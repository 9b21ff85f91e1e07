// What enciphered resources are read with. The server tells it; until then there is none.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct ResourceKey : Singleton<ResourceKey> {
    std::string KEY, IV;
};

} // namespace game
