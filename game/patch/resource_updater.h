// Keeps the downloaded resources in step with the content network's.
#pragma once
#include "game/common/base_path.h"
#include <string>

namespace game {

class ResourceUpdater {
  public:
    static constexpr const char* RelativeSavePath = BasePath::RelativeResourcesPath; // below the data folder
    void Initialize(std::string previousVersion, std::string currentVersion);
    static std::string ResourcesSavePath();

    static std::string SavePath() { return ResourcesSavePath(); }

    std::string PreviousVersion, CurrentVersion;
};

} // namespace game
