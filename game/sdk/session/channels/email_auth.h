// The publisher's own e-mail account as a sign-in channel.
#pragma once
#include "engine/data/json.h"
#include <functional>
#include <optional>

namespace CorvaneS {

struct EmailAuthResponse {
    int ResultCode = -1;
    std::string ResultMessage = "unknown";
    engine::Json ResultData = engine::Json::Object();
    // Masks the values of the result data.
    std::string ToString() const;
};

struct EmailAuthRequest {
    using ResponseDelegate = std::function<void(EmailAuthResponse)>;
    int Action = 0;
    engine::Json Param = engine::Json::Object();
    ResponseDelegate Callback;
    // Masks the values of the parameters.
    std::string ToString() const;
};

struct EmailAuthToken {
    std::string AccessToken;
    // The moment of expiry, in seconds since 1970.
    double ExpiresIn = 0;
    std::string UserKey;

    bool isValidUserKey() const;
    bool isExpired() const;
    bool isSessionValid() const;
    std::string ToString() const;
};

class EmailAuth {
  public:
    static constexpr int CHANNEL_CODE = 20;
    static constexpr const char* VERSION = "4.6.0.1.1";
    // Result codes
    static constexpr int SUCCESS = 0, CANCELED = 4;
    // Status texts
    static constexpr const char *NONE = "NONE", *DONE = "DONE", *WAIT = "WAIT", *EXPIRED = "EXPIRED";
    // Actions
    static constexpr int GET_USER = 11, SIGN_IN = 12, SEND_PASSWORD_CHANGE_EMAIL = 13, GET_EMAIL_STATUS = 14, GET_PROFILE = 15,
                         REFRESH_ACCESS_TOKEN = 16, SIGN_UP = 17, AUTHENTICATE = 21, ACCOUNT_SETTING = 22, SET_RECOVERY_EMAIL = 23;
    // Mail types
    static constexpr int MAIL_TYPE_REGISTRATION = 1, MAIL_TYPE_MODIFICATION = 2;

    // Starts an action and returns the native half's code; -1 where there is no native half, and -2 without a request.
    static int Execute(const std::optional<EmailAuthRequest>& request);
    // These two throw Internal::MalformedAnswer if the native half's text cannot be read.
    static engine::Json GetValues(const std::vector<std::string>& keys);
    static EmailAuthToken GetToken();
};

} // namespace CorvaneS
