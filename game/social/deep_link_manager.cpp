/*
 * Holds an invitation back until three conditions agree: the game is not paused, the lobby allows
 * it and the tutorial has come far enough. A change to one of them that leaves the way open reads
 * the pending link, takes the inviter's id from its query and sends it to the server.
 */
#include "game/social/deep_link_manager.h"
#include "engine/text/utf.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/social/packets.h"
#include "game/tutorial/tutorial_manager.h"
#include <utility>

namespace game {

DESCRIBE(DeepLinkManager, Component);

void DeepLinkManager::CanProcess(bool isAllowed) {
    if (Ref<DeepLinkManager> links = Instance()) links->SetCondition(links->canProcess, isAllowed);
}

void DeepLinkManager::TutorialCheck() {
    bool isTooEarly = TutorialManager::Instance().CurrentStep < TutorialSteps::Gacha;
    if (Ref<DeepLinkManager> links = Instance()) links->SetCondition(links->isTutorialCheck, isTooEarly);
}

void DeepLinkManager::SetCondition(bool& condition, bool value) {
    // A repeated value ends here, so only a real change looks for a link. Coming back from a pause
    // is such a change.
    if (std::exchange(condition, value) == value) return;
    if (!isPaused && canProcess && !isTutorialCheck) RunWhileAlive(SetFriendWithInvitePid());
}

Async<> DeepLinkManager::SetFriendWithInvitePid() {
    CS_FRIEND_DEEP_LINK request{.t_pid = GetInviteFriends()};
    if (request.t_pid.empty()) co_return;
    // The link store has forgotten the link by now, so a refused request is not repeated.
    co_await IsGranted(Send(request));
}

std::string DeepLinkManager::GetInviteFriends() { return manager ? Parse(manager->GetDeepLink(HOST_FOR_INVITE_FRIENDS))[KEY_FOR_PID] : ""; }

std::map<std::string, std::string> DeepLinkManager::Parse(std::string_view query) {
    std::map<std::string, std::string> values;
    for (const std::string& piece : Split(query, "&"))
        if (std::vector<std::string> parts = Split(piece, "="); parts.size() == 2) values.try_emplace(parts[0], parts[1]);
    return values;
}

} // namespace game
