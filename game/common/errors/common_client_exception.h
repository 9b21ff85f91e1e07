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
    std::string ExtraCode; // in practice the HTTP status of a failed download; none: ""
};

} // namespace game
