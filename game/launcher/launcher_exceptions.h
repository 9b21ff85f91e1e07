// Why the launcher does not go on.
#pragma once
#include "engine/data/json.h"
#include <stdexcept>

namespace game {

// The maintenance notice is open, and its button restarts the game.
class BelowMaintenanceException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class NeedClientUpdateException : public std::runtime_error {
  public:
    NeedClientUpdateException(const std::string& message, bool isForceUpdate) : runtime_error(message), IsForceUpdate(isForceUpdate) {}

    const bool IsForceUpdate;
};

class ForceUpdateException : public NeedClientUpdateException {
  public:
    explicit ForceUpdateException(const std::string& message) : NeedClientUpdateException(message, true) {}
};

class RecommendedUpdateException : public NeedClientUpdateException {
  public:
    explicit RecommendedUpdateException(const std::string& message) : NeedClientUpdateException(message, false) {}
};

// The login server has answered with a ban. Its seconds left and its BAN_CODE are kept as they came.
class BanUserLoginException : public std::runtime_error {
  public:
    BanUserLoginException(const std::string& playerId, engine::Json leftTime, engine::Json code)
        : runtime_error("Ban user (" + playerId + ") try login..."), PlayerID(playerId), LeftTime(leftTime), Code(code) {}

    const std::string PlayerID;
    const engine::Json LeftTime, Code;
};

} // namespace game
