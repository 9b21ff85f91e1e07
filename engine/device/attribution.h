// Reports what players reach to a service that measures which advert or link has brought them.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

class Attribution : public Singleton<Attribution> {
  public:
    static std::unique_ptr<Attribution> Create();
    virtual void Start(std::string key, std::string secret) = 0;
    virtual void Send(std::string event, std::vector<std::string> arguments = {}) = 0;

    // Says whether the service starts without waiting for Start.
    bool startsByItself = true;
    // Says whether the service reports store purchases by itself.
    bool reportsPurchases = true;
};

} // namespace engine
