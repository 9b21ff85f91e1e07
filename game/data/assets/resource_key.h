// What opens enciphered resources. The server sends both with its answers; they are kept in memory only, and out of every log.
#pragma once
#include "game/common/singleton.h"

namespace game {
using namespace engine;

struct ResourceKey : Singleton<ResourceKey, Forgets::Nothing> {
    std::string KEY, IV;
};

} // namespace game
