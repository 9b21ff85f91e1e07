/*
 * Names the fields into which the advert states of an answer are read.
 */
#include "game/shared_ui/ads/ad_records.h"

namespace game {

FIELDS(ADStateData, gdid, now_value, remain_ts);
FIELDS(ADStateDataList, list);

} // namespace game
