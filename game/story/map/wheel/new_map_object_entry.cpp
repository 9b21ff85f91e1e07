// What a tap on a mission's marker leads to.
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/app/helpers/extensions.h"
#include "game/media/music_guards.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/patch/lists/resource_updater.h"
#include "game/patch/lists/updater_factory.h"
#include "game/player/state/player.h"
#include "game/publisher/crash_report.h"
#include "game/scenario/scenario_director.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/map/map_helpers.h"
#include "game/story/map/wheel/marker_helpers.h"
#include "game/story/map/wheel/new_map_object_control.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/story_popups.h"
#include <algorithm>
#include <utility>

namespace game {

// The tutorials' gates.

// Returns whether a tutorial is about to take over, so that the marker does not react at all.
static bool IsHeldByTutorial(MissionNumber marker) {
    using namespace TutorialSteps;
    constexpr long MissionAfterPhoneTalk = 101141105;
    constexpr int MemberSelectChapter = 2, FirstBranchAfterMemberSelect = 14;
    int step = TutorialManager::Instance().CurrentStep;
    if (step == FirstStory || step == PhoneTalk) return true;
    if (step == SecondMission && MissionManager::GetLastArrivedMissionIndex(MEMBER_TYPE::MEMBER_QUELT) >= MissionAfterPhoneTalk)
        return true;
    if (marker.chapter == MemberSelectChapter && marker.branch == FirstBranchAfterMemberSelect && step < MemberSelect) return true;
    return IsMemberStoryTutorialDue();
}

// Returns whether the player tries to get past a tutorial that should be covering the map, and reports that.
// The crash service groups the reports by these texts.
static bool ReportSkippedTutorial(MissionNumber marker) {
    static constexpr struct {
        int block, afterBranch;
        const char* name;
    } Tutorials[] = {{TutorialSteps::FenroAndElvoCards, 14, "메인로비 튜토리얼"}, {TutorialSteps::Gacha, 18, "기획사 튜토리얼"}};

    for (const auto& [block, afterBranch, name] : Tutorials) {
        if (!IsInTutorialBlock(block) || !MissionNumber::LastPlayed().HasReached(1, afterBranch)) continue;
        if (!marker.HasReached(1, afterBranch + 1)) continue;
        CCorvaneCrashReport::ReportCrashLog(name,
                                            Format("{0}을 클리어 하지 않고 이후 1-{1} 이상 스테이지에 진입시도 !!!", name, afterBranch));
        return true;
    }
    return false;
}

// The first story stays open until the player has its reward, which may have been refused, or lost with the game. Nothing else could
// lead on.
static bool IsUnreadFirstStory(const MissionData& mission) {
    MissionNumber number = MissionNumber::Of(&mission);
    return number.chapter == 1 && number.branch == 1 && MissionManager::GetPlayLog(mission.Index).stars_max == 0;
}

static bool CanBeRead(const MissionData& mission) {
    return MissionManager::CheckTutorialClear(TutorialSteps::FirstMissionResult) || IsUnreadFirstStory(mission);
}

// The tap.

void NewMapObjectControl::OnTap() { Enter(); }

void NewMapObjectControl::Enter() {
    if (IsScreenFading()) return;
    if (bLockState) {
        if (bLastLockState) ShowWaitingTime();
        return;
    }
    MissionNumber number = MissionNumber::Of(Data.get());
    // A save of the tutorial was refused. Once the player has played on, its cards would never be due again.
    if (Ref<CMainStreamMapCanvasManager> map = CMainStreamMapCanvasManager::Instance(); map && map->RunCardTutorial()) return;
    if (IsHeldByTutorial(number)) return;
    CSoundManager::PlayEffect(SE_BTN_Touch);
    if (ReportSkippedTutorial(number) || !Data) return;

    MissionManager::Instance().Current.SetData(Data);
    int kind = Data->Mission_Att;
    if (kind == Mission) CMainStreamManager::EnableMissionUI(Data->Index);
    else if ((kind == CutScene || kind == Movie) && CanBeRead(*Data)) EnterStory();
}

// A story and its files.

std::vector<std::string> NewMapObjectControl::GetDownloadTags(const MissionData& mission) {
    MEMBER_TYPE member = std::max<MEMBER_TYPE>(MissionManager::Instance().MemberType, MEMBER_TYPE::MEMBER_QUELT);
    return SceneTags(Format("mission/{0}/c{1}", Extensions::ToMemberString(member), MissionNumber::Of(&mission).chapter),
                     mission.Mission_Scenario);
}

void NewMapObjectControl::EnterStory() {
    if (ending.IsRunning()) return;
    std::vector<std::string> tags = GetDownloadTags(*Data);
    bool owesEnding = Data->StageOpenCountdown > 0 && LastScenarioFlag::Get() < LastScenarioFlag::EndingPlayed;
    if (owesEnding && UpdaterFactory::GetResourceFileUpdater().HasLocalResourceByTag(tags)) ending = LastScenarioEffect();
    else RunWhileAlive(DownloadOrPlay(tags));
}

// After a download the player taps again.
Async<> NewMapObjectControl::DownloadOrPlay(std::vector<std::string> tags) {
    if (co_await HasFilesOrDownload(tags)) PlayScenario();
}

// The title card leads on to the story, or back to the map.
void NewMapObjectControl::PlayScenario() {
    if (StoryPopups::ShowSceneTitle(Data)) MakeRoomForTitleCard(MAIN_STREAM_TYPE::Main_Stream);
}

// The ending effect, which stands in for the title card when a member's last story is first opened.
Async<> NewMapObjectControl::LastScenarioEffect() {
    MusicPaused silence;
    co_await PlayEnding();
    ScenarioDirector::SetSceneName(Data);
    EffectClose();
    MissionManager& missions = MissionManager::Instance();
    missions._clearMemberScenario = missions.MemberType;
    if (!co_await IsGranted(MissionManager::ChangeSceneToScenario(Data->Index))) {
        missions._clearMemberScenario = MEMBER_TYPE::MEMBER_NONE; // The player stays on the map.
        co_return;
    }
    CSoundManager::StopSound(SoundCategory::Background);
}

} // namespace game
