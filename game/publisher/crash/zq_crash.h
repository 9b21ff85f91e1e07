// The bridge to the native crash reporter. Once it is on, it also reports the exceptions that end a handler or escape
// from a thread. No operation throws, and secrets are masked in all that it passes on.
#pragma once
#include <exception>
#include <optional>
#include <string>

namespace game {

class ZQCrashConfig {
  public:
    // Sets whether the native reporter also collects the device's system log.
    void SetLogCatLogReporting(bool isReporting) { useLogcatReporting = isReporting; }

    bool GetLogCatLogReporting() const { return useLogcatReporting; }

  private:
    bool useLogcatReporting = false;
};

class ZQCrash {
  public:
    // Switches the reporter on for the rest of the run, if there is one. The other operations do nothing before that.
    static void Init(const std::string& gameCode, std::optional<ZQCrashConfig> config = {});
    static void SetUserKey(const std::string& userKey);
    static void LogHandledException(const std::exception& exception);
    static void LeaveBreadcrumb(const std::string& breadcrumb);
    static void ReportCustomLog(const std::string& logName, const std::string& logDescription);
};

} // namespace game
