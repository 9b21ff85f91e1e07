// Tells the server of an invitation link that has opened the game, once the lobby and the tutorial allow it.
#pragma once
#include "game/app/core/singleton_mono.h"
#include "game/social/deep_link_source.h"
#include <map>

namespace game {

class DeepLinkManager : public SingletonMono<DeepLinkManager, Forgets::AtRestart> {
    COMPONENT(DeepLinkManager)
  public:
    static constexpr const char *HOST_FOR_INVITE_FRIENDS = "enterroom", *KEY_FOR_PID = "Pid";

    // The lobby allows invitations at the end of its sequence, and a restart holds them back again.
    static void CanProcess(bool isAllowed);

    void OnRestart() { CanProcess(false); }

    // Holds invitations back while the tutorial has not come far enough, and releases them otherwise.
    static void TutorialCheck();
    // Returns the inviter's player id from the pending link, or an empty text.
    std::string GetInviteFriends();
    // Reads a query such as "Pid=1&x=2". Of a repeated key, the first value counts.
    static std::map<std::string, std::string> Parse(std::string_view query);

  private:
    void OnPause(bool paused) override { SetCondition(isPaused, paused); }

    void SetCondition(bool& condition, bool value);
    Async<> SetFriendWithInvitePid();

    std::unique_ptr<IDeepLinkManager> manager = IDeepLinkManager::Create();
    bool isPaused = false, canProcess = false, isTutorialCheck = true;
};

} // namespace game
