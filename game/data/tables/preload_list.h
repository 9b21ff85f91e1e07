// Which tables are read before the game begins, in which order, and who makes records of them.
#pragma once
#include <span>

namespace game {

enum class Thread : bool { Worker, Main }; // where the loader runs

struct Preloaded {
    const char* table;
    void (*load)();
    Thread thread = Thread::Worker;
    bool hasLanguage = false; // one table for each
};
std::span<const Preloaded> PreloadList();

} // namespace game
