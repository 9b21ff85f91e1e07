// All that can be paused, by the scene, the content or the popup that it belongs to.
#include "game/common/types/ids.h"
#include "game/ui/popup/popup_type.h"
#include "game/wiring/pause/pause_case.h"

namespace game {
namespace {

// Holds a reference, so a lookup gives out the address of the one shared case and no copy is made.
template <class Id> struct Row {
    Id id;
    const PauseCase& pauseCase;
};

} // namespace

const Row<int> scenes[] = {
    {CSceneId::SCENARIO_SCNE, StoryPause},
};
// Scene and content ids are both plain ints. Separate tables keep a scene from matching a content
// that has the same number.
const Row<int> contents[] = {
    {CUIId::MAIN_STREAM_MISSON, MissionPause},
    {CUIId::MOBILE, PhonePause},
    {CUIId::GACHA_BOARD, GachaBoardPause},
    {CUIId::ARCHIVE, ArchivePause},
};
const Row<POPUP_TYPE> popups[] = {
    {POPUP_TYPE::GACHA_RESULT, GachaResultPause},
    {POPUP_TYPE::CARD_BIG_SCREEN, CardFilmPause},
    {POPUP_TYPE::MISSION_TUTORIAL, MissionTutorialPause},
};

// The table's length is deduced, so a new row needs no other change here.
template <class Id, size_t N> static const PauseCase* Find(const Row<Id> (&rows)[N], Id id) {
    for (const Row<Id>& row : rows)
        if (row.id == id) return &row.pauseCase;
    // Null is the normal result for most ids, and the pause manager skips it.
    return nullptr;
}

const PauseCase* PauseCaseOfScene(int sceneId) { return Find(scenes, sceneId); }

const PauseCase* PauseCaseOfContent(int uiId) { return Find(contents, uiId); }

const PauseCase* PauseCaseOfPopup(POPUP_TYPE type) { return Find(popups, type); }

} // namespace game
