// What developers need when something has failed on a player's device: what it was, and the way that led there. On a desktop
// the reports stand in a file of the data folder.
#pragma once
#include "engine/core/stage.h"
#include <deque>
#include <exception>
#include <mutex>
#include <string>

namespace engine {

class CrashReports : public Singleton<CrashReports> { // while it lives, what nobody catches is reported too, on any thread
  public:
    CrashReports();
    ~CrashReports() override;
    void SetPlayer(std::string key);
    void LeaveBreadcrumb(std::string text);
    void Report(std::string name, std::string description);

  private:
    static void OnUncaught();
    std::recursive_mutex mutex; // the failure may have come up in here
    std::string file, player;
    std::deque<std::string> breadcrumbs;
    std::terminate_handler before;
};

} // namespace engine
