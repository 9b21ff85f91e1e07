/*
 * Builds the two base addresses for requests, at construction from the stage's own server if one
 * is set, and anew with each call of SetServers.
 */
#include "game/net/packet/packet_define.h"

namespace game {

PacketDefine::PacketDefine() {
    if (const std::string& server = Stage::Settings().server; !server.empty()) SetServers(server, server);
}

void PacketDefine::SetServers(const std::string& game, const std::string& login) {
    HOST_NAME_GAME = game + "/pt";
    HOST_NAME_LOGIN = login + "/at";
}

} // namespace game
