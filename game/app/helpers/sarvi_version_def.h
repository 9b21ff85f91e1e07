// The version of this program.
#pragma once
#include <string>

namespace game {

struct SarviVersionDEF {
    static constexpr int DEF_VER_MAJOR_CLIENT = 1, DEF_VER_MINOR_CLIENT = 9, DEF_VER_MICRO_CLIENT = 5;

    static std::string GetAppVersion() { return GetBuildVersion(DEF_VER_MICRO_CLIENT); } // "1.9.5"

    // Returns the version with this last number, or with its own for a negative one.
    static std::string GetBuildVersion(int last_Ver);
    static std::string GetBuildName(); // "1_9"

    static constexpr int GetAppVersionCode() { return DEF_VER_MAJOR_CLIENT * 1000000 + DEF_VER_MINOR_CLIENT * 1000 + DEF_VER_MICRO_CLIENT; }

    static constexpr int GetLastVer() { return DEF_VER_MICRO_CLIENT; }
};

} // namespace game
