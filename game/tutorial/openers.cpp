/*
 * Opens each tutorial overlay through the popup manager and returns a reference to it. The openers
 * differ in what they run on the popup: some run nothing more, others call Init, OpenUI or both in
 * a callback handed to SetPopupUI. The mission tutorial instead sets its step and starts its
 * script after that call has returned.
 */
#include "game/cards/popups/card_tab_tutorial.h"
#include "game/tutorial/agency/tutorial_agency.h"
#include "game/tutorial/cards/popup_card_tutorial.h"
#include "game/tutorial/gacha/popup_gacha_board_tutorial.h"
#include "game/tutorial/gacha/popup_gacha_tutorial.h"
#include "game/tutorial/lobby/tutorial_renewal_main_lobby.h"
#include "game/tutorial/map/tutorial_get_card.h"
#include "game/tutorial/map/tutorial_member_story.h"
#include "game/tutorial/mission/popup_mission_tutorial.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum POPUP_TYPE;

// Captures the arguments by copy, so the callback does not depend on this function's parameters.
// Init comes before OpenUI.
template <class P, class... Arguments> static Ref<P> InitAndOpen(Arguments... arguments) {
    return CPopupManager::SetPopupUI<P>([=](P& popup) {
        popup.Init();
        popup.OpenUI(arguments...);
    });
}

Ref<TutorialGetCard> TutorialPopups::ShowTutorialCardGet() {
    return CPopupManager::SetPopupUI<TutorialGetCard>([](TutorialGetCard& popup) { popup.Init(); });
}

Ref<TutorialRenewalMainLobby> TutorialPopups::ShowTutorialMainLobby() { return CPopupManager::SetPopupUI<TutorialRenewalMainLobby>(); }

Ref<TutorialMemberStory> TutorialPopups::ShowTutorialMemberStory() { return CPopupManager::SetPopupUI<TutorialMemberStory>(); }

Ref<TutorialAgency> TutorialPopups::ShowTutorialAgency() { return CPopupManager::SetPopupUI<TutorialAgency>(); }

Ref<Popup_MissionTutorial> TutorialPopups::MissionTutorial(int step) {
    Ref<Popup_MissionTutorial> popup = CPopupManager::SetPopupUI<Popup_MissionTutorial>();
    if (!popup) return {};
    // Process starts from CurrentStep, so the step has to be set first. A fresh popup would
    // otherwise begin at its default, 300.
    popup->SetStep(step);
    popup->Process();
    // A question that is already open goes back above the new overlay. The skip question is
    // preferred, and a base popup is looked for only without one.
    Ref<Popup> question = CPopupManager::FindShowPopup(TUTORIAL_SKIP);
    if (!question) question = CPopupManager::FindShowPopup(BASE_POPUP);
    if (question) CPopupManager::ToFront(question);
    return popup;
}

Ref<PopupCardTutorial> TutorialPopups::ShowCardLevelUpTutorial(bool isFirst) {
    return CPopupManager::SetPopupUI<PopupCardTutorial>([isFirst](PopupCardTutorial& popup) { popup.OpenUI(isFirst); });
}

Ref<PopupCardEvoTutorial> TutorialPopups::ShowCardEvoTutorial() { return InitAndOpen<PopupCardEvoTutorial>(); }

Ref<PopupCardChangeTutorial> TutorialPopups::ShowCardChangeTutorial() { return InitAndOpen<PopupCardChangeTutorial>(); }

Ref<PopupGachaTutorial> TutorialPopups::ShowGachaTutorial(bool isGachaPage) { return InitAndOpen<PopupGachaTutorial>(isGachaPage); }

Ref<PopupGachaBoardTutorial> TutorialPopups::ShowGachaBoardTutorial() { return InitAndOpen<PopupGachaBoardTutorial>(); }

} // namespace game
