// The content delivery network: what the content compiler made, under the addresses that the game asks.
#pragma once
#include "server/http.h"

namespace server {

class Cdn {
  public:
    Cdn(std::string folder, std::string answers) : folder(std::move(folder)), answers(std::move(answers)) {}

    Response Serve(const Request& request) const;
    std::string TableVersion() const;
    std::string ResourceVersion() const;

  private:
    std::string Config(const std::string& server) const;
    std::string folder, answers;
};

} // namespace server
