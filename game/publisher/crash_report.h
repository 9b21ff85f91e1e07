// CCorvaneCrashReport, the game's entry point to the publisher's crash reporter. Until Init has succeeded, everything is dropped.
#pragma once
#include "game/app/core/singleton_mono.h"
#include <string>

namespace game {

class CCorvaneCrashReport : public SingletonMono<CCorvaneCrashReport, Forgets::Nothing> {
    COMPONENT(CCorvaneCrashReport)
  public:
    // Switches the reporter on, with the collection of the device's system log.
    void Init() const;
    // Adds a step to the trail that later reports show.
    static void LeaveBreadcrumb(std::string breadcrumb);
    // Reports a failure that the game survives.
    static void ReportCrashLog(std::string logName, std::string description);

    // The code under which the reporter files this game's reports.
    std::string GameCode = "sarvi";
};

} // namespace game
