// Which tables are read before the game begins, in which order, and who makes records of them.
// Defined in wiring/preload_list.cpp.
#pragma once
#include <span>

namespace game {

struct Preloaded {
    const char* table;
    void (*load)();
    // Tells whether each language has a table of its own.
    bool hasLanguage = false;
};

std::span<const Preloaded> PreloadList();

} // namespace game
