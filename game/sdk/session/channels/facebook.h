// The Facebook channel. Its login runs in the client, through engine::SocialSignIn, at the request of the native module.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/data/json.h"
#include "engine/render/sprite.h"
#include "game/sdk/session/result.h"

namespace CorvaneS {

class ZQFacebookObject;

struct FacebookProfile {
    std::string PlayerID, FacebookID, Name;

    // These return the empty text for a profile without a Facebook id.
    std::string ProfileImageURL() const { return GetProfileImageURL(false); }

    std::string ProfileThumbnailImageURL() const { return GetProfileImageURL(true); }

    std::string GetProfileImageURL(bool isThumbnail) const;
    std::string ToString() const;
};

class Facebook {
  public:
    static constexpr int CHANNEL_CODE = 1;
    using TextMap = engine::OrderedMap<std::string, std::string>;
    using RequestProfilesDelegate = std::function<void(Result, std::optional<TextMap>)>;
    using RequestMyProfileDelegate = std::function<void(Result, FacebookProfile)>;
    using RequestFriendsDelegate = std::function<void(Result, std::vector<FacebookProfile>)>;
    using RequestInvitersDelegate = RequestFriendsDelegate;
    using InviteFriendsDelegate = std::function<void(Result, std::vector<std::string> facebookIds)>;
    using DeleteInvitersDelegate = ResultDelegate;
    using PostPhotoDelegate = ResultDelegate;
    using PostStatusUpdateDelegate = ResultDelegate;

    // Makes the Facebook object. Returns false if there is one already.
    static bool CreateGameObject();
    // Returns null until CreateGameObject has been called.
    static engine::Ref<ZQFacebookObject> facebookObject();
    static void RequestProfiles(const std::vector<std::string>& profiles, RequestProfilesDelegate callback);

    // The remaining operations are deprecated, and answer NOT_SUPPORTED at once.
    static void RequestMyProfile(RequestMyProfileDelegate callback);
    static void RequestFriends(RequestFriendsDelegate callback);
    static void RequestInviters(RequestInvitersDelegate callback);
    static void InviteFriends(std::string message, std::string title, InviteFriendsDelegate callback);
    static void DeleteInviters(const std::vector<std::string>& facebookIdList, DeleteInvitersDelegate callback);
    static void PostPhoto(std::string message, engine::Sprite texture, PostPhotoDelegate callback);
    static void PostStatusUpdate(std::string message, std::string name, std::string picture, std::string link, std::string caption,
                                 std::string description, PostStatusUpdateDelegate callback);
    static void PostStatusUpdate(std::string name, std::string picture, std::string link, std::string caption, std::string description,
                                 const TextMap& extras, PostStatusUpdateDelegate callback);
    static void AddPermissions(const std::vector<std::string>& permissions);
};

// Receives the native module's requests, drives the social SDK and reports each outcome back.
class ZQFacebookObject : public engine::Component {
    COMPONENT(ZQFacebookObject)
  public:
    static constexpr const char* VERSION = "4.6.0.1.1";
    static constexpr const char* ObjectName = "ZQFBGameObject";

    // Connects to the native module. Reports made before the first call are dropped.
    void Initialize();
    void RequestProfiles(const std::vector<std::string>& profiles, Facebook::RequestProfilesDelegate callback);

    // The native module calls these three by name.
    engine::Async<> AutoSignIn();
    engine::Async<> SignIn();
    void SignOut();

  private:
    engine::Async<> RequestIDsForBusiness();
    void CallbackOnAutoSignIn(const engine::Json& param) const;
    void CallbackOnSignIn(const engine::Json& param) const;
    void Report(std::string_view operation, const engine::Json& param) const;

    bool isInitialized = false;
};

} // namespace CorvaneS
