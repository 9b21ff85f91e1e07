// Tells a service how far players come, so that it can measure where they come from.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

class Attribution : public Singleton<Attribution> {
  public:
    static std::unique_ptr<Attribution> Create();
    virtual void Start(std::string key, std::string secret) = 0;
    virtual void Send(std::string event, std::vector<std::string> arguments = {}) = 0;

    // Whether the service starts without waiting for Start, and whether it reports store purchases by itself.
    bool StartsByItself = true;
    bool ReportsPurchases = true;
};

} // namespace engine
