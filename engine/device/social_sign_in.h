// An account of a social network, used to sign in.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace engine {

struct SocialAnswer {
    bool Cancelled = false;
    std::string Failure; // none: ""
    std::string Text; // of a question: JSON
};

class SocialSignIn : public Singleton<SocialSignIn> { // everything answers later, also when it fails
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

    std::string User, Token; // while signed in
    bool LogsAppEvents = false, CollectsAdvertiserId = false;
    // Raised with false when the network's own screen covers the game, and with true when it has gone.
    Event<bool> GameShown;
};

} // namespace engine
