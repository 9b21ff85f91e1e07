/*
 * Makes the component available to layouts; the header holds its behaviour, which lists the
 * children once, on waking.
 */
#include "game/ui/widgets/list_item_container.h"

namespace game {

DESCRIBE(ListItemContainer, Component);

} // namespace game
