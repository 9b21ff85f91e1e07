// The game's way to the publisher's crash reporter. Until Init has succeeded, everything is dropped.
#pragma once
#include <string>

namespace game {

class CCorvaneCrashReport {
  public:
    static constexpr const char* GameCode = "sarvi";

    static void Init();
    // Adds a step to the trail that later reports show.
    static void LeaveBreadcrumb(std::string breadcrumb);
    // Reports a failure that the game survives.
    static void ReportCrashLog(std::string logName, std::string description);
};

} // namespace game
