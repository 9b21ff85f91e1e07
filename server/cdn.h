// The content delivery network: what the content compiler made, under the addresses that the game asks.
//
// The answers folder may hold a second version to patch to:
//     cdn/gd/NAME.bytes           replaces or adds a table
//     cdn/resources/android/NAME  replaces or adds a resource; a package ends in ".ab"
//     cdn/resources.json          changes entries by name: {"NAME": {"Tags": ["a"]}}, or {"NAME": null} to drop one
// The two lists follow these files, and the versions follow the lists.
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
    std::string TableList() const;
    std::string ResourceList() const;
    std::optional<std::string> PathOf(const std::string& file) const;
    bool HasOverlay() const;

    std::string folder, answers;
};

} // namespace server
