#include "game/shop/currency/popup_with_draw.h"
#include "engine/core/describe.h"

namespace game {

DESCRIBE(PopupWithDraw, Popup);

} // namespace game
