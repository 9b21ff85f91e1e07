// The request for the reward of a watched advert.
#pragma once
#include "game/net/packet/request.h"

namespace game {

// Claims the reward for a watched advert.
struct CS_AD_REWARD : CS_BaseSendData2 {
    PACKET(CS_AD_REWARD, AD_REWARD)
    long gdid = 0;
    ImpressionId tid;
};

} // namespace game
