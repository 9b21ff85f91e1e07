// Keeps reports of failures, each with the steps that led to it, as JSON lines in logs/crashes.jsonl of the data folder.
#pragma once
#include "engine/core/stage.h"
#include <deque>
#include <mutex>
#include <string>

namespace engine {

// Every function may be called from any thread. Secrets are masked before anything is written.
class CrashReports : public Singleton<CrashReports> {
  public:
    CrashReports();
    void SetPlayer(std::string key);
    // Only the latest breadcrumbs are kept.
    void LeaveBreadcrumb(std::string text);
    void Report(std::string name, std::string description, std::string stack = "");

  private:
    std::recursive_mutex mutex; // It is recursive, since writing a report may fail and be reported in turn.
    std::string file, player;
    std::deque<std::string> breadcrumbs;
};

} // namespace engine
