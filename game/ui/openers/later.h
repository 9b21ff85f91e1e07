// What the opener of a popup gives whose screen is still to be built: it says so, and the popup is none.
#pragma once
#include "engine/core/async.h"
#include "game/common/not_built.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/standard_popups.h"

namespace game {

struct Later {
    explicit Later(POPUP_TYPE type) { NotBuilt(std::string("The popup ") + NameOf(NamesOf(type), long(type))); }

    template <class P> operator Ref<P>() const { return {}; }

    operator Async<>() const { return {}; } // nobody waits for it
};

// The same for a popup that the player asks for with a button: a message says that it cannot be opened.
inline Later LaterWithMessage(POPUP_TYPE type) {
    StandardPopups::Alert("Common_Content_Missing");
    return Later(type);
}

} // namespace game
