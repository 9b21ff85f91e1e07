#include "engine/device/crash_reports.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include <cstdlib>

namespace engine {

static constexpr size_t MostBreadcrumbs = 50;

CrashReports::CrashReports() : file(Stage::Settings().data + "/crashes.txt"), before(std::set_terminate(OnUncaught)) {}

CrashReports::~CrashReports() { std::set_terminate(before); }

void CrashReports::OnUncaught() {
    std::set_terminate(std::abort); // what fails from here on ends the program at once
    std::string what = "unknown";
    try {
        if (std::current_exception()) throw;
    } catch (const std::exception& failure) {
        what = FullName(typeid(failure)) + ": " + failure.what();
    } catch (...) {}
    CrashReports& me = Instance();
    me.Report("uncaught", what);
    me.before();
}

void CrashReports::SetPlayer(std::string key) {
    std::lock_guard lock(mutex);
    player = std::move(key);
}

void CrashReports::LeaveBreadcrumb(std::string text) {
    std::lock_guard lock(mutex);
    breadcrumbs.push_back(std::move(text));
    if (breadcrumbs.size() > MostBreadcrumbs) breadcrumbs.pop_front();
}

void CrashReports::Report(std::string name, std::string description) {
    std::lock_guard lock(mutex);
    std::string text = name + " (player " + player + ")\n  " + description + "\n";
    for (const std::string& breadcrumb : breadcrumbs) text += "  - " + breadcrumb + "\n";
    Log(LogLevel::Error, name + ": " + description);
    if (!Stage::Settings().data.empty()) GrowingFile(file).Add(Masked(text));
}

} // namespace engine
