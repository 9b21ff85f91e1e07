#include "game/ui/common_popups/popup_show_as_popup.h"

namespace game {

DESCRIBE(Popup_ShowAsPopup, Popup, FIELD(Container, "Container"));

void Popup_ShowAsPopup::ShowAsPopup(Ref<Object> go) { lifted.emplace(go, Container); }

} // namespace game
