// How questions to the player fail.
#pragma once
#include <stdexcept>

namespace game {

class PopupException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class UserCancelException : public PopupException { // the player has refused
  public:
    explicit UserCancelException(const char* message = "User select cancel!") : PopupException(message) {}
};

} // namespace game
