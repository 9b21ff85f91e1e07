/*
 * Builds the configuration address and the download folder's path from the stage's settings.
 */
#include "game/common/base_path.h"

namespace game {

std::string BasePath::CdnConfigURL() { return Stage::Settings().server + "/sarvi/config/aos/release/config_v2.conf"; }

std::string BasePath::baseSavePath() { return Stage::Settings().data + "/" + DOWNLOAD_FOLDER_NAME; }

} // namespace game
