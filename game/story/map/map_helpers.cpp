/*
 * These helpers answer what the story map's screens ask about the chapter in play, the member and
 * the tutorial. Nothing is cached: state is read from the managers at the time of the call, so an
 * answer may change once the chapter or step does.
 */
#include "game/story/map/map_helpers.h"
#include "engine/scene/styles.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_button_layout.h"

namespace game {

MissionNumber MissionNumber::Of(const MissionData* mission) {
    // A mission without a chapter counts as unknown too. The resulting 0-0 passes no gate that
    // asks for at least chapter 1.
    if (!mission || !mission->Chapter) return {};
    return {int(mission->Chapter->Chapter_No), mission->Mission_Branch};
}

MissionNumber MissionNumber::LastPlayed() {
    return Of(MissionDataManager::GetMissionData(MissionManager::GetLastPlayMissionIndex()).get());
}

bool IsMemberStory() {
    auto chapter = MissionManager::GetCurrentChapter();
    return chapter && chapter->IsMemberScenario();
}

void ShowStoryHeader() {
    Ref<HUDManager> hud = HUDManager::Instance();
    if (!hud) return;
    MEMBER_TYPE member = MissionManager::Instance().MemberType;
    hud->Show(HUD_TYPE::SUB, IsMemberStory() ? CMemberManager::ConvertToMemberName(member, MemberNameType::Title) : "QUELTSTORY_Title_001");
}

Color MapTextColor() { return StyleColor(IsMemberStory() ? "paper" : "map-number"); }

SoundLocationType MusicOfMemberStory(MEMBER_TYPE member) {
    using enum SoundLocationType;
    // The order must follow MEMBER_TYPE, whose members count from 1: member 1 reads entry 0 and
    // member 7 reads entry 6. IsMember is tested first, since a value of 0 would give the index
    // -1.
    static constexpr SoundLocationType ByMember[] = {ANOTHER_STORY_BEXO, ANOTHER_STORY_PELUN, ANOTHER_STORY_DRAVO, ANOTHER_STORY_TOVIK,
                                                     ANOTHER_STORY_ELVO, ANOTHER_STORY_FENRO, ANOTHER_STORY_GAVRO};
    return IsMember(member) ? ByMember[int(member) - 1] : NONE;
}

std::string LastScenarioCountdown(MEMBER_TYPE member) { return std::string("LastTime") + NameOf(NamesOf(member), long(member)); }

bool IsInTutorialBlock(int firstStep) {
    constexpr int BlockLength = 100;
    const TutorialManager& tutorial = TutorialManager::Instance();
    // The end is exclusive: for a first step of 300, steps 300 to 399 match and 400 does not.
    return tutorial.IsTutorial && tutorial.CurrentStep >= firstStep && tutorial.CurrentStep < firstStep + BlockLength;
}

bool IsMemberStoryTutorialDue() {
    // The last branch of the first chapter before the tutorial.
    constexpr int LastBranchBefore = 20;
    if (!IsInTutorialBlock(TutorialSteps::AgencyIntro)) return false;
    MissionNumber last = MissionNumber::LastPlayed();
    // HasReached alone would turn down 2-1, because branch 1 is below 20. The second test lets in
    // every later chapter: 1-19 is not due, while 1-20 and 2-1 are.
    return last.HasReached(1, LastBranchBefore) || last.chapter >= 2;
}

} // namespace game
