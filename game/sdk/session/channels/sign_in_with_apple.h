// The Sign in with Apple channel. No native half of this program has it, so every request fails at once with NOT_SUPPORTED.
#pragma once
#include "game/sdk/session/result.h"
#include <optional>
#include <vector>

namespace CorvaneS {

class SignInWithApple {
  public:
    static constexpr int CHANNEL_CODE = 26;
    static constexpr const char* VERSION = "1.0.0.4401.1";
    using AuthenticateDelegate = ResultDelegate;
    using CredentialStateForUserIDDelegate = std::function<void(Result, int credentialState)>;

    static void Authenticate(AuthenticateDelegate callback);
    static void GetCredentialStateForUserID(std::string userID, CredentialStateForUserIDDelegate callback);
    static void SetRequestedScopes(const std::vector<std::string>& requestedScopes);
    static std::optional<std::vector<std::string>> RequestedScopes();
    static std::string UserID();
};

// Reads the answers of a native half that has the channel. Each setter returns a handler number, or 0 without a delegate.
class SignInWithAppleCallback {
  public:
    static int SetAuthenticateCallback(SignInWithApple::AuthenticateDelegate callback);
    static int SetCredentialStateForUserIDCallback(SignInWithApple::CredentialStateForUserIDDelegate callback);
};

} // namespace CorvaneS
