// The indicator that something is under way with a server. It takes every tap.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

struct NetworkLoadings : Singleton<NetworkLoadings> { // one may end while another is under way
    Value<int> running;
};

struct NetworkLoading : Hold { // shows while any of these lives

    [[nodiscard]] NetworkLoading() : Hold(NetworkLoadings::Instance().running) {}
};

} // namespace game
