/*
 * Opens the story description popup for three kinds of content: the current chapter, the current
 * chapter of AnotherTwoMissionManager, and a member's history. Each opener creates the popup
 * through CPopupManager, hands it its data and returns it.
 */
#include "game/scenario/popup_story_desc.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

Ref<PopupStoryDesc> StoryPopups::ShowPopupCurrentStoryDesc() {
    std::shared_ptr<const ChapterData> chapter = MissionManager::GetCurrentChapter();
    // Without a current chapter the general popup is chosen, and its SetData then ignores the null
    // chapter.
    POPUP_TYPE type = chapter && chapter->IsMemberScenario() ? POPUP_TYPE::STORY_DESC_POPUP_MEMBERSCENARIO : POPUP_TYPE::STORY_DESC_POPUP;
    Ref<PopupStoryDesc> popup = CPopupManager::SetPopupUI<PopupStoryDesc>(type);
    if (popup) popup->SetData(chapter);
    return popup;
}

Ref<PopupStoryDesc> StoryPopups::ShowPopupCurrentAnotherTwoStoryDesc() {
    return CPopupManager::SetPopupUI<PopupStoryDesc>(
        [](PopupStoryDesc& popup) { popup.SetData(AnotherTwoMissionManager::GetCurrentChapter()); });
}

// The popup hides the back object while it is open and shows it again when it is destroyed.
Ref<PopupStoryDesc> StoryPopups::ShowPopupMemeberHistory(MEMBER_TYPE type, Ref<Object> back) {
    Ref<PopupStoryDesc> popup = CPopupManager::SetPopupUI<PopupStoryDesc>(POPUP_TYPE::STORY_DESC_POPUP_MEMBERSCENARIO);
    if (popup) popup->SetMemeberHistory(type, back);
    return popup;
}

} // namespace game
