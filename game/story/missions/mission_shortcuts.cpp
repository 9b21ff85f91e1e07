#include "game/story/missions/mission_shortcuts.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"

namespace game {

void MissionShortcuts::NavigateToCardManagement() { NavigationManager::GotoContent(CUIId::CARD_MANAGERMENT); }

void MissionShortcuts::NavigateToGacha() { NavigationManager::GotoContent(CUIId::GACHA_UI); }

void MissionShortcuts::NavigateToPlan() { NavigationManager::GotoContent(CUIId::AGENCY); }

void MissionShortcuts::NavigateToShop() { NavigationManager::GotoContent(CUIId::SHOP); }

void MissionShortcuts::NavigateToCosmetic() { NavigationManager::GotoContent(CUIId::COSMETIC); }

void MissionShortcuts::NavigateToShopMagic() { NavigationManager::GotoContent(CUIId::SHOP_MAGIC); }

} // namespace game
