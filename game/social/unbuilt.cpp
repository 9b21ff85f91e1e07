#include "game/common/not_built.h"
#include "game/social/deep_link_manager.h"
#include "game/social/inapp_ads_manager.h"

namespace game {

void CInappAdsManager::LoadInappADTableData() {}

void DeepLinkManager::TutorialCheck() { NotBuilt("DeepLinkManager.TutorialCheck"); }

void CInappAdsManager::InitilizeAds() { NotBuilt("CInappAdsManager.InitilizeAds"); }

} // namespace game
