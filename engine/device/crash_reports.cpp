/*
 * Collects the player's key and the latest steps in memory under one lock, and appends them with
 * each reported failure to the log file as JSON.
 */
#include "engine/device/crash_reports.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/data/log_file.h"

namespace engine {

static constexpr size_t MaxBreadcrumbs = 50;

CrashReports::CrashReports() {
    if (!Stage::Settings().data.empty()) file = Stage::Settings().data + "/logs/crashes.jsonl";
}

void CrashReports::SetPlayer(std::string key) {
    std::lock_guard lock(mutex);
    player = std::move(key);
}

void CrashReports::LeaveBreadcrumb(std::string text) {
    std::lock_guard lock(mutex);
    // Masking on arrival means that the queue holds only masked texts. The 51st breadcrumb pushes
    // out the first.
    breadcrumbs.push_back(Masked(text));
    if (breadcrumbs.size() > MaxBreadcrumbs) breadcrumbs.pop_front();
}

void CrashReports::Report(std::string name, std::string description, std::string stack) {
    std::lock_guard lock(mutex);
    // Without a data folder the path stays empty, and reports are dropped.
    if (file.empty()) return;
    // The breadcrumbs are copied and not cleared, so a second report repeats the steps that are
    // still in the queue.
    Json report = Json::Object({{"time", long(Time::Utc())},
                                {"name", Masked(name)},
                                {"description", Masked(description)},
                                {"stack", Masked(stack)},
                                {"player", player},
                                {"breadcrumbs", Json::List({breadcrumbs.begin(), breadcrumbs.end()})}});
    try {
        AppendToLogFile(file, report.Print());
    } catch (const FileError&) {
        // A report must not fail whoever makes it, and a log line could lead to another report.
    }
}

} // namespace engine
