// Keeps the downloaded resources in step with the content network's.
#pragma once
#include <string>

namespace game {

class ResourceUpdater {
  public:
    static constexpr const char* RelativeSavePath = "Download/resources"; // below the data folder
    void Initialize(std::string previousVersion, std::string currentVersion);
    static std::string ResourcesSavePath();
    static std::string SavePath() { return ResourcesSavePath(); }
    std::string PreviousVersion, CurrentVersion;
};

} // namespace game
