// The desktop half of the channels and of the services that need a credential.
#include "game/sdk/session/channels.h"
#include "game/sdk/desktop/local_session.h"
#include "game/sdk/desktop/native_half.h"
#include "game/sdk/desktop/panel.h"

namespace CorvaneS::Desktop {

// A desktop has nobody to check a foreign credential with, no session cipher and no profile service.
static void ProvideCredentialServices() {
    BridgeClass auth("Auth", "qtx_auth_");
    auth.Refuses({"fetchLinkedStateWithCredential", "linkWithCredential", "loadWithCredential"});
    // The record is fetched at each call, so the answer follows a change of player.
    auth.On("getCurrentPlayer", [] { return LocalSession::Instance().PlayerRecord().Print(); });
    BridgeClass("Cipher", "qtx_cipher_").Ignores({"encrypt", "decrypt"});

    BridgeClass profile("Profile", "qtx_profile_");
    profile.Ignores({"setCharacterID"});
    profile.Refuses({"setPlayerIDTag", "setCharacterIDTag", "requestMyPlayerIDTag", "requestMyCharacterIDTag"});
}

// Only ACCOUNT_SETTING opens the panel, and the answer then waits for the player's choice,
// whatever it is. Other actions skip the panel and report NotSupported in a response of the same
// shape, so both paths end with an answer to the handler.
static Async<> ExecuteEmailAction(int action, int handler) {
    bool isSupported = action == EmailAuth::ACCOUNT_SETTING;
    if (isSupported) co_await Panel::Open("SdkEmail")->Choice();
    Result result = isSupported ? Result::Success() : NotSupported();
    Json response = Json::Object({{"resultCode", result.Code}, {"resultMessage", result.Message}, {"resultData", Json::Object()}});
    NativeHalf::Answer(handler, Json::Object({{"response", response}}));
}

static void ProvideEmail() {
    BridgeClass email("EmailAuth", "qtx_emailauth_");
    email.On("execute", [](Request request) {
        NativeHalf::Instance().RunWhileAlive(ExecuteEmailAction(request.Int(0), request.Handler()));
        // This code only says that the request was accepted. The real outcome is the resultCode
        // sent to the handler, so an unsupported action also returns SUCCESS here.
        return EmailAuth::SUCCESS;
    });
    email.Returns("getValues", std::string("{}"));
    // The fields are present but hold nothing, so a caller that parses the text finds a null token
    // instead of a missing entry.
    email.Returns("getToken", std::string(R"({"accessToken":null,"expiresIn":0,"userKey":null})"));
}

void ProvideChannels() {
    ProvideCredentialServices();
    ProvideEmail();

    BridgeClass facebook("Facebook", "");
    // This is the one Facebook call passed on to LocalSession, with the request's first argument
    // as text.
    facebook.On("onSignIn", [](Request request) { LocalSession::Instance().OnFacebookSignIn(request.Text(0)); });
    facebook.Ignores({"onAutoSignIn", "onSignOut"});
    facebook.Refuses({"requestProfiles"});

    BridgeClass google("Google", "qtx_google_");
    // The getter and the setter share one value, which starts as false; nothing here acts on it.
    google.Stores("getAddPlusScope", "setAddPlusScope", false);
    google.Refuses({"authenticate", "requestMyProfile", "requestFriends"});

    BridgeClass twitter("Twitter", "qtx_twitter_");
    twitter.Refuses({"requestMyProfile"});
    // The text is a valid JSON object without entries, so it can be parsed like a filled one.
    twitter.Returns("getValues", std::string("{}"));
}

} // namespace CorvaneS::Desktop
