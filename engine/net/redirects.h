// Decides which redirects a request follows.
#pragma once
#include <string>

namespace engine {

// Tells whether a request may go on from one address to another. It never goes from https to http,
// and one with a body, which may hold the account's token, stays with its host.
bool MayFollowRedirect(const std::string& from, const std::string& to, bool hasBody);

} // namespace engine
