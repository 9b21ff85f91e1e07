// Signs the player in with an account of a social network.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

struct SocialAnswer {
    bool cancelled = false;
    // Says what went wrong. It is empty on success.
    std::string failure;
    // Holds the JSON answer to a query.
    std::string text;
};

// Every operation completes later, even when it fails.
class SocialSignIn : public Singleton<SocialSignIn> {
  public:
    static std::unique_ptr<SocialSignIn> Create();
    virtual Async<bool> Start() = 0;
    virtual bool IsStarted() const = 0;
    virtual Async<SocialAnswer> SignIn(std::vector<std::string> permissions) = 0;
    virtual Async<SocialAnswer> Refresh() = 0;
    virtual Async<SocialAnswer> Ask(std::string path) = 0;
    virtual void SignOut() = 0;

    // Tells the network's analytics that the game has been opened.
    virtual void ActivateApp() {}

    // Both are set while the player is signed in.
    std::string user, token;
    bool logsAppEvents = false, collectsAdvertiserId = false;
    // Raised with false when the network's own screen covers the game, and with true when it has gone.
    Event<bool> gameShown;
};

} // namespace engine
