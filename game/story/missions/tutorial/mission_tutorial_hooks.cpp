// MissionManager: what the mission pages and the tutorial overlay know of each other.
#include "engine/data/preferences.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/missions/tutorial/popup_mission_tutorial.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

static int CurrentStep() { return TutorialManager::Instance().CurrentStep; }

void MissionManager::AddTutorialObject(int step, std::vector<Ref<Object>> objects) {
    Instance().TutorialObjects[step] = std::move(objects);
}

void MissionManager::AddTutorialObject(int step, Ref<Object> object) { Instance().TutorialObjects[step] = {object}; }

std::vector<Ref<Object>> MissionManager::GetTutorialObject(int step) { return Instance().TutorialObjects[step]; }

void MissionManager::RemoveTutorialObjects(int step) {
    if (step == -1) Instance().TutorialObjects.clear();
    else Instance().TutorialObjects.erase(step);
}

void MissionManager::AddTutorialFunction(int step, Callback action) { Instance().TutorialFuncs[step] = action; }

Callback MissionManager::GetTutorialFunction(int step) { return Instance().TutorialFuncs[step]; }

bool MissionManager::CheckTutorialClear(int step) { return CurrentStep() >= step; }

void MissionManager::TutorialCheckAndShow(int step, Callback prepare, Callback whenDone) {
    if (CheckTutorialClear(MissionTutorialBlockOf(step))) {
        IsTutorial(false);
        whenDone();
        return;
    }
    prepare();
    IsTutorial(true);
    TutorialPopups::MissionTutorial(step);
}

bool MissionManager::IsInTutorial(int step) {
    Ref<Popup_MissionTutorial> overlay = ShownPopup<Popup_MissionTutorial>();
    return overlay && MissionTutorialBlockOf(overlay->CurrentStep) == MissionTutorialBlockOf(step);
}

bool MissionManager::IsUsePlanPart() { return CheckTutorialClear(TutorialSteps::AgencyIntro); }

void MissionManager::CheckAndShow8ChapterTutorial() {
    constexpr const char* SeenKey = "DidSaw8ChapterTutorial";
    if (Preferences::Int(SeenKey) != 0) return;
    Preferences::Set(SeenKey, 1);
    Preferences::Save();
    TutorialPopups::MissionTutorial(MISSION_TUTORIAL_SPECIALCARD);
}

bool MissionManager::IsMapTutorial() {
    using namespace TutorialSteps;

    struct Moment {
        int step, lastMission;
    };

    constexpr Moment AtExactStep[] = {{FirstMissionResult, 3}, {CardLevelUp, 7}, {DravoCardClosed, 9}, {BexoCard, 11}, {GavroCard, 13}};
    constexpr Moment InBlockOfFirstChapter[] = {{FenroAndElvoCards, 14}, {Gacha, 18}, {AgencyIntro, 20}};

    int step = CurrentStep();
    if (step <= FirstStory || step == PhoneTalk) return true;
    auto last = MissionDataManager::GetMissionData(GetLastPlayMissionIndex());
    if (!last) return false;
    for (Moment moment : AtExactStep)
        if (step == moment.step) return last->Mission_Branch == moment.lastMission;
    if (!TutorialManager::Instance().IsTutorial || !last->IsChapterNumber(1)) return false;
    for (Moment moment : InBlockOfFirstChapter)
        if (MissionTutorialBlockOf(step) == moment.step) return last->Mission_Branch == moment.lastMission;
    return false;
}

} // namespace game
