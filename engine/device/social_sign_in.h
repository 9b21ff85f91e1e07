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
    std::string User, Token; // while signed in
};

} // namespace engine
