/*
 * Builds the version texts from the header's constants.
 */
#include "game/app/helpers/sarvi_version_def.h"
#include "engine/text/format.h"

namespace game {
using engine::Format;

// With -1 the result is "1.9.5", with 0 it is "1.9.0" and with 12 "1.9.12".
std::string SarviVersionDEF::GetBuildVersion(int last_Ver) {
    return Format("{0}.{1}.{2}", DEF_VER_MAJOR_CLIENT, DEF_VER_MINOR_CLIENT, last_Ver < 0 ? DEF_VER_MICRO_CLIENT : last_Ver);
}

std::string SarviVersionDEF::GetBuildName() { return Format("{0}_{1}", DEF_VER_MAJOR_CLIENT, DEF_VER_MINOR_CLIENT); }

} // namespace game
