#include "game/publisher/crash_report.h"
#include "game/publisher/crash/zq_crash.h"

namespace game {

void CCorvaneCrashReport::Init() {
    ZQCrashConfig config;
    config.SetLogCatLogReporting(true);
    ZQCrash::Init(GameCode, config);
}

void CCorvaneCrashReport::LeaveBreadcrumb(std::string breadcrumb) { ZQCrash::LeaveBreadcrumb(breadcrumb); }

void CCorvaneCrashReport::ReportCrashLog(std::string logName, std::string description) { ZQCrash::ReportCustomLog(logName, description); }

} // namespace game
