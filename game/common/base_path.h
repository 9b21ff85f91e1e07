// Where downloads come from and where they go.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

struct BasePath : Singleton<BasePath> {
    static constexpr const char* DOWNLOAD_FOLDER_NAME = "Download";
    static std::string CdnConfigURL();
    static std::string baseSavePath(); // the download folder
    // The folder of the downloaded resources, relative to the data folder.
    static constexpr const char* RelativeResourcesPath = "Download/resources";

    static std::string ResourcesPath() { return Stage::Settings().data + "/" + RelativeResourcesPath; }

    static std::string TablesPath() { return baseSavePath() + "/gd"; }

    std::string baseURL; // of the content network; empty until its settings are known
};

} // namespace game
