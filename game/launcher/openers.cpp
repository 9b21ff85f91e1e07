#include "game/launcher/popup_cdn.h"
#include "game/ui/openers/later.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum POPUP_TYPE;

Async<int> CommonPopups::ShowPopupCDN(std::vector<std::string> data) {
    Ref<PopupCDN> popup = CPopupManager::SetPopupUI<PopupCDN>([&](PopupCDN& shown) { shown.Initialize(data); });
    return popup ? popup->SelectAsObservable() : Async<int>(0);
}

Ref<PopupDataChoice> CommonPopups::ShowPopupDataChoice() { return Later(DATA_CHOICE); }

Ref<PopupAccountLink> CommonPopups::ShowPopupAccountLink() { return Later(ACCOUNT_LINK); }

Ref<PopupUserBlock> CommonPopups::ShowPopupUserBlock(long, int) { return Later(USER_BLOCK); }

} // namespace game
