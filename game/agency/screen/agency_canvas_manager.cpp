/*
 * Opens and closes the agency's content. Initialize hides both the main screen and the closed
 * notice, lets the main screen watch the agency's records, and starts the load. If the load is
 * granted, the main screen appears and a tutorial in progress is resumed; otherwise the closed
 * notice takes its place. Remove ends the load, the main screen's bindings and the pooled
 * resources.
 */
#include "game/agency/screen/agency_canvas_manager.h"
#include "game/agency/agency_manager.h"
#include "game/agency/screen/agency_main_ui.h"
#include "game/agency/tutorial/tutorial_agency.h"
#include "game/app/core/core_services.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/assets/asset_service.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

DESCRIBE(CAgencyCanvasManager, ICanvasManager, FIELD(agencyMainUI, "AgencyMain"), FIELD(closedNotice, "Closed"));

// A restart may have closed the overlay.
static void ContinueTutorial() {
    const TutorialManager& tutorial = TutorialManager::Instance();
    int step = tutorial.CurrentStep;
    // Both end steps belong to the range. Outside it, no overlay is opened.
    if (!tutorial.IsTutorial || step < TutorialSteps::Gacha || step > TutorialSteps::AgencySchedule) return;
    Ref<TutorialAgency> overlay = ShownPopup<TutorialAgency>();
    if (!overlay) overlay = TutorialPopups::ShowTutorialAgency();
    if (overlay) overlay->ContinueFrom(step);
}

Ref<CAgencyCanvasManager> CAgencyCanvasManager::Instance() {
    Ref<Object> root = Object::FindRoot("PlanUI");
    return root ? root->Get<CAgencyCanvasManager>() : nullptr;
}

void CAgencyCanvasManager::Initialize() {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB, "Common_Agency");
    agencyMainUI->SetActive(false);
    closedNotice->SetActive(false);
    // Watching starts before the load, so that records arriving during it reach the slots of the
    // still hidden screen.
    agencyMainUI->WatchAgency();
    loading = LoadAndShow();
}

Async<> CAgencyCanvasManager::LoadAndShow() {
    if (!co_await IsGranted(CAgencyManager::LoadAgencyTop())) {
        closedNotice->Show(*this);
        CPopupManager::RemovePopup(ShownPopup<TutorialAgency>()); // It would keep the back key.
        co_return;
    }
    agencyMainUI->SetActive(true);
    ContinueTutorial();
}

void CAgencyCanvasManager::Remove() {
    // The load is stopped first, or a late answer could show the main screen again after its
    // removal.
    loading.Stop();
    agencyMainUI->Remove();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

} // namespace game
