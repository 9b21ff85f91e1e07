/*
 * Forwards Twitter profile and value requests to the native half. The profile comes back later
 * through a handler made by Respond, while GetValues waits for its answer and returns it.
 */
#include "game/sdk/session/channels/twitter.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;
using DicExtension::GetString;

static constexpr Feature feature{.Name = "Twitter", .Version = Twitter::VERSION};

// Filled by position, so the keys must follow the order of the fields in TwitterProfile.
static TwitterProfile ReadProfile(const Json& profile) {
    return {GetString(profile, "playerId"), GetString(profile, "twitterId"), GetString(profile, "nickname"),
            GetString(profile, "profileImageURL"), GetString(profile, "formattedScreenName")};
}

std::string TwitterProfile::ToString() const {
    return Format("[TwitterProfile] PlayerID({0}), TwitterID({1}), Nickname({2}), ProfileImageURL({3}), formattedScreenName({4})", PlayerID,
                  TwitterID, Nickname, ProfileImageURL, FormattedScreenName);
}

void Twitter::RequestMyProfile(RequestMyProfileDelegate callback) {
    feature.Trace("RequestMyProfile");
    feature.Ask("qtx_twitter_requestMyProfile", {},
                Respond("[TwitterCallback] RequestMyProfileCallback: ", callback, ReadResult, ObjectMember("twitterProfile", ReadProfile)));
}

Json Twitter::GetValues(const std::vector<std::string>& keys) {
    feature.Trace("GetValues");
    // The keys travel as one text that holds a printed JSON list, not as one argument per key. The
    // answer is a text too and is parsed here.
    return Json::Parse(feature.Get<std::string>("qtx_twitter_getValues", {Utils::ListOf(keys).Print()}));
}

} // namespace CorvaneS
