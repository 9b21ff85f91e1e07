// Something that can be paused. Each has its line in the tables of pause_cases.cpp.
#pragma once
#include "engine/core/async.h"
#include "game/ui/popup/popup_type.h"

namespace game {

class Popup;

struct PauseCase {
    bool (*Pause)(Ref<Popup> popup); // true: something has been stopped, and the player is to be asked
    Async<> (*GoOn)(Ref<Popup> popup) = nullptr;
    Async<> (*Quit)(Ref<Popup> popup) = nullptr;
};

extern const PauseCase StoryPause, MissionPause, PhonePause, GachaBoardPause, ArchivePause;
extern const PauseCase GachaResultPause, CardFilmPause, AlbumFilmPause, MissionTutorialPause; // of popups

const PauseCase* PauseCaseOfScene(int sceneId); // none: nullptr, here and below
const PauseCase* PauseCaseOfContent(int uiId);
const PauseCase* PauseCaseOfPopup(POPUP_TYPE type);

} // namespace game
