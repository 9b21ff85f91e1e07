/*
 * Refuses Sign in with Apple calls where the channel is absent, and registers readers for a native
 * half that has it. Requests with a delegate answer through RefuseAbsentChannel, and the other
 * calls only note that they were ignored. The SignInWithAppleCallback setters work apart from
 * these and turn messages into delegate calls.
 */
#include "game/sdk/session/channels/sign_in_with_apple.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "SignInWithApple", .Version = SignInWithApple::VERSION, .IsAbsent = true};
// Fills the delegate's state parameter in a refusal, where no state was read.
static constexpr int NoCredentialState = -1;

void SignInWithApple::Authenticate(AuthenticateDelegate callback) {
    feature.Trace("Authenticate");
    RefuseAbsentChannel(feature, callback);
}

// The user ID has no name here because a refusal does not depend on it.
void SignInWithApple::GetCredentialStateForUserID(std::string, CredentialStateForUserIDDelegate callback) {
    feature.Trace("GetCredentialStateForUserID");
    RefuseAbsentChannel(feature, callback, NoCredentialState);
}

void SignInWithApple::SetRequestedScopes(const std::vector<std::string>&) { IgnoreAbsentChannel(feature, "SetRequestedScopes"); }

std::optional<std::vector<std::string>> SignInWithApple::RequestedScopes() {
    IgnoreAbsentChannel(feature, "RequestedScopes");
    // No value, rather than an empty list, which would read as a request for no scopes.
    return std::nullopt;
}

std::string SignInWithApple::UserID() {
    IgnoreAbsentChannel(feature, "UserID");
    return "";
}

int SignInWithAppleCallback::SetAuthenticateCallback(SignInWithApple::AuthenticateDelegate callback) {
    return CallbackManager::AddHandler(Respond("[SignInWithAppleCallback] AuthenticateCallback: ", callback, ReadResult));
}

int SignInWithAppleCallback::SetCredentialStateForUserIDCallback(SignInWithApple::CredentialStateForUserIDDelegate callback) {
    return CallbackManager::AddHandler(
        Respond("[SignInWithAppleCallback] CredentialStateForUserIDCallback: ", callback, ReadResult, IntMember("credentialState")));
}

} // namespace CorvaneS
