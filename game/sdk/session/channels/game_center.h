// The game-center channel. No native half of this program has it, so every request fails at once with NOT_SUPPORTED.
#pragma once
#include "engine/render/sprite.h"
#include "game/sdk/session/result.h"
#include <optional>
#include <vector>

namespace CorvaneS {

// The numbers are part of the message format: SetObserveAuthStatusCallback reads the integer
// "authStatus" as this type, so 2 arrives as Logout. Renumbering would change what existing
// messages mean.
enum class GameCenterAuthStatus { Signed = 0, Changed = 1, Logout = 2 };

// ReadProfile builds this from a plain list of values, so it must stay an aggregate.
struct GameCenterProfile {
    using LoadProfileImageDelegate = std::function<void(Result, engine::Sprite)>;
    using LoadProfileThumbnailImageDelegate = LoadProfileImageDelegate;

    // The order matters to ReadProfile, which fills these by position.
    std::string PlayerID, GameCenterID, Nickname;

    // The delegate gets the refusal with an empty Sprite; the ids in this profile play no part.
    void LoadProfileImage(LoadProfileImageDelegate callback) const;
    void LoadProfileThumbnailImage(LoadProfileThumbnailImageDelegate callback) const;
    std::string ToString() const;
};

class GameCenter {
  public:
    static constexpr int CHANNEL_CODE = 6;
    // Must stay a compile-time constant, because the constexpr Feature in the source file takes
    // it.
    static constexpr const char* VERSION = "1.1.0.4000";
    using Profiles = std::optional<std::vector<GameCenterProfile>>;
    using RequestMyProfileDelegate = std::function<void(Result, std::optional<GameCenterProfile>)>;
    using RequestFriendsDelegate = std::function<void(Result, Profiles whoPlay, Profiles others)>;
    using AuthenticateDelegate = ResultDelegate;
    using ObserveAuthStatusDelegate = std::function<void(GameCenterAuthStatus)>;

    static void RequestMyProfile(RequestMyProfileDelegate callback);
    // The refusal passes std::nullopt for both lists, which a delegate can tell from an empty list
    // of friends.
    static void RequestFriends(RequestFriendsDelegate callback);
    static void Authenticate(AuthenticateDelegate callback);
    // Gives false in every case, as there is no channel to ask.
    static bool IsAuthenticated();
    static std::string PlayerID();
    static void OpenGameCenterApp();
    // The delegate has no Result to carry the refusal, so it is told Logout instead.
    static void ObserveAuthStatus(ObserveAuthStatusDelegate callback);
    static void ShowAuthenticationTryAlertView();
    static void SetIntervalTryAlertView(float interval);
    static void SetEnableAuthenticationView(bool enable);
};

// Reads the answers of a native half that has the channel. Each setter returns a handler number, or 0 without a delegate.
class GameCenterCallback {
  public:
    static int SetRequestMyProfileCallback(GameCenter::RequestMyProfileDelegate callback);
    static int SetRequestFriendsCallback(GameCenter::RequestFriendsDelegate callback);
    static int SetAuthenticateCallback(GameCenter::AuthenticateDelegate callback);
    static int SetObserveAuthStatusCallback(GameCenter::ObserveAuthStatusDelegate callback);
    static int SetLoadProfileImageCallback(GameCenterProfile::LoadProfileImageDelegate callback);
    static int SetLoadProfileThumbnailImageCallback(GameCenterProfile::LoadProfileThumbnailImageDelegate callback);
};

} // namespace CorvaneS
