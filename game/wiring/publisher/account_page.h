// The account page of the options popup, which the SDK wrapper refreshes.
#pragma once
#include "game/settings/screens/option_account_ui.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

// Returns null unless the options popup is open on its account page.
inline Ref<OptionAccountUI> ShownAccountPage() {
    if (!CPopupManager::FindShowPopup(POPUP_TYPE::OPTION_POPUP)) return {};
    return Stage::Find<OptionAccountUI>();
}

} // namespace game
