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
    // Names the player in all later reports.
    static void SetUserKey(const std::string& userKey);
    // Reports an exception that the game has caught, with the caller's stack.
    static void LogHandledException(const std::exception& exception);
    // Adds a step to the trail that later reports show.
    static void LeaveBreadcrumb(const std::string& breadcrumb);
    // Reports a failure that is not an exception.
    static void ReportCustomLog(const std::string& logName, const std::string& logDescription);
};

} // namespace game
