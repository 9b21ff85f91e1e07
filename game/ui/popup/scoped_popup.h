// Closes a popup at the end of a coroutine, however that ends.
#pragma once
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

// Holds an open popup, or null, and closes it when it goes out of scope.
template <class P> class ScopedPopup {
  public:
    [[nodiscard]] explicit ScopedPopup(Ref<P> popup) : popup(popup) {}

    ScopedPopup(const ScopedPopup&) = delete;

    ~ScopedPopup() { CPopupManager::RemovePopup(popup); }

    explicit operator bool() const { return bool(popup); }

    const Ref<P>& operator->() const { return popup; }

    // Leaves the popup open, and returns it.
    Ref<P> Release() { return std::exchange(popup, {}); }

  private:
    Ref<P> popup;
};

} // namespace game
