/*
 * Gives bodies to gacha members whose screens are not built, so that their callers link. Except
 * for LoadGachaBoardData, which is silent, the ones that should act report their name through
 * NotBuilt and return, while the two tutorial getters give back an empty Ref.
 */
#include "game/common/not_built.h"
#include "game/gacha/event_gacha_manager.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/popup_gacha_result.h"

namespace game {

DESCRIBE(GachaCanvasManager, Component);
DESCRIBE(EventGachaCanvasManager, Component);
DESCRIBE(PopupGachaResult, Popup);

void CEventGachaManager::LoadGachaBoardData() {}

Async<> GachaCanvasManager::SetData() {
    NotBuilt("GachaCanvasManager.SetData");
    return Async<>();
}

void EventGachaCanvasManager::InBackground() { NotBuilt("EventGachaCanvasManager.InBackground"); }

void PopupGachaResult::SetData(const RewardDB&, CASH_TYPE, bool, Callback) { NotBuilt("PopupGachaResult.SetData"); }

void PopupGachaResult::PauseVideo(bool) { NotBuilt("PopupGachaResult.PauseVideo"); }

Async<> CGachaManager::SendTutorialGachaPacket(Callback, Callback) {
    NotBuilt("CGachaManager.SendTutorialGachaPacket");
    return {};
}

// Callers must test the result before they use it, since it refers to no object.
Ref<Object> PopupGachaResult::TutorialCard() const { return {}; }

Ref<Object> PopupGachaResult::TutorialOkButton() const { return {}; }

void PopupGachaResult::TutorialForceDetailCard() { NotBuilt("PopupGachaResult.TutorialForceDetailCard"); }

} // namespace game
