// A failure of the client's own, with the code that its popup shows.
#pragma once
#include <stdexcept>
#include <string>

namespace game {

enum class ERROR_CODE;

class CommonClientException : public std::runtime_error {
  public:
    explicit CommonClientException(ERROR_CODE code, std::string extraCode = "");
    ERROR_CODE Code;
    // An additional code, in practice the HTTP status of a failed download. It may be empty.
    std::string ExtraCode;
};

} // namespace game
