/*
 * Opens the card popups, the profile picker and the card tutorials. Each function names a popup
 * class to CPopupManager::SetPopupUI and, except for the profile picker, passes a function that
 * sets the popup up. Where that function captures by reference it uses the opener's own
 * parameters, so it is good only while the opener is still running.
 */
#include "game/cards/fullscreen/popup_card_all.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/cards/popups/card_tab_tutorial.h"
#include "game/cards/popups/popup_card_exchange.h"
#include "game/cards/popups/popup_card_mission.h"
#include "game/cards/popups/popup_card_tutorial.h"
#include "game/cards/popups/popup_pfofile_select.h"
#include "game/ui/openers/card_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupCardMission> CardPopups::ShowPopupCardMissionUI(Ref<CMemberCardItem> data) {
    return CPopupManager::SetPopupUI<PopupCardMission>([&](PopupCardMission& popup) {
        popup.Init();
        popup.Open(data);
    });
}

Ref<PopupCardBigScreen> CardPopups::ShowPopupCardBigScreen(Ref<CMemberCardItem> data) {
    return CPopupManager::SetPopupUI<PopupCardBigScreen>([&](PopupCardBigScreen& popup) {
        popup.Init(false);
        popup.SetData(data);
    });
}

// Takes a bare card id and lets the caller choose what Init gets; the overload for a card item
// passes false.
Ref<PopupCardBigScreen> CardPopups::ShowPopupCardBigScreen(long cardId, bool isAll) {
    return CPopupManager::SetPopupUI<PopupCardBigScreen>([&](PopupCardBigScreen& popup) {
        popup.Init(isAll);
        popup.SetData(cardId);
    });
}

Ref<PopupCardAll> CardPopups::ShowPopupCardAll() {
    return CPopupManager::SetPopupUI<PopupCardAll>([](PopupCardAll& popup) { popup.Init(); });
}

Ref<PopupCardExchange> CardPopups::ShowPopupCardExchange(const ExchangeSelection& list) {
    return CPopupManager::SetPopupUI<PopupCardExchange>([&](PopupCardExchange& popup) { popup.Init(list); });
}

Ref<PopupPfofileSelect> PlayerPopups::UserInfoProfileSelect() { return CPopupManager::SetPopupUI<PopupPfofileSelect>(); }

Ref<PopupCardTutorial> TutorialPopups::ShowCardLevelUpTutorial(bool isFirst) {
    return CPopupManager::SetPopupUI<PopupCardTutorial>([isFirst](PopupCardTutorial& popup) { popup.OpenUI(isFirst); });
}

Ref<PopupCardEvoTutorial> TutorialPopups::ShowCardEvoTutorial() {
    return CPopupManager::SetPopupUI<PopupCardEvoTutorial>([](PopupCardEvoTutorial& popup) {
        // Init hides both tips and the tab picture, and OpenUI shows the first tip. The other way
        // round, the popup would open without a tip. The same holds for the exchange lesson below.
        popup.Init();
        popup.OpenUI();
    });
}

Ref<PopupCardChangeTutorial> TutorialPopups::ShowCardChangeTutorial() {
    return CPopupManager::SetPopupUI<PopupCardChangeTutorial>([](PopupCardChangeTutorial& popup) {
        popup.Init();
        popup.OpenUI();
    });
}

} // namespace game
