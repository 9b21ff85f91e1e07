/*
 * Holds the opening and closing that full-screen effect panels share. The OK button does not call
 * Close itself: it has the canvas manager process the back event that Open pushed, so button and
 * back key take one path.
 */
#include "game/cards/effects/card_effect_panel.h"
#include "engine/ui/button.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/card_management_canvas_manager.h"
#include "game/cards/detail/management_card_info_ui.h"
#include "game/cards/widgets/effect_character_card_ui.h"
#include "game/shared_ui/hud/hud_manager.h"

namespace game {

// _goFxCard and _csCard are described by the subclass, and Initilize needs both.
DESCRIBE(CardEffectPanel, Component, FIELD(_goOk, "Btn_Ok"));

void CardEffectPanel::Initilize() {
    _csCard->Init(false);
    _goOk->Bind(this, [] { CardManagementCanvasManager::Instance()->BackEventProcess(); });
    _goFxCard->SetActive(false);
    _goOk->SetActive(false);
}

void CardEffectPanel::Release() {
    sequence.Stop();
    music.reset();
    ResourceLookups::ReleaseChildImg(_goFxCard);
}

void CardEffectPanel::Open() {
    SetActive(true);
    music.emplace();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    CardManagementCanvasManager::Instance()->AddBackEvent({this, &Self::ActionBackEvent});
}

void CardEffectPanel::Close() {
    // Deactivating also triggers OnDisable, which ends the lowered music.
    SetActive(false);
    // Open hid the HUD, so its title has to be shown again.
    ManagementCardInfoUI::Instance()->ShowHudTitle();
}

} // namespace game
