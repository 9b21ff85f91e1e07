/*
 * Gives members of the closet's archive managers bodies that do no work: the two table loaders
 * return at once, while GetSrtData and BackEventProcess report their own names through NotBuilt.
 */
#include "game/collections/closet/archive_canvas_manager.h"
#include "game/collections/closet/archive_data_manager.h"
#include "game/common/not_built.h"

namespace game {

DESCRIBE(CArchiveCanvasManager, Component);

void CArchiveDataManager::LoadArchiveVideoTable() {}

void CArchiveDataManager::LoadArchiveChannelTable() {}

std::shared_ptr<const std::vector<CSrtData>> CArchiveDataManager::GetSrtData(std::string) {
    NotBuilt("CArchiveDataManager.GetSrtData");
    return nullptr;
}

void CArchiveCanvasManager::BackEventProcess() { NotBuilt("CArchiveCanvasManager.BackEventProcess"); }

} // namespace game
