/*
 * Opens popups that many features share, through CPopupManager::SetPopupUI. Where a popup needs
 * data, an opener either passes a function that fills it in, or does so after the call, once it
 * has checked that the result is not null. The popup goes back to the caller, who has to expect
 * null as well.
 */
#include "game/settings/screens/option_popup.h"
#include "game/shared_ui/player/popup_input_text.h"
#include "game/shared_ui/tips/popup_navigation.h"
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "game/ui/common_popups/device_permission_popups.h"
#include "game/ui/common_popups/popup_exit.h"
#include "game/ui/common_popups/popup_show_as_popup.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {
using enum POPUP_TYPE;

// Tooltips.

template <class... A> static Ref<PopupToolTip> ShowTip(const A&... what) {
    // The argument types select the overload of OpenUI, so one helper serves the tooltips that
    // name no popup type. The arguments are captured by reference, which relies on SetPopupUI
    // calling the function before it returns.
    return CPopupManager::SetPopupUI<PopupToolTip>([&](PopupToolTip& tip) { tip.OpenUI(what...); });
}

Ref<PopupToolTip> CommonPopups::ShowTootip(long itemIndex, ITEM_TYPE itemType) { return ShowTip(itemIndex, itemType); }

Ref<PopupToolTip> CommonPopups::ShowTootip(REWARD_TYPE type) { return ShowTip(type); }

Ref<PopupToolTip> CommonPopups::ShowTootip(const DropTable& dropTable) { return ShowTip(dropTable); }

Ref<PopupToolTip> CommonPopups::ShowTootip(MEMBER_ABILITY_TYPE type) { return ShowTip(type); }

Ref<PopupToolTip> CommonPopups::ShowToolTip(std::string DescKey, std::string Title, bool isKey) { return ShowTip(DescKey, Title, isKey); }

Ref<PopupToolTip> CommonPopups::ShowTootip(Ref<CMemberCardItem> card) {
    // A card's tooltip has its own popup type, so it cannot go through ShowTip, which passes none.
    Ref<PopupToolTip> tip = CPopupManager::SetPopupUI<PopupToolTip>(TOOLTIP_MISSION_CARD);
    if (tip) tip->OpenUI(card);
    return tip;
}

// Shared by all features.

Ref<PopupNavigation> CommonPopups::ShowPopupNavigation(int index, std::string naviNameID) {
    // Indexes start at 1; for 0 or a negative one no popup opens and the caller gets null.
    if (index < 1) return {};
    return CPopupManager::SetPopupUI<PopupNavigation>([&](PopupNavigation& popup) { popup.OpenUI(index, naviNameID); });
}

Ref<Popup_ShowAsPopup> CommonPopups::ShowGameObjectAsPopup(Ref<Object> go) {
    return CPopupManager::SetPopupUI<Popup_ShowAsPopup>([go](Popup_ShowAsPopup& popup) { popup.ShowAsPopup(go); });
}

Ref<PopupInputText> CommonPopups::ShowInputTextPopup(std::string titleID, std::string MsgID, InputKind type, ButtonLayOutType btnType) {
    auto popup = CPopupManager::SetPopupUI<PopupInputText>(BASE_POPUP);
    if (!popup) return {};
    // Init gets the input field that SetPlaceholder and SetContentType use, so it has to come
    // before them.
    popup->Init();
    popup->SetMsg(MsgID);
    popup->SetTitle(titleID);
    popup->SetPlaceholder();
    popup->SetContentType(type);
    popup->SetButtonLayoutType(btnType);
    return popup;
}

Ref<OptionPopup> CommonPopups::ShowOptionPopup() {
    return CPopupManager::SetPopupUI<OptionPopup>([](OptionPopup& popup) { popup.Open(); });
}

Ref<Popup_DevicePermission> CommonPopups::ShowPermissionPopup(std::string textCode, Callback afterTextShow, Callback onTouch) {
    return CPopupManager::SetPopupUI<Popup_DevicePermission>([&](Popup_DevicePermission& popup) {
        // Both callbacks are set before the text, so they are in place by the time it appears.
        popup.SetTouchACtion(onTouch);
        popup.SetAction(afterTextShow);
        popup.SetText(textCode);
    });
}

Ref<Popup_DevicePermissionAskAgain> CommonPopups::ShowPermissionAskAgainPopup(std::string textCode) {
    return CPopupManager::SetPopupUI<Popup_DevicePermissionAskAgain>(
        [&](Popup_DevicePermissionAskAgain& popup) { popup.SetText(textCode); });
}

Ref<Popup_Exit> CommonPopups::ShowExitPopup() {
    // A second request while the exit popup is shown gets null, so it does not stack.
    if (Popup_Exit::Shown()) return {};
    return CPopupManager::SetPopupUI<Popup_Exit>(EXIT_POPUP, PopupPlace::Errors);
}

} // namespace game
