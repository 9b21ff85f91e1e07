/*
 * Gives several classes of the second season bodies that do no work of their own. Most of them
 * pass their class and method name to NotBuilt, so a call can be told from the others by its text.
 * The names are written by hand and have to be changed along with the method.
 */
#include "game/anotherstory/another_two_data_manager.h"
#include "game/anotherstory/another_two_map_canvas_manager.h"
#include "game/anotherstory/another_two_map_control.h"
#include "game/anotherstory/another_two_mission_manager.h"
#include "game/anotherstory/another_two_mission_process.h"
#include "game/anotherstory/another_two_mission_screens.h"
#include "game/anotherstory/member_select_intro.h"
#include "game/common/not_built.h"

namespace game {

DESCRIBE(AnotherTwoMainStreamMapCanvasManager, ICanvasManager);

void AnotherTwoMainStreamMapCanvasManager::Initialize() { NotBuilt("AnotherTwoMainStreamMapCanvasManager.Initialize"); }

void AnotherTwoMainStreamMapCanvasManager::BackEventProcess() { NotBuilt("AnotherTwoMainStreamMapCanvasManager.BackEventProcess"); }

// Answers false whatever the argument, and does not call NotBuilt, so a caller just sees a plain
// no.
bool AnotherTwoMainStreamMapCanvasManager::CheckMapBottomUI(bool) { return false; }

DESCRIBE(AnotherTwoMissionMemberCardSelectControl, Component);
DESCRIBE(AnotherTwoMissionStaffDialogueControl, Component);
DESCRIBE(PopupAnotherTwoMissionTutorial, Popup);

void AnotherTwoMissionMemberCardSelectControl::AllMatchObjectEffectOff() {
    NotBuilt("AnotherTwoMissionMemberCardSelectControl.AllMatchObjectEffectOff");
}

void AnotherTwoMissionStaffDialogueControl::SetDataCloseMent() { NotBuilt("AnotherTwoMissionStaffDialogueControl.SetDataCloseMent"); }

void PopupAnotherTwoMissionTutorial::ChangeCardSelect() { NotBuilt("PopupAnotherTwoMissionTutorial.ChangeCardSelect"); }

void PopupAnotherTwoMissionTutorial::Remove() { NotBuilt("PopupAnotherTwoMissionTutorial.Remove"); }

// The argument is unnamed because it has no influence here.
void AnotherTwoMainStreamMapCanvasManager::Hide(bool) { NotBuilt("AnotherTwoMainStreamMapCanvasManager.Hide"); }

void AnotherTwoMainStreamMapCanvasManager::Release() { NotBuilt("AnotherTwoMainStreamMapCanvasManager.Release"); }

DESCRIBE(AnotherTwoMapControl, Component);
DESCRIBE(AnotherTwoMissionProcess, Component);
DESCRIBE(MemberSelectIntro, Component);

void AnotherTwoMapControl::Init() { NotBuilt("AnotherTwoMapControl.Init"); }

void AnotherTwoMissionProcess::Initialize() { NotBuilt("AnotherTwoMissionProcess.Initialize"); }

// Without a co_await or co_return this is an ordinary function, not a coroutine: NotBuilt is
// called at once, and the caller gets a default Async.
Async<> MemberSelectIntro::StartDirection() {
    NotBuilt("MemberSelectIntro.StartDirection");
    return {};
}

} // namespace game
