/*
 * Ties the popup to its type and describes it without fields.
 */
#include "game/shop/currency/popup_with_draw.h"
#include "engine/core/describe.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupWithDraw::Kind = POPUP_TYPE::WITHDRAW;
DESCRIBE(PopupWithDraw, Popup);

} // namespace game
