#include "game/common/not_built.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_data_manager.h"
#include "game/phone/mobile_string_manager.h"

namespace game {

DESCRIBE(CMobileCanvasManager, Component);

void CMobileDataManager::LoadMobile() {}

std::shared_ptr<const MobileData> CMobileDataManager::GetMobileDataByIndex(long) {
    NotBuilt("CMobileDataManager.GetMobileDataByIndex");
    return nullptr;
}

void CMobileStringManager::LoadStringData() {}

std::shared_ptr<const std::vector<CSrtData>> CMobileStringManager::GetSrtData(std::string) {
    NotBuilt("CMobileStringManager.GetSrtData");
    return nullptr;
}

void CMobileCanvasManager::BackEventProcess() { NotBuilt("CMobileCanvasManager.BackEventProcess"); }

void CMobileCanvasManager::SetPaused(bool) { NotBuilt("CMobileCanvasManager.SetPaused"); }

} // namespace game
