// The network indicator, which blocks all taps while it shows.
#pragma once
#include "engine/core/value.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

// Counts the running requests that asked for the indicator.
struct NetworkLoadings : Singleton<NetworkLoadings, Forgets::Nothing> {
    Value<int> running;
};

// The indicator shows while at least one of these guards lives.
struct NetworkLoading : Hold {
    [[nodiscard]] NetworkLoading() : Hold(NetworkLoadings::Instance().running) {}
};

} // namespace game
