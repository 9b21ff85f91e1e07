// Stands in for the publisher's web sites: the help pages, and the service that makes the links of invitations.
#pragma once
#include "server/http.h"

namespace server {

bool IsSiteRequest(const Request& request);
Response ServeSite(const Request& request);

} // namespace server
