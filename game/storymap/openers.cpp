/*
 * Answers requests for the members' story popups. Each opener returns what Later gives for its
 * popup type; only the season selection does more first, as it records the chosen member in the
 * mission manager and opens the member selection.
 */
#include "game/missions/mission_manager.h"
#include "game/ui/openers/later.h"
#include "game/ui/openers/story_popups.h"

namespace game {
using enum POPUP_TYPE;

// Until the season selection is built, the member selection leads to the members' stories.
Ref<PopupAnotherSeasonSelect> StoryPopups::ShowAnotherSeasonSelectPopup(int, int playMemberType, int clearType) {
    MissionManager& missions = MissionManager::Instance();
    // A value that IsMember refuses leaves the earlier member and the scenario flag untouched.
    if (IsMember(playMemberType)) {
        missions._playingMember = MEMBER_TYPE(playMemberType);
        missions._isPlayingMemberScenario = true;
    }
    ShowMemberScenarioPopup(MEMBER_TYPE(clearType));
    return Later(ANOTHER_SEASON_SELECT_POPUP);
}

Ref<PopupAnotherSeasonTutorial> StoryPopups::ShowAnotherSeasonTutorialPopup() { return Later(ANOTHER_SEASON_TUTORIAL); }

Ref<Popup_Another2StoryIntro> StoryPopups::ShowPopupAnother2Intoro(bool) { return Later(ANOTHER_STORY_2_INTRO); }

Ref<PopupAnotherTwoMissionTutorial> StoryPopups::ShowPopupAnotherTwoMissionTutorial(Ref<Object>) {
    return Later(ANOTHER_TWO_MISSION_TUTORIAL);
}

} // namespace game
