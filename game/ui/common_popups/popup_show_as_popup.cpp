/*
 * Moves an object into the popup's container and keeps the guard that later returns it.
 */
#include "game/ui/common_popups/popup_show_as_popup.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE Popup_ShowAsPopup::Kind = POPUP_TYPE::CONTAINER_POPUP;
DESCRIBE(Popup_ShowAsPopup, Popup, FIELD(Container, "Container"));

void Popup_ShowAsPopup::ShowAsPopup(Ref<Object> go) { lifted.emplace(go, Container); }

} // namespace game
