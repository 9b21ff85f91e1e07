// The reward of the mailbox's advert. The other spots pay through their own packets.
#include "server/adverts.h"
#include "server/feature.h"
#include "server/goods.h"

namespace server {

static void RewardAdvert(Call& call) {
    const Row& advert = call.Table("InAppReward").At(call.request["gdid"].Int());
    if (AdvertSpot(advert.Int("Contents_Type")) != AdvertSpot::Mailbox) throw Refused{INVALID_ARGUMENT};
    WatchAdvert(call, advert);
    Give(call, {GoodsOf(advert, "Reward_Item_Type", "Reward_Item_ID", "Reward_Item_Value")});
    AnswerAdvertStates(call, AdvertSpot::Mailbox);
}

static const RegisteredFeature advertReward({.packets = {{PacketId::AD_REWARD, RewardAdvert}}});

} // namespace server
