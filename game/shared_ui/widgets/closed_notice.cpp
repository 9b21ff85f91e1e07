/*
 * Gives one notice two kinds of owner: each Show binds the leave button to a back handler of the
 * object it was given, then activates the notice.
 */
#include "game/shared_ui/widgets/closed_notice.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/popup/popup.h"

namespace game {

DESCRIBE(ClosedNotice, Component, FIELD(leaveButton, "Leave"));

void ClosedNotice::Show(ICanvasManager& screen) {
    // There may be no HUD, and then nothing has to be hidden.
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    leaveButton->Bind(&screen, &ICanvasManager::BackEventProcess);
    SetActive(true);
}

void ClosedNotice::Show(Popup& popup) {
    leaveButton->Bind(&popup, &Popup::OnBackKeyPress);
    SetActive(true);
}

} // namespace game
