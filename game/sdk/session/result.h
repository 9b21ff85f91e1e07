// The outcome of one SDK operation.
#pragma once
#include <functional>
#include <string>

namespace CorvaneS {

class Result {
  public:
    static constexpr const char* CORVANES_DOMAIN = "CORVANES_DOMAIN";
    static constexpr const char* KAKAO_DOMAIN = "KAKAO_DOMAIN";
    static constexpr const char* GOOGLEPLUS_DOMAIN = "GOOGLEPLUS_DOMAIN";
    static constexpr const char* FACEBOOK_DOMAIN = "FACEBOOK_DOMAIN";
    static constexpr const char* NAVER_DOMAIN = "NAVER_DOMAIN";
    static constexpr const char* MSDK_DOMAIN = "MSDK_DOMAIN";
    static constexpr const char* APPLE_GAMECENTER_DOMAIN = "APPLE_GAMECENTER_DOMAIN";

    // A code has a group in its upper 16 bits and a running number in its lower 16 bits.
    static constexpr int SUCCESS = 0;
    static constexpr int UNKNOWN = 0x10001;
    static constexpr int SERVICE = 0x10002;
    static constexpr int NETWORK_UNAVAILABLE = 0x10003;
    static constexpr int TIMEOUT = 0x10004;
    static constexpr int USER_CANCELED = 0x20001;
    static constexpr int INVALID_TOKEN = 0x20002;
    static constexpr int NOT_AUTHENTICATED = 0x30001;
    static constexpr int INVALID_PARAM = 0x30002;
    static constexpr int NOT_SUPPORTED = 0x30003;
    static constexpr int PERMISSION = 0x30004;
    static constexpr int JSON_PARSING_FAIL = 0x30005;
    static constexpr int IN_PROGRESS = 0x30006;
    static constexpr int CONNECT_CHANNEL_OPTION_CHANNEL_CONNECTION_MODIFIED = 0x50001;
    static constexpr int CONNECT_CHANNEL_OPTION_USED_CHANNELID = 0x50002;
    static constexpr int CONNECT_CHANNEL_OPTION_NEW_CHANNELID = 0x50003;
    static constexpr int OTP_IS_NOT_VALID = 0x60001;
    static constexpr int OTP_WAS_EXPIRED = 0x60002;
    static constexpr int OTP_INPUT_RESTRICT = 0x60003;
    static constexpr int DISABLE_AUTHENTICATED = 0x70001;
    static constexpr int EXCEPTION = 0x100001;
    static constexpr int CLIENT_ERROR = 0x100002;
    static constexpr int SERVER_ERROR = 0x100003;
    static constexpr int NETWORK_ERROR = 0x100004;
    static constexpr int PLAYERID_MOVED = -101104;

    // These are values of DetailCode.
    static constexpr int DETAIL_PLAYERID_MOVED = -101104;
    static constexpr int DETAIL_USED_CHANNELID = -102101;
    static constexpr int DETAIL_NEW_CHANNELID = -102102;
    static constexpr int DETAIL_OTP_WAS_EXPIREXD = -105100;
    static constexpr int DETAIL_OTP_INPUT_RESTRICTED = -105101;
    static constexpr int DETAIL_OTP_INVALID = -105102;

    Result() = default;
    // The detail code is 0 for a success and -1 for a failure.
    Result(std::string domain, int code, std::string message);
    Result(std::string domain, int code, int detailCode, std::string message);
    // These make results in the publisher's own domain.
    static Result Success();
    static Result Failure(int code, std::string message);

    bool IsSuccess() const { return Code == SUCCESS; }

    std::string ToString() const;

    std::string Domain;
    int Code = SUCCESS;
    int DetailCode = 0;
    std::string Message;
};

// Receives the answer of an operation that reports a result only. An answer without a result arrives as the failure UNKNOWN.
using ResultDelegate = std::function<void(Result)>;

} // namespace CorvaneS
