/*
 * Opens the main-lobby and member-story tutorials by naming their popup type to the popup manager,
 * and hands the resulting popup back to the caller.
 */
#include "game/mainpage/tutorial/tutorial_member_story.h"
#include "game/mainpage/tutorial/tutorial_renewal_main_lobby.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<TutorialRenewalMainLobby> TutorialPopups::ShowTutorialMainLobby() { return CPopupManager::SetPopupUI<TutorialRenewalMainLobby>(); }

Ref<TutorialMemberStory> TutorialPopups::ShowTutorialMemberStory() { return CPopupManager::SetPopupUI<TutorialMemberStory>(); }

} // namespace game
