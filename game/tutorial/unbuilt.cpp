#include "engine/core/time.h"
#include "game/common/not_built.h"
#include "game/storymap/main_stream_manager.h"
#include "game/storymap/map/main_stream_map_control.h"
#include "game/storymap/map_helpers.h"
#include "game/tutorial/popup_mission_tutorial.h"
#include "game/tutorial/tutorial_agency.h"
#include "game/tutorial/tutorial_get_card.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/tutorial/tutorial_map.h"
#include "game/tutorial/tutorial_member_story.h"
#include "game/tutorial/tutorial_renewal_main_lobby.h"

namespace game {

DESCRIBE(TutorialMap, Component);

void TutorialMap::Process() { Run(TutoSkip()); }

// Without the overlays nothing would save the later steps, and the map would never let a new player go on. So until they are
// built, this passes the whole tutorial, with every step that has a gift.
Async<> TutorialMap::TutoSkip() {
    using namespace TutorialSteps;
    NotBuilt("TutorialMap.Process");
    co_await NextFrame(); // By then the navigation has hidden the map for the overlay.
    CMainStreamManager::HideMapUI(true, MAIN_STREAM_TYPE::Main_Stream);
    ShowStoryHeader();
    constexpr int StepDistance = 100;
    for (int step = StoryMap; step <= Finished; step += StepDistance) co_await TutorialManager::SaveTutorialStep(step, true, true);
    CMainStreamManager::AtFirstCheckAlreadyOpenContent();
    CMainStreamManager::GetInstance()->CheckMainPageContentOpen_OnlyClient();
    m_MapControl->Init();
}

DESCRIBE(TutorialGetCard, Popup);

void TutorialGetCard::StageMapCardGet(MEMBER_TYPE, MEMBER_TYPE, Ref<MainStreamMapControl>) { NotBuilt("TutorialGetCard.StageMapCardGet"); }

DESCRIBE(Popup_MissionTutorial, Popup);

void Popup_MissionTutorial::Process(int) { NotBuilt("Popup_MissionTutorial.Process"); }

void Popup_MissionTutorial::DoSkip() { NotBuilt("Popup_MissionTutorial.DoSkip"); }

DESCRIBE(TutorialRenewalMainLobby, Popup);
DESCRIBE(TutorialMemberStory, Popup);

void TutorialRenewalMainLobby::SetForceStep(int) { NotBuilt("TutorialRenewalMainLobby.SetForceStep"); }

void TutorialMemberStory::SetForceStep(int) { NotBuilt("TutorialMemberStory.SetForceStep"); }

DESCRIBE(TutorialAgency, Popup);

void TutorialAgency::SetForceStep(int) { NotBuilt("TutorialAgency.SetForceStep"); }

void TutorialAgency::EndGame_1700_And_Start_1710() { NotBuilt("TutorialAgency.EndGame_1700_And_Start_1710"); }

} // namespace game
