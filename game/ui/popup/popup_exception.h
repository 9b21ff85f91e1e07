// How questions to the player fail.
#pragma once
#include <stdexcept>

namespace game {

class PopupException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

// The player has refused a question.
class UserCancelException : public PopupException {
  public:
    explicit UserCancelException(const char* message = "User select cancel!") : PopupException(message) {}
};

} // namespace game
