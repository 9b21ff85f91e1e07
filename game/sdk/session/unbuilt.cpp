#include "game/common/not_built.h"
#include "game/sdk/session/channels.h"
#include "game/sdk/session/session.h"

namespace CorvaneS {
using game::NotBuilt;

std::string Session::GetConnectedChannelsByAuthServer() { return NotBuilt("Session.GetConnectedChannelsByAuthServer"), ""; }
bool Facebook::CreateGameObject() { return NotBuilt("Facebook.CreateGameObject"), false; }
bool GameCenter::IsAuthenticated() { return NotBuilt("GameCenter.IsAuthenticated"), false; }

} // namespace CorvaneS
