/*
 * Opens four popups of the season story through CPopupManager::SetPopupUI. Each opener passes a
 * setup callback that hands its arguments to the popup and starts it, then returns the reference
 * it gets back. Two of the callbacks capture by reference, so they may run only while their opener
 * has not yet returned.
 */
#include "game/app/core/callback.h"
#include "game/common/types/member_type.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/story/season/select/another_season_select.h"
#include "game/story/season/select/popup_another2_story_intro.h"
#include "game/story/season/select/popup_another_season_select.h"
#include "game/story/season/select/popup_another_season_tutorial.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupAnotherSeasonSelect> StoryPopups::ShowAnotherSeasonSelectPopup(int season, int playMemberType, int clearType,
                                                                        Callback closeAction) {
    return CPopupManager::SetPopupUI<PopupAnotherSeasonSelect>([&](PopupAnotherSeasonSelect& popup) {
        // The fields are filled before Initialize, which already reads the cleared season and
        // member.
        popup._clearSeason = Another_Season(season);
        popup._clearMemberType = MEMBER_TYPE(clearType);
        // A cleared member also decides which row is shown; `playMemberType` counts only when
        // `clearType` is MEMBER_NONE.
        popup._playMemberType = MEMBER_TYPE(popup._clearMemberType == MEMBER_TYPE::MEMBER_NONE ? playMemberType : clearType);
        popup._closeAction = closeAction;
        popup.Initialize();
    });
}

Ref<PopupAnotherSeasonTutorial> StoryPopups::ShowAnotherSeasonTutorialPopup() {
    return CPopupManager::SetPopupUI<PopupAnotherSeasonTutorial>([](PopupAnotherSeasonTutorial& popup) { popup.Initialized(); });
}

Ref<Popup_Another2StoryIntro> StoryPopups::ShowPopupAnother2Intoro(bool isTest) {
    return CPopupManager::SetPopupUI<Popup_Another2StoryIntro>([isTest](Popup_Another2StoryIntro& popup) { popup.ShowIntro(isTest); });
}

Ref<PopupAnotherTwoMissionTutorial> StoryPopups::ShowPopupAnotherTwoMissionTutorial(Ref<Object> pages) {
    return CPopupManager::SetPopupUI<PopupAnotherTwoMissionTutorial>(
        [&pages](PopupAnotherTwoMissionTutorial& popup) { popup.Init(pages); });
}

} // namespace game
