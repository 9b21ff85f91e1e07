/*
 * Lists gdid and tid as the fields of the advert reward request.
 */
#include "game/shared_ui/ads/packets.h"

namespace game {

REQUEST(CS_AD_REWARD, gdid, tid);

} // namespace game
