// Where downloads come from and where they go.
#pragma once
#include "engine/core/stage.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

struct BasePath : Singleton<BasePath, Forgets::Nothing> {
    static constexpr const char* DOWNLOAD_FOLDER_NAME = "Download";
    // Returns the address of the CDN configuration, from which all other addresses are read.
    static std::string CdnConfigURL();
    // Returns the path of the download folder.
    static std::string baseSavePath();
    // The folder of the downloaded resources, relative to the data folder.
    static constexpr const char* RelativeResourcesPath = "Download/resources";

    static std::string ResourcesPath() { return Stage::Settings().data + "/" + RelativeResourcesPath; }

    static std::string TablesPath() { return baseSavePath() + "/gd"; }

    // The address of the CDN. It is empty until the configuration has been checked.
    std::string baseURL;
};

} // namespace game
