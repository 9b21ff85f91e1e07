/*
 * Forwards Google sign-in calls to the native half by operation name. Each call is traced before
 * it is passed on. The scope switch is set and read directly, while the other requests give Ask a
 * handler made by Respond, which reads the answer and passes the values to the delegate.
 */
#include "game/sdk/session/channels/google.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;
using DicExtension::GetString;

static constexpr Feature feature{.Name = "Google", .Version = Google::VERSION};

// Filled by position, so the keys must follow the order of the fields in GoogleProfile.
static GoogleProfile ReadProfile(const Json& profile) {
    return {GetString(profile, "playerId"), GetString(profile, "googleId"), GetString(profile, "nickname"),
            GetString(profile, "profileImageUrl")};
}

std::string GoogleProfile::ToString() const {
    return Format("[GoogleProfile] PlayerId({0}), GoogleId({1}), Nickname({2}), ProfileImageUrl({3})", PlayerID, GoogleID, Nickname,
                  ProfileImageUrl);
}

void Google::SetAddPlusScope(bool add) {
    feature.Trace("SetAddPlusScope");
    feature.Call("qtx_google_setAddPlusScope", {add});
}

bool Google::GetAddPlusScope() {
    feature.Trace("GetAddPlusScope");
    return feature.Get<bool>("qtx_google_getAddPlusScope");
}

void Google::Authenticate(AuthenticateDelegate callback) {
    feature.Trace("Authenticate");
    feature.Ask("qtx_google_authenticate", {}, Respond("[GoogleCallback] AuthenticateCalblack: ", callback, ReadResult));
}

void Google::RequestMyProfile(RequestMyProfileDelegate callback) {
    feature.Trace("RequestMyProfile");
    feature.Ask("qtx_google_requestMyProfile", {},
                Respond("[GoogleCallback] RequestMyProfileCalblack: ", callback, ReadResult, ObjectMember("googleProfile", ReadProfile)));
}

void Google::RequestFriends(RequestFriendsDelegate callback) {
    feature.Trace("RequestFriends");
    // The first list becomes whoPlay and the second others. They share a type, so only this order
    // keeps them apart.
    feature.Ask("qtx_google_requestFriends", {},
                Respond("[GoogleCallback] RequestFriendsCallback: ", callback, ReadResult, ListMember("appFriendProfileList", ReadProfile),
                        ListMember("nonAppFriendProfileList", ReadProfile)));
}

} // namespace CorvaneS
