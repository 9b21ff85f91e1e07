#include "host/download.h"
#include "engine/core/stage.h"
#include "engine/data/files.h"
#include "game/common/base_path.h"
#include <filesystem>

namespace host {
using namespace engine;
namespace fs = std::filesystem;

// Hard links cost neither time nor space. They are safe because the game never writes into a complete file.
static void LinkFiles(const std::string& from, const std::string& to, const std::string& endingOnCdn) {
    for (const std::string& file : FilesBelow(from)) {
        std::string name = file.substr(from.size());
        if (name.ends_with(endingOnCdn)) name.resize(name.size() - endingOnCdn.size());
        fs::path target = to + name;
        fs::create_directories(target.parent_path());
        fs::remove(target);
        std::error_code linkFailed;
        fs::create_hard_link(file, target, linkFailed);
        if (linkFailed) fs::copy_file(file, target);
    }
}

void Download() {
    std::string cdn = Stage::Settings().content + "/../cdn";
    LinkFiles(cdn + "/gd", game::BasePath::TablesPath(), ".bytes");
    LinkFiles(cdn + "/resources/android", game::BasePath::ResourcesPath(), ".ab");
}

} // namespace host
