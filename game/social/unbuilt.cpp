#include "game/social/inapp_ads_manager.h"

namespace game {

void CInappAdsManager::LoadInappADTableData() {}

} // namespace game
