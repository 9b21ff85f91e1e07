#include "engine/media/media_player.h"
#include "game/cards/base_character_card_ui.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/management_card_ui.h"
#include "game/cards/popup_card_big_screen.h"
#include "game/common/not_built.h"

namespace game {

void CardManagementManager::LoadCustomLvUpData() {}

void CardManagementManager::LoadCustomMakingData() {}

void CardManagementManager::LoadCustomBreakData() {}

void CardManagementManager::LoadCustomEvolutionData() {}

void CardManagementManager::LoadLvData() {}

DESCRIBE(ManagementCardInfoUI, Component);
DESCRIBE(ManagementCardListUI, Component);

void ManagementCardInfoUI::OpenUI(Ref<CMemberCardItem>, bool, bool) { NotBuilt("ManagementCardInfoUI.OpenUI"); }

void ManagementCardInfoUI::CloseUI() { NotBuilt("ManagementCardInfoUI.CloseUI"); }

void ManagementCardListUI::OpenUI(MEMBER_TYPE) { NotBuilt("ManagementCardListUI.OpenUI"); }

void ManagementCardListUI::OpenCardInfo(Ref<CMemberCardItem>, bool, bool) { NotBuilt("ManagementCardListUI.OpenCardInfo"); }

DESCRIBE(BaseCharacterCardUI, Component);
DESCRIBE(CharacterCardThumItemUI, BaseCharacterCardUI);
DESCRIBE(PopupCardBigScreen, Popup);

Ref<CMemberCardItem> BaseCharacterCardUI::GetData() const {
    NotBuilt("BaseCharacterCardUI.GetData");
    return Ref<CMemberCardItem>();
}

Ref<MediaPlayer> PopupCardBigScreen::GetMediaPlayer() const { return {}; }

bool CardManagementManager::IsBadgeByCardList() {
    NotBuilt("CardManagementManager.IsBadgeByCardList");
    return false;
}

} // namespace game
