/*
 * Finds the pause case that belongs to a scene, a content or a popup. Three tables pair ids with
 * cases, and each public function searches its own table through one shared template. An id
 * without a row yields null, so a new case takes effect once it has a row in the table of its
 * kind.
 */
#include "game/app/core/ids.h"
#include "game/ui/pause/pause_case.h"

namespace game {

// Refers to the case without copying it, so Find returns the address of the shared case itself,
// which must outlive the table.
template <class Id> struct Row {
    Id id;
    const PauseCase& what;
};
static const Row<int> scenes[] = {
    {CSceneId::SCENARIO_SCNE, StoryPause},
};
static const Row<int> contents[] = {
    {CUIId::MAIN_STREAM_MISSON, MissionPause},
    {CUIId::MOBILE, PhonePause},
    {CUIId::GACHA_BOARD, GachaBoardPause},
    {CUIId::ARCHIVE, ArchivePause},
};
static const Row<POPUP_TYPE> popups[] = {
    {POPUP_TYPE::GACHA_RESULT, GachaResultPause},
    {POPUP_TYPE::CARD_BIG_SCREEN, CardFilmPause},
    {POPUP_TYPE::PHOTO_ALBUM_BIG_SCREEN, AlbumFilmPause},
    {POPUP_TYPE::MISSION_TUTORIAL, MissionTutorialPause},
};

// The table's length is deduced, so a new row needs no count. If an id is listed twice, the first
// row wins.
template <class Id, size_t N> static const PauseCase* Find(const Row<Id> (&rows)[N], Id id) {
    for (const Row<Id>& row : rows)
        if (row.id == id) return &row.what;
    return nullptr;
}
const PauseCase* PauseCaseOfScene(int sceneId) { return Find(scenes, sceneId); }
const PauseCase* PauseCaseOfContent(int uiId) { return Find(contents, uiId); }
const PauseCase* PauseCaseOfPopup(POPUP_TYPE type) { return Find(popups, type); }

} // namespace game
