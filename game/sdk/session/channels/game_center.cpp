/*
 * Refuses game-center calls where the channel is absent, and decodes the messages of a native half
 * that has it. A request on GameCenter or GameCenterProfile logs itself and hands its delegate a
 * refusal, with the empty values that the delegate's signature needs. The GameCenterCallback
 * setters take the other path: each joins a delegate and its readers with Respond and registers
 * the handler with CallbackManager. A picture arrives as the name of a file in the cache folder,
 * which ReadTexture turns into a sprite.
 */
#include "game/sdk/session/channels/game_center.h"
#include "engine/data/files.h"
#include "game/sdk/session/bridge/feature.h"
#include <algorithm>

namespace CorvaneS {

using namespace Internal;
using DicExtension::GetString;

constexpr Feature feature{.Name = "GameCenter", .Version = GameCenter::VERSION, .IsAbsent = true};
// Limit in pixels for each side of a decoded or blank picture. A blank one thus takes at most 2048
// * 2048 * 4 = 16,777,216 bytes.
constexpr int MaxPictureSide = 2048;

// The fields are filled by position, so the keys must keep the order in which GameCenterProfile
// declares its strings. All are texts, so a swap would still compile.
static GameCenterProfile ReadProfile(const Json& profile) {
    return {GetString(profile, "playerId"), GetString(profile, "gameCenterId"), GetString(profile, "nickname")};
}

// The name comes from outside, so only a file that lies directly in the cache folder is read.
static std::optional<std::string> ReadCachedFile(const std::string& name) {
    if (name.empty() || name.find('/') != name.npos) return std::nullopt;
    std::optional<std::string> path = JoinSafely(Stage::Settings().data + "/cache", name);
    return path ? ReadFile(*path) : std::nullopt;
}

static Sprite BlankPicture(int width, int height) {
    // The size comes from the message and may be zero, negative or huge. A size of 0 by 5000
    // becomes 1 by 2048, which needs 1 * 2048 * 4 = 8192 bytes.
    Pixels blank{.width = std::clamp(width, 1, MaxPictureSide), .height = std::clamp(height, 1, MaxPictureSide)};
    // The cast comes first so that the whole product is computed in size_t and not in int.
    blank.rgba.resize(size_t(blank.width) * blank.height * 4);
    return Sprite::Of(std::move(blank));
}

// A missing file gives no texture, and one that cannot be used gives a blank one.
static Sprite ReadTexture(const CallbackMessage& message) {
    std::string name = message.GetString("imageFileName");
    int width = message.GetInt("imageWidth");
    int height = message.GetInt("imageHeight");
    std::optional<std::string> bytes = ReadCachedFile(name);
    if (!bytes) return {};
    try {
        Pixels pixels = ReadPicture(*bytes);
        // This compares the decoded picture's own size, while the blank takes the size that the
        // message gave. A 4096 by 16 picture announced as 64 by 64 becomes a blank of 64 by 64.
        if (std::max(pixels.width, pixels.height) > MaxPictureSide) return BlankPicture(width, height);
        Log::Debug("Texture load success!");
        return Sprite::Of(std::move(pixels));
    } catch (const PictureError&) {
        // Only a PictureError ends in a blank picture; other exceptions pass on to the caller.
        return BlankPicture(width, height);
    }
}

void GameCenterProfile::LoadProfileImage(LoadProfileImageDelegate callback) const {
    Log::Debug("[GameCenterProfile] LoadProfileImage");
    RefuseAbsentChannel(feature, callback, Sprite());
}

void GameCenterProfile::LoadProfileThumbnailImage(LoadProfileThumbnailImageDelegate callback) const {
    Log::Debug("[GameCenterProfile] LoadProfileThumbnailImage");
    RefuseAbsentChannel(feature, callback, Sprite());
}

std::string GameCenterProfile::ToString() const {
    return Format("[GameCenterProfile] PlayerId({0}), GameCenterId({1}), nickname({2})", PlayerID, GameCenterID, Nickname);
}

void GameCenter::RequestMyProfile(RequestMyProfileDelegate callback) {
    feature.Trace("RequestMyProfile");
    RefuseAbsentChannel(feature, callback, std::nullopt);
}

void GameCenter::RequestFriends(RequestFriendsDelegate callback) {
    feature.Trace("RequestFriends");
    RefuseAbsentChannel(feature, callback, std::nullopt, std::nullopt);
}

void GameCenter::Authenticate(AuthenticateDelegate callback) {
    feature.Trace("Authenticate");
    RefuseAbsentChannel(feature, callback);
}

bool GameCenter::IsAuthenticated() {
    IgnoreAbsentChannel(feature, "IsAuthenticated");
    return false;
}

std::string GameCenter::PlayerID() {
    IgnoreAbsentChannel(feature, "PlayerID");
    return "";
}

void GameCenter::ObserveAuthStatus(ObserveAuthStatusDelegate callback) {
    feature.Trace("ObserveAuthStatus");
    // This delegate takes no Result, so the refusal is told as the status Logout. The test for a
    // delegate is needed because calling an empty std::function throws.
    if (feature.TraceNotSupported() && callback) callback(GameCenterAuthStatus::Logout);
}

void GameCenter::OpenGameCenterApp() { IgnoreAbsentChannel(feature, "OpenGameCenterApp"); }

void GameCenter::ShowAuthenticationTryAlertView() { IgnoreAbsentChannel(feature, "ShowAuthenticationTryAlertView"); }

void GameCenter::SetIntervalTryAlertView(float interval) { IgnoreAbsentChannel(feature, Format("SetIntervalTryAlertView {0}", interval)); }

void GameCenter::SetEnableAuthenticationView(bool) { IgnoreAbsentChannel(feature, "SetEnableAuthenticationView"); }

int GameCenterCallback::SetRequestMyProfileCallback(GameCenter::RequestMyProfileDelegate callback) {
    return CallbackManager::AddHandler(
        Respond("[GameCenterCallback] RequestMyProfileCallback: ", callback, ReadResult, ObjectMember("gameCeterProfile", ReadProfile)));
}

int GameCenterCallback::SetRequestFriendsCallback(GameCenter::RequestFriendsDelegate callback) {
    // The readers stand in the order of the delegate's parameters: the result, whoPlay, then
    // others. Both lists have the same type, so the compiler would not notice a swap.
    return CallbackManager::AddHandler(Respond("[GameCenterCallback] RequestFriendsCallback: ", callback, ReadResult,
                                               ListMember("appFriendProfileList", ReadProfile),
                                               ListMember("nonAppFriendProfileList", ReadProfile)));
}

int GameCenterCallback::SetAuthenticateCallback(GameCenter::AuthenticateDelegate callback) {
    return CallbackManager::AddHandler(Respond("[GameCenterCallback] AuthenticateCallback: ", callback, ReadResult));
}

int GameCenterCallback::SetObserveAuthStatusCallback(GameCenter::ObserveAuthStatusDelegate callback) {
    // There is no ReadResult here, because the delegate expects the status alone.
    return CallbackManager::AddHandler(
        Respond("[GameCenterCallback] ObserveAuthStatusCallback: ", callback, IntMember<GameCenterAuthStatus>("authStatus")));
}

int GameCenterCallback::SetLoadProfileImageCallback(GameCenterProfile::LoadProfileImageDelegate callback) {
    // ReadTexture reads the whole message, since it needs the file name and both sizes, where
    // ObjectMember is bound to one key.
    return CallbackManager::AddHandler(Respond("[GameCenterCallback] LoadProfileImageCallback: ", callback, ReadResult, ReadTexture));
}

int GameCenterCallback::SetLoadProfileThumbnailImageCallback(GameCenterProfile::LoadProfileThumbnailImageDelegate callback) {
    return CallbackManager::AddHandler(
        Respond("[GameCenterCallback] LoadProfileThumbnailImageCallback: ", callback, ReadResult, ReadTexture));
}

} // namespace CorvaneS
