#include "game/ui/openers/later.h"
#include "game/ui/openers/story_popups.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupSceneTitle> StoryPopups::ShowSceneTitle(std::shared_ptr<const MissionData>) { return Later(SCENE_TITLE); }

Ref<PopupSceneTitle> StoryPopups::ShowSceneTitle(std::shared_ptr<const AnotherTwoData>) { return Later(SCENE_TITLE); }

Ref<Popup_MissionReset> StoryPopups::ShowScenarioMissionResetPopup(CURRENCY_TYPE, long, int) { return Later(SCENARIOMISSION_RESET); }

Ref<PopupStoryDesc> StoryPopups::ShowPopupCurrentStoryDesc() { return Later(STORY_DESC_POPUP); }

Ref<PopupStoryDesc> StoryPopups::ShowPopupCurrentAnotherTwoStoryDesc() { return Later(STORY_DESC_POPUP); }

Ref<PopupStoryDesc> StoryPopups::ShowPopupMemeberHistory(MEMBER_TYPE) { return Later(STORY_DESC_POPUP_MEMBERSCENARIO); }

Ref<PopupMemberLastScenario> StoryPopups::ShowLastScenario(std::shared_ptr<const MissionData>) { return Later(MEMBER_LASTSCENARIO); }

Ref<PopupMemberSelect> StoryPopups::ShowMemberScenarioPopup(MEMBER_TYPE) { return Later(MEMBER_SCENARIO_POPUP); }

Ref<Popup_ChapterReward> StoryPopups::ShowChapterRewardPopup() { return Later(CHAPTER_REWARD_POPUP); }

Ref<Popup_ChapterReward> StoryPopups::ShowAnotehrTwoChapterRewardPopup() { return Later(CHAPTER_REWARD_POPUP); }

Ref<PopupAnotherSeasonSelect> StoryPopups::ShowAnotherSeasonSelectPopup(int, int, int) {
    return LaterWithMessage(ANOTHER_SEASON_SELECT_POPUP);
}

Ref<PopupAnotherSeasonTutorial> StoryPopups::ShowAnotherSeasonTutorialPopup() { return Later(ANOTHER_SEASON_TUTORIAL); }

Ref<Popup_Another2StoryIntro> StoryPopups::ShowPopupAnother2Intoro(bool) { return Later(ANOTHER_STORY_2_INTRO); }

Ref<PopupAnotherTwoMissionTutorial> StoryPopups::ShowPopupAnotherTwoMissionTutorial(Ref<Object>) {
    return Later(ANOTHER_TWO_MISSION_TUTORIAL);
}

} // namespace game
