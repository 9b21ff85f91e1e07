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

class CDNConfigParsingExepction : public CDNConfigException { // not JSON: the message tells where
  public:
    explicit CDNConfigParsingExepction(const std::string& error) : CDNConfigException(error, ERROR_CODE::CDN_CONFIG_PARSING) {}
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

class MaintenanceException : public std::exception {}; // ends the launcher's check as a BelowMaintenanceException does

} // namespace game
