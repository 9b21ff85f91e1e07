#include "host/download.h"
#include "engine/data/files.h"
#include "engine/data/packages.h"
#include "game/patch/lists/game_data_updater.h"

namespace host {
using namespace engine;

static void Copy(const std::string& from, const std::string& ending, const std::string& to) { // without the ending
    for (const std::string& file : FilesBelow(from))
        if (file.ends_with(ending)) WriteFile(to + file.substr(from.size(), file.size() - from.size() - ending.size()), *ReadFile(file));
}

void Download() {
    Copy("build/content/cdn/gd", ".bytes", game::GameDataUpdater::SavePath());
    Copy("build/content/cdn/resources/android", ".ab", Packages::Folder());
}

} // namespace host
