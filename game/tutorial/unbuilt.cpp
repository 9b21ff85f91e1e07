#include "game/common/not_built.h"
#include "game/tutorial/popup_mission_tutorial.h"
#include "game/tutorial/tutorial_map.h"
#include "game/tutorial/tutorial_member_story.h"
#include "game/tutorial/tutorial_renewal_main_lobby.h"

namespace game {

DESCRIBE(TutorialMap, Component);

Async<> TutorialMap::TutoSkip() {
    NotBuilt("TutorialMap.TutoSkip");
    return Async<>();
}

DESCRIBE(Popup_MissionTutorial, Popup);

void Popup_MissionTutorial::Process(int) { NotBuilt("Popup_MissionTutorial.Process"); }

void Popup_MissionTutorial::DoSkip() { NotBuilt("Popup_MissionTutorial.DoSkip"); }

DESCRIBE(TutorialRenewalMainLobby, Popup);
DESCRIBE(TutorialMemberStory, Popup);

void TutorialRenewalMainLobby::SetForceStep(int) { NotBuilt("TutorialRenewalMainLobby.SetForceStep"); }

void TutorialMemberStory::SetForceStep(int) { NotBuilt("TutorialMemberStory.SetForceStep"); }

} // namespace game
