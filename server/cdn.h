// The content delivery network: what the content compiler made, under the addresses that the game asks.
#pragma once
#include "server/http.h"

namespace server {

class Cdn {
  public:
    Cdn(std::string folder) : folder(std::move(folder)) {}
    Response Serve(const Request& request) const;
    std::string TableVersion() const;
    std::string ResourceVersion() const;

  private:
    std::string folder;
};

} // namespace server
