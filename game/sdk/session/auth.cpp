/*
 * Sends a credential to the native half to query, link or load a player, and reads the current
 * player. The three credential calls return nothing: each turns its delegate into a handler with
 * Respond, and the outcome reaches the delegate through that handler. GetCurrentPlayer instead
 * gets its answer directly and returns it.
 */
#include "game/sdk/session/auth.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "Auth"};

std::string Credential::ToString() const {
    return Format("[Credential] ChannelCode({0}), ChannelKey({1}), UserID({2}), AuthParams({3})", ChannelCode, Utils::Mask, UserID,
                  Utils::MaskedEntries(AuthParams));
}

// The three credential calls share this list, which fixes the order of their arguments. The
// channel key goes out as it is here, unlike in ToString, which masks it.
static Feature::Arguments ArgumentsOf(const Credential& credential) {
    return {credential.ChannelCode, credential.ChannelKey, credential.UserID, Utils::ToJsonOrNull(credential.AuthParams)};
}

void Auth::FetchLinkedStateWithCredential(const Credential& credential, FetchLinkedStateDelegate callback) {
    feature.Trace("FetchLinkedStateWithCredential");
    // An absent or null "player" gives no value, so the delegate can tell that no player came from
    // a player whose fields are empty.
    auto readPlayer = [](const CallbackMessage& message) { return message.GetObject<Player>("player"); };
    // The readers stand in the order of the delegate's parameters: the result, the linked state,
    // then the optional player.
    feature.Ask(
        "qtx_auth_fetchLinkedStateWithCredential", ArgumentsOf(credential),
        Respond("[AuthCallback] FetchLinkedStateDelegate: ", callback, ReadResult, IntMember<LinkedState>("linkedState"), readPlayer));
}

void Auth::LinkWithCredential(const Credential& credential, LinkDelegate callback) {
    feature.Trace("LinkWithCredential");
    feature.Ask("qtx_auth_linkWithCredential", ArgumentsOf(credential), Respond("[AuthCallback] LinkDelegate: ", callback, ReadResult));
}

void Auth::LoadWithCredential(const Credential& credential, LoadDelegate callback) {
    feature.Trace("LoadWithCredential");
    feature.Ask("qtx_auth_loadWithCredential", ArgumentsOf(credential), Respond("[AuthCallback] LoadDelegate: ", callback, ReadResult));
}

Player Auth::GetCurrentPlayer() {
    feature.Trace("GetCurrentPlayer");
    // This has to come before the query, since without a native half there is no text to parse.
    if (!feature.IsNative()) return {};
    Player player = Json::Parse(feature.Get<std::string>("qtx_auth_getCurrentPlayer")).As<Player>();
    Log::Debug(player.ToString());
    return player;
}

} // namespace CorvaneS
