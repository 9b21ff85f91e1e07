// The records of one-time passwords, with which a player moves to another device.
#pragma once
#include <optional>
#include <string>
#include <vector>

namespace CorvaneS {

struct OTPAuthenticationHistory {
    std::string GameCode, PlayerID;
    // The date, as the service writes it.
    std::string CreationData;
    std::string ToString() const;
};

using OTPHistoryList = std::optional<std::vector<OTPAuthenticationHistory>>;

struct OTPInfo {
    std::string OTP, PlayerID, Region;
    OTPHistoryList OTPAuthenticationHistoryList;
    std::string ToString() const;
};

// Tells how often a wrong password was entered, and when the next try is allowed.
struct RestrictOTPInput {
    int FailCount = 0;
    std::string RetryDateTime;
    std::string ToString() const;
};

} // namespace CorvaneS
