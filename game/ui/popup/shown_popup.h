// Finds an open popup by its class.
#pragma once
#include "game/ui/popup/popup_manager.h"

namespace game {

// Returns the oldest open popup of this class, or null.
template <class P> Ref<P> ShownPopup() { return dynamic_cast<P*>(CPopupManager::FindShowPopup(P::Kind).Get()); }

} // namespace game
