/*
 * Builds the name table and the layout lookup from the same list that defines the enum, so a new
 * entry there reaches all three.
 */
#include "game/ui/popup/popup_type.h"

namespace game {

const EnumName* NamesOf(POPUP_TYPE) {
    static constexpr EnumName names[] = {
#define POPUP_KIND(name, number, layout) {#name, number},
#include "game/ui/popup/popup_types.def"
#undef POPUP_KIND
        {}};
    return names;
}

std::string_view LayoutOf(POPUP_TYPE type) {
    switch (type) {
#define POPUP_KIND(name, number, layout) \
    case POPUP_TYPE::name: return layout;
#include "game/ui/popup/popup_types.def"
#undef POPUP_KIND
    }
    return "";
}

} // namespace game
