#include "game/story/missions/pages/popup_scene_title.h"
#include "game/story/missions/popup_level_not_enough.h"
#include "game/story/missions/tutorial/popup_mission_tutorial.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/openers/story_popups.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

Ref<PopupLevelNotEnough> PlayerPopups::ShowPopupLevelNotEnough(int level) {
    return CPopupManager::SetPopupUI<PopupLevelNotEnough>([level](PopupLevelNotEnough& popup) { popup.Init(level); });
}

template <class Mission> static Ref<PopupSceneTitle> OpenSceneTitle(std::shared_ptr<const Mission> mission) {
    return CPopupManager::SetPopupUI<PopupSceneTitle>([&mission](PopupSceneTitle& popup) {
        popup.Init();
        popup.SetData(mission);
    });
}

Ref<PopupSceneTitle> StoryPopups::ShowSceneTitle(std::shared_ptr<const MissionData> data) { return OpenSceneTitle(data); }

Ref<PopupSceneTitle> StoryPopups::ShowSceneTitle(std::shared_ptr<const AnotherTwoData> data) { return OpenSceneTitle(data); }

Ref<Popup_MissionTutorial> TutorialPopups::MissionTutorial(int step) {
    Ref<Popup_MissionTutorial> popup = CPopupManager::SetPopupUI<Popup_MissionTutorial>();
    if (!popup) return {};
    popup->SetStep(step);
    popup->Process();
    Ref<Popup> question = CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_SKIP);
    if (!question) question = CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP);
    if (question) CPopupManager::ToFront(question);
    return popup;
}

} // namespace game
