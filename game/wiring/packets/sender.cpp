// Fills in what the requests say about the player who sends them.
#include "game/net/packet/request.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

CS_BaseSendData2::CS_BaseSendData2()
    : uid(CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID)),
      n(Sender::Counter()),
      token(CPlayer::GetStatusLoginValue(PLAYER_STATUS::ACCOUNT_TOKEN)) {}

std::string Sender::Region() { return CCorvaneSDK::GetRegion(); }

std::string Sender::JoinedCountry() {
    std::string country = CCorvaneSDK::GetJoinedCountryCode();
    return country.empty() ? "null" : country;
}

int Sender::CoppaStatus() { return CCorvaneSDK::Instance()->CoppaStatus; }

} // namespace game
