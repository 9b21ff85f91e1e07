#include "engine/core/log.h"
#include "engine/core/world.h"
#include <cstdio>

namespace engine {

World* world = nullptr; // here, so that programs without a stage can log as well

void Log(LogLevel level, std::string_view text) {
    static constexpr const char* names[] = {"debug", "info", "warning", "error"};
    std::fprintf(stderr, "%s: %.*s\n", names[int(level)], int(text.size()), text.data());
    if (!world) return;
    std::lock_guard lock(world->mutex);
    world->posted.push_back([line = LogLine{level, std::string(text)}] { world->logged(line); });
}

} // namespace engine
