#include "game/sdk/session/player.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

FIELDS(Player, PlayerID, GameToken, Region, JoinedCountryCode, ConnectedChannelsByAuthServer);

std::string Player::ToString() const {
    std::string channels;
    for (const auto& [name, id] : ConnectedChannelsByAuthServer) channels += Format("{0}:{1}, ", name, id);
    return Format("[Player] PlayerID({0}), GameToken({1}), Region({2}), JoinedCountryCode({3}), ConnectedChannelsByAuthServer({4})",
                  PlayerID, Internal::Utils::Mask, Region, JoinedCountryCode, channels);
}

} // namespace CorvaneS
