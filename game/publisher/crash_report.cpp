/*
 * Forwards the game's crash reporting to ZQCrash, adding the component's GameCode and a
 * configuration that turns the collection of the system log on.
 */
#include "game/publisher/crash_report.h"
#include "game/publisher/crash/zq_crash.h"

namespace game {

DESCRIBE(CCorvaneCrashReport, Component, FIELD(GameCode));

void CCorvaneCrashReport::Init() const {
    ZQCrashConfig config;
    config.SetLogCatLogReporting(true);
    ZQCrash::Init(GameCode, config);
}

void CCorvaneCrashReport::LeaveBreadcrumb(std::string breadcrumb) { ZQCrash::LeaveBreadcrumb(breadcrumb); }

void CCorvaneCrashReport::ReportCrashLog(std::string logName, std::string description) { ZQCrash::ReportCustomLog(logName, description); }

} // namespace game
