/*
 * Describes the story map's two manager classes to the engine and gives their members bodies, so
 * that code which calls them links. Apart from the check of the bottom UI, a call does nothing but
 * report its own name through NotBuilt.
 */
#include "game/common/not_built.h"
#include "game/missions/chapter_data.h"
#include "game/storymap/main_stream_manager.h"
#include "game/storymap/main_stream_map_canvas_manager.h"

namespace game {

DESCRIBE(CMainStreamManager, Component);
DESCRIBE(CMainStreamMapCanvasManager, ICanvasManager);

void CMainStreamMapCanvasManager::Initialize() { NotBuilt("CMainStreamMapCanvasManager.Initialize"); }

void CMainStreamMapCanvasManager::BackEventProcess() { NotBuilt("CMainStreamMapCanvasManager.BackEventProcess"); }

void CMainStreamManager::Initalize() { NotBuilt("CMainStreamManager.Initalize"); }

void CMainStreamManager::EnableMapUI() { NotBuilt("CMainStreamManager.EnableMapUI"); }

void CMainStreamManager::EnableMissionUI(long) { NotBuilt("CMainStreamManager.EnableMissionUI"); }

void CMainStreamManager::EventStageEnableMissionUI() { NotBuilt("CMainStreamManager.EventStageEnableMissionUI"); }

void CMainStreamManager::AnotherTwoEnableMissionUI(long) { NotBuilt("CMainStreamManager.AnotherTwoEnableMissionUI"); }

void CMainStreamManager::HideMapUI(bool, MAIN_STREAM_TYPE) { NotBuilt("CMainStreamManager.HideMapUI"); }

// Makes no report, and answers no whatever the argument is.
bool CMainStreamMapCanvasManager::CheckMapBottomUI(bool) { return false; }

// The reference is empty, so a caller has to test it before use.
Ref<Object> CMainStreamMapCanvasManager::GetTutoObj() {
    NotBuilt("CMainStreamMapCanvasManager.GetTutoObj");
    return Ref<Object>();
}

} // namespace game
