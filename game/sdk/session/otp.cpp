#include "game/sdk/session/otp.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using Internal::Utils::Mask;

std::string OTPAuthenticationHistory::ToString() const {
    return Format("[OTPAuthenticationHistory] GameCode({0}), PlayerId({1}), CreationDate({2})", GameCode, PlayerID, CreationData);
}

std::string OTPInfo::ToString() const {
    std::string list;
    if (OTPAuthenticationHistoryList)
        for (const OTPAuthenticationHistory& history : *OTPAuthenticationHistoryList)
            list += (list.empty() ? "" : ", ") + history.ToString();
    return Format("[OTPInfo] otp({0}), PlayerId({1}), Region({2}), otpAuthenticationHistoryList({3})", Mask, PlayerID, Region, list);
}

std::string RestrictOTPInput::ToString() const {
    return Format("[RestrictOTPInput] FailCount({0}), RetryDateTime({1})", FailCount, RetryDateTime);
}

} // namespace CorvaneS
