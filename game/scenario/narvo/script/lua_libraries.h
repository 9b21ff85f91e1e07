// The functions that the game gives to story scripts. None of them reaches a file or a process.
#pragma once
#include "engine/script/lua.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Adds the libraries os (its clocks only), bit32, json and dynamic.
void AddCoreLibraries(Lua& lua);

// Adds the tables time, playerprefs, prefs and factory to the package's module.
void AddModuleLibraries(Lua& lua, const LuaPart& module);

// Preferences under a numbered slot.
struct NarvoPrefs {
    static std::string GetSlotKey(int slot, const std::string& key) { return std::to_string(slot) + ":" + key; }
};

} // namespace game::Narvo
