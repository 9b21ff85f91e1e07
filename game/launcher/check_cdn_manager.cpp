/*
 * Finds or creates the manager on demand and, through it, switches on the CDN check screen.
 */
#include "game/launcher/check_cdn_manager.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"

namespace game {

DESCRIBE(CCheckCDNCanvasManager, Component);
DESCRIBE(CCheckCDNManager, Component);

Ref<CCheckCDNManager> CCheckCDNManager::GetInstance() {
    if (Ref<CCheckCDNManager> found = Stage::Find<CCheckCDNManager>(true)) return found;
    return Object::Create("CheckCDNManager")->Add<CCheckCDNManager>();
}

void CCheckCDNManager::Initialize() {
    Ref<Object> root = CCoreServices::GetUIService().GetContentsRootObject(CUIId::CHECK_CDN);
    root->SetActive(true);
    // The public reference is set here and nowhere else in this class, so it is empty before
    // Initialize.
    checkCDNCanvasManager = root->Get<CCheckCDNCanvasManager>();
}

} // namespace game
