#include "game/sdk/session/result.h"
#include "engine/text/format.h"

namespace CorvaneS {

Result::Result(std::string domain, int code, std::string message)
    : Result(std::move(domain), code, code == SUCCESS ? 0 : -1, std::move(message)) {}

Result::Result(std::string domain, int code, int detailCode, std::string message)
    : Domain(std::move(domain)), Code(code), DetailCode(detailCode), Message(std::move(message)) {}

Result Result::Success() { return {CORVANES_DOMAIN, SUCCESS, "Success."}; }

Result Result::Failure(int code, std::string message) { return {CORVANES_DOMAIN, code, std::move(message)}; }

std::string Result::ToString() const {
    return engine::Format("[Result] Domain({0}), Code(0x{1:X8}), DetailCode({2}), Message({3})", Domain, Code, DetailCode, Message);
}

} // namespace CorvaneS
