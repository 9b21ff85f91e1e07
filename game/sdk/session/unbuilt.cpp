/*
 * Gives three calls of the session classes a body that passes the call's name to NotBuilt and
 * returns an empty string or false.
 */
#include "game/common/not_built.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/session.h"

namespace CorvaneS {
using game::NotBuilt;

std::string Session::GetConnectedChannelsByAuthServer() {
    NotBuilt("Session.GetConnectedChannelsByAuthServer");
    return "";
}

bool Facebook::CreateGameObject() {
    NotBuilt("Facebook.CreateGameObject");
    return false;
}

bool GameCenter::IsAuthenticated() {
    NotBuilt("GameCenter.IsAuthenticated");
    return false;
}

} // namespace CorvaneS
