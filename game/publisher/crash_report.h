// The publisher's crash reporter.
#pragma once
#include <string>

namespace game {

class CCorvaneCrashReport {
  public:
    static void Init();
    static void ReportCrashLog(std::string name, std::string description);
};

} // namespace game
