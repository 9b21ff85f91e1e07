#include "game/cards/popups/card_tab_tutorial.h"
#include "game/tutorial/popup_mission_tutorial.h"
#include "game/ui/openers/later.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum POPUP_TYPE;

Ref<TutorialGetCard> TutorialPopups::ShowTutorialCardGet() { return Later(TUTORIAL_CARD_GET); }

Ref<TutorialRenewalMainLobby> TutorialPopups::ShowTutorialMainLobby() { return Later(TUTORIAL_MAINLOBBY); }

Ref<TutorialMemberStory> TutorialPopups::ShowTutorialMemberStory() { return Later(TUTORIAL_MEMBERSTORY); }

Ref<TutorialAgency> TutorialPopups::ShowTutorialAgency() { return Later(TUTORIAL_AGENCY); }

Ref<Popup_MissionTutorial> TutorialPopups::MissionTutorial(int step) {
    Ref<Popup_MissionTutorial> popup = CPopupManager::SetPopupUI<Popup_MissionTutorial>();
    if (!popup) return {};
    popup->Process(step);
    Ref<Popup> question = CPopupManager::FindShowPopup(TUTORIAL_SKIP);
    if (!question) question = CPopupManager::FindShowPopup(BASE_POPUP);
    if (question) CPopupManager::ToFront(question);
    return popup;
}

Ref<PopupCardTutorial> TutorialPopups::ShowCardLevelUpTutorial(bool) { return Later(TUTORIAL_CARD_LEVEL); }

Ref<PopupCardEvoTutorial> TutorialPopups::ShowCardEvoTutorial() { return Later(TUTORIAL_CARD_EVO); }

Ref<PopupCardChangeTutorial> TutorialPopups::ShowCardChangeTutorial() {
    return CPopupManager::SetPopupUI<PopupCardChangeTutorial>([](PopupCardChangeTutorial& popup) {
        popup.Init();
        popup.OpenUI();
    });
}

Ref<PopupGachaTutorial> TutorialPopups::ShowGachaTutorial(bool) { return Later(TUTORIAL_GACHA); }

Ref<PopupGachaBoardTutorial> TutorialPopups::ShowGachaBoardTutorial() { return Later(TUTORIAL_GACHA_BOARD); }

} // namespace game
