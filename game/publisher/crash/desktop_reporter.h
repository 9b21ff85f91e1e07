// The native half of the crash reporter on a desktop.
#pragma once

namespace game {

struct ServiceSettings;

// Provides the reporter's bridge classes under the names in the settings. Reports go to engine::CrashReports.
void ProvideDesktopCrashReporter(const ServiceSettings& names);

} // namespace game
