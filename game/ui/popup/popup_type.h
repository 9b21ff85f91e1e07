// The kinds of popups, by which they are opened, found and closed.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class POPUP_TYPE {
#define POPUP_KIND(name, number, layout) name = number,
#include "game/ui/popup/popup_types.def"
#undef POPUP_KIND
};
const EnumName* NamesOf(POPUP_TYPE);
// Returns the path of the type's layout, or an empty text if it has none.
std::string_view LayoutOf(POPUP_TYPE type);

} // namespace game
