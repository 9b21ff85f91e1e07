/*
 * Opens the level popup and the scene title popups, each filled by a function handed to
 * SetPopupUI.
 */
#include "game/missions/pages/popup_scene_title.h"
#include "game/missions/popup_level_not_enough.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Ref<PopupLevelNotEnough> PlayerPopups::ShowPopupLevelNotEnough(int level) {
    return CPopupManager::SetPopupUI<PopupLevelNotEnough>([level](PopupLevelNotEnough& popup) { popup.Init(level); });
}

// Shared by both kinds of mission. The function holds the mission by reference, so it must have
// run before OpenSceneTitle returns.
template <class Mission> static Ref<PopupSceneTitle> OpenSceneTitle(std::shared_ptr<const Mission> mission) {
    return CPopupManager::SetPopupUI<PopupSceneTitle>([&mission](PopupSceneTitle& popup) {
        popup.Init();
        popup.SetData(mission);
    });
}

Ref<PopupSceneTitle> StoryPopups::ShowSceneTitle(std::shared_ptr<const MissionData> data) { return OpenSceneTitle(data); }

Ref<PopupSceneTitle> StoryPopups::ShowSceneTitle(std::shared_ptr<const AnotherTwoData> data) { return OpenSceneTitle(data); }

} // namespace game
