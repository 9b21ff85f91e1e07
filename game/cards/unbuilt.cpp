/*
 * Registers three card views and answers their open and close calls by passing the method's name
 * to NotBuilt, whatever the arguments are.
 */
#include "engine/media/media_player.h"
#include "game/cards/management_card_ui.h"
#include "game/cards/popup_card_big_screen.h"
#include "game/common/not_built.h"

namespace game {

DESCRIBE(ManagementCardInfoUI, Component);
DESCRIBE(ManagementCardListUI, Component);

void ManagementCardInfoUI::OpenUI(Ref<CMemberCardItem>, bool, bool) { NotBuilt("ManagementCardInfoUI.OpenUI"); }

void ManagementCardInfoUI::CloseUI() { NotBuilt("ManagementCardInfoUI.CloseUI"); }

void ManagementCardListUI::OpenUI(MEMBER_TYPE) { NotBuilt("ManagementCardListUI.OpenUI"); }

void ManagementCardListUI::OpenCardInfo(Ref<CMemberCardItem>, bool, bool) { NotBuilt("ManagementCardListUI.OpenCardInfo"); }

DESCRIBE(PopupCardBigScreen, Popup);

// Returns an empty reference without calling NotBuilt, so a caller has to test the result before
// using it.
Ref<MediaPlayer> PopupCardBigScreen::GetMediaPlayer() const { return {}; }

} // namespace game
