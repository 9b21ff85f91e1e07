/*
 * Registers the popup without binding any fields of its own.
 */
#include "game/shared_ui/player/popup_pfofile_select.h"

namespace game {

DESCRIBE(PopupPfofileSelect, Popup);

} // namespace game
