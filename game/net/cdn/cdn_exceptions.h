// What can be wrong with the CDN configuration. The launcher shows the code.
#pragma once
#include "game/common/errors/error_code.h"
#include <stdexcept>
#include <string>

namespace game {

class CDNConfigException : public std::runtime_error {
  public:
    explicit CDNConfigException(const std::string& message, ERROR_CODE code = ERROR_CODE::CDN_CONFIG)
        : runtime_error("[ CDN Config ] " + message), Code(code) {}

    ERROR_CODE Code;
};

// The file is not valid JSON.
class CDNConfigParsingExepction : public CDNConfigException {
  public:
    explicit CDNConfigParsingExepction(const std::string& error)
        : CDNConfigException(error, ERROR_CODE::CDN_CONFIG_PARSING), Error(error) {}

    // The JSON reader's own message.
    std::string Error;
};

class NotFoundServerCDNConfigException : public CDNConfigException {
  public:
    explicit NotFoundServerCDNConfigException(const std::string& version)
        : CDNConfigException("v" + version + " not found server.", ERROR_CODE::CDN_CONFIG_NOT_FOUND_SERVER) {}
};

class NotFoundServerInLowerVersions : public CDNConfigException {
  public:
    explicit NotFoundServerInLowerVersions(const std::string& version)
        : CDNConfigException("v" + version + " not found server in lower version.",
                             ERROR_CODE::CDN_CONFIG_NOT_FOUND_SERVER_IN_LOWER_VERSIONS) {}
};

// Ends the launcher's check, as BelowMaintenanceException does.
class MaintenanceException : public std::exception {};

} // namespace game
