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

bool AnotherTwoMainStreamMapCanvasManager::CheckMapBottomUI(bool) { return false; }

void AnotherTwoDataManager::LoadAnotherTwoChapterData() {}

void AnotherTwoDataManager::LoadAnotherTwoMissionrData() {}

void AnotherTwoDataManager::LoadMissionCompleteText() {}

std::shared_ptr<const AnotherTwoData> AnotherTwoDataManager::GetMissionData(long) {
    NotBuilt("AnotherTwoDataManager.GetMissionData");
    return nullptr;
}

void AnotherTwoMissionManager::Initialize() {
    AnotherTwoMissionManager& manager = Instance();
    manager.Current = {};
    manager.ForceReload = true;
    manager._isPlayAnotherTwo = false;
}

Async<> AnotherTwoMissionManager::Load(long, bool) {
    NotBuilt("AnotherTwoMissionManager.Load");
    return Async<>();
}

long AnotherTwoMissionManager::GetLastArrivedMissionIndex() {
    NotBuilt("AnotherTwoMissionManager.GetLastArrivedMissionIndex");
    return 0;
}

Async<> AnotherTwoMissionManager::ChangeSceneToMainStreamMission(long, long) {
    NotBuilt("AnotherTwoMissionManager.ChangeSceneToMainStreamMission");
    return Async<>();
}

std::vector<std::shared_ptr<const AnotherTwoData>> AnotherTwoDataManager::GetAllMissionData() {
    NotBuilt("AnotherTwoDataManager.GetAllMissionData");
    return {};
}

std::vector<std::vector<long>> AnotherTwoData::GetHashTagCards() const {
    NotBuilt("AnotherTwoData.GetHashTagCards");
    return {};
}

DESCRIBE(AnotherTwoMissionMemberCardSelectControl, Component);
DESCRIBE(AnotherTwoMissionStaffDialogueControl, Component);
DESCRIBE(PopupAnotherTwoMissionTutorial, Popup);

void AnotherTwoMissionMemberCardSelectControl::AllMatchObjectEffectOff() {
    NotBuilt("AnotherTwoMissionMemberCardSelectControl.AllMatchObjectEffectOff");
}

void AnotherTwoMissionStaffDialogueControl::SetDataCloseMent() { NotBuilt("AnotherTwoMissionStaffDialogueControl.SetDataCloseMent"); }

void PopupAnotherTwoMissionTutorial::ChangeCardSelect() { NotBuilt("PopupAnotherTwoMissionTutorial.ChangeCardSelect"); }

void PopupAnotherTwoMissionTutorial::Remove() { NotBuilt("PopupAnotherTwoMissionTutorial.Remove"); }

Async<> AnotherTwoMissionManager::Mission_Reward() {
    NotBuilt("AnotherTwoMissionManager.Mission_Reward");
    return {};
}

std::string AnotherTwoChapterData::GetChapterPopupTitle() const {
    NotBuilt("AnotherTwoChapterData.GetChapterPopupTitle");
    return {};
}

std::string AnotherTwoChapterData::GetChapterText() const {
    NotBuilt("AnotherTwoChapterData.GetChapterText");
    return {};
}

long AnotherTwoChapterData::GetChapterPopupImageId() const {
    NotBuilt("AnotherTwoChapterData.GetChapterPopupImageId");
    return {};
}

void AnotherTwoMissionManager::Mission_End() { NotBuilt("AnotherTwoMissionManager.Mission_End"); }

void AnotherTwoMissionManager::MakeGameKey() { NotBuilt("AnotherTwoMissionManager.MakeGameKey"); }

Async<> AnotherTwoMissionManager::ChangeSceneToScenario(long) {
    NotBuilt("AnotherTwoMissionManager.ChangeSceneToScenario");
    return {};
}

std::string AnotherTwoData::GetMissionNumberTitle() const {
    NotBuilt("AnotherTwoData.GetMissionNumberTitle");
    return {};
}

std::string AnotherTwoData::GetTitle() const {
    NotBuilt("AnotherTwoData.GetTitle");
    return {};
}

std::vector<MissionCompleteTextData> AnotherTwoDataManager::GetMissionCompleteGroupData(long) {
    NotBuilt("AnotherTwoDataManager.GetMissionCompleteGroupData");
    return {};
}

void AnotherTwoMainStreamMapCanvasManager::Hide(bool) { NotBuilt("AnotherTwoMainStreamMapCanvasManager.Hide"); }

void AnotherTwoMainStreamMapCanvasManager::Release() { NotBuilt("AnotherTwoMainStreamMapCanvasManager.Release"); }

DESCRIBE(AnotherTwoMapControl, Component);
DESCRIBE(AnotherTwoMissionProcess, Component);
DESCRIBE(MemberSelectIntro, Component);

void AnotherTwoMapControl::Init() { NotBuilt("AnotherTwoMapControl.Init"); }

void AnotherTwoMissionProcess::Initialize() { NotBuilt("AnotherTwoMissionProcess.Initialize"); }

Async<> MemberSelectIntro::StartDirection() {
    NotBuilt("MemberSelectIntro.StartDirection");
    return {};
}

} // namespace game
