/*
 * Opens the story's popups through CPopupManager and returns them to the caller. Most are filled
 * by a callback passed to SetPopupUI; the member selection is instead set up after it has been
 * created, and its choice leads on to OpenMemberMap.
 */
#include "game/data/shared_parameter.h"
#include "game/net/packet/is_granted.h"
#include "game/story/map/popups/popup_chapter_reward.h"
#include "game/story/map/popups/popup_member_last_scenario.h"
#include "game/story/map/popups/popup_member_select.h"
#include "game/story/map/popups/popup_mission_reset.h"
#include "game/story/map/tutorial/tutorial_get_card.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<Popup_MissionReset> StoryPopups::ShowScenarioMissionResetPopup(CURRENCY_TYPE type, long cost, int count) {
    return CPopupManager::SetPopupUI<Popup_MissionReset>([=](Popup_MissionReset& popup) { popup.SetData(type, cost, count); });
}

Ref<PopupMemberLastScenario> StoryPopups::ShowLastScenario(std::shared_ptr<const MissionData> missiondata) {
    // The mission is captured by reference and dereferenced, so it must not be null, and the
    // callback must run before this function returns.
    return CPopupManager::SetPopupUI<PopupMemberLastScenario>([&](PopupMemberLastScenario& popup) { popup.Init(*missiondata); });
}

static Async<> OpenMemberMap(MEMBER_TYPE member) {
    // After a refusal the player may choose again.
    co_await IsGranted(MissionManager::ChangeSceneToMemberScenarioMapOnly(member));
}

Ref<PopupMemberSelect> StoryPopups::ShowMemberScenarioPopup(MEMBER_TYPE clearType, Callback closeAction) {
    const std::string& theme = CSharedParameter::Instance().UITheme;
    // A theme counts only from the tutorial's last number onwards; before that it is ignored. A
    // theme named "Snow" would lead to "UI/Popup_Theme/Popup_MemberSelect_Snow".
    bool isThemed = !theme.empty() && TutorialManager::Instance().CurrentStep >= TutorialManager::GetTutorialLastNumber();
    Ref<PopupMemberSelect> popup = CPopupManager::SetPopupUI<PopupMemberSelect>(
        PopupMemberSelect::Kind, PopupPlace::Popups, isThemed ? "UI/Popup_Theme/Popup_MemberSelect_" + theme : "");
    // Without a popup, closeAction is dropped and never runs, so a caller that relies on it must
    // check the result.
    if (!popup) return {};
    popup->_clearMemberType = clearType; // Initialize reads it.
    popup->SelectAndCloseFunc.Bind(&MissionManager::Instance(), &OpenMemberMap);
    popup->OnCloseAction = closeAction;
    popup->Initialize();
    return popup;
}

Ref<Popup_ChapterReward> StoryPopups::ShowChapterRewardPopup(Callback updateAction) {
    return CPopupManager::SetPopupUI<Popup_ChapterReward>([=](Popup_ChapterReward& popup) {
        // Set before Init and copied into the popup, which calls it after each successful claim.
        popup.UpdateAction = updateAction;
        popup.Init();
    });
}

Ref<Popup_ChapterReward> StoryPopups::ShowAnotehrTwoChapterRewardPopup(Callback updateAction) {
    return CPopupManager::SetPopupUI<Popup_ChapterReward>([=](Popup_ChapterReward& popup) {
        popup.UpdateAction = updateAction;
        // The popup type is the same as for the main story; only this call makes it read the
        // second season's chapter.
        popup.AnotherTwoInit();
    });
}

Ref<TutorialGetCard> TutorialPopups::ShowTutorialCardGet() {
    return CPopupManager::SetPopupUI<TutorialGetCard>([](TutorialGetCard& popup) { popup.Init(); });
}

} // namespace game
