// Keeps the data tables on the device in step with the content network's.
#pragma once
#include <string>

namespace game {

class GameDataUpdater {
  public:
    void Initialize(std::string previousVersion, std::string currentVersion);
    static std::string SavePath(); // the folder of the tables, each under its name in lower case
    std::string PreviousVersion, CurrentVersion;
};

} // namespace game
