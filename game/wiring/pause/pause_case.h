// Something that can be paused. Each has its line in the tables of pause_cases.cpp.
#pragma once
#include "engine/core/async.h"
#include "game/ui/popup/popup_type.h"

namespace game {

class Popup;

struct PauseCase {
    // Stops what plays, and returns whether the player is to be asked on return. What asks must be able to quit.
    bool (*Pause)(Ref<Popup> popup);
    Async<> (*GoOn)(Ref<Popup> popup) = nullptr;
    Async<> (*Quit)(Ref<Popup> popup) = nullptr;
};

extern const PauseCase StoryPause, MissionPause, PhonePause, GachaBoardPause, ArchivePause;
// These belong to popups.
extern const PauseCase GachaResultPause, CardFilmPause, MissionTutorialPause;
// This is for a film that none of the others has paused.
extern const PauseCase FilmPause;

// These return null for what cannot be paused.
const PauseCase* PauseCaseOfScene(int sceneId);
const PauseCase* PauseCaseOfContent(int uiId);
const PauseCase* PauseCaseOfPopup(POPUP_TYPE type);

} // namespace game
