#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/player/state/player.h"
#include "game/settings/screens/option_popup.h"
#include "game/shared_ui/tips/popup_navigation.h"
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "game/ui/common_popups/device_permission_popups.h"
#include "game/ui/common_popups/popup_exit.h"
#include "game/ui/common_popups/popup_show_as_popup.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_input_field.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum POPUP_TYPE;

// Tooltips.
template <class... A> static Ref<PopupToolTip> ShowTip(const A&... what) {
    return CPopupManager::SetPopupUI<PopupToolTip>([&](PopupToolTip& tip) { tip.OpenUI(what...); });
}

Ref<PopupToolTip> CommonPopups::ShowTootip(long itemIndex, ITEM_TYPE itemType) { return ShowTip(itemIndex, itemType); }

Ref<PopupToolTip> CommonPopups::ShowTootip(REWARD_TYPE type) { return ShowTip(type); }

Ref<PopupToolTip> CommonPopups::ShowTootip(const DropTable& dropTable) { return ShowTip(dropTable); }

Ref<PopupToolTip> CommonPopups::ShowTootip(MEMBER_ABILITY_TYPE type) { return ShowTip(type); }

Ref<PopupToolTip> CommonPopups::ShowToolTip(std::string Desc, std::string Title) { return ShowTip(Desc, Title); }

Ref<PopupToolTip> CommonPopups::ShowTootip(Ref<CMemberCardItem> card) {
    Ref<PopupToolTip> tip = CPopupManager::SetPopupUI<PopupToolTip>(TOOLTIP_MISSION_CARD);
    if (tip) tip->OpenUI(card);
    return tip;
}

// Shared by all features.
Ref<PopupNavigation> CommonPopups::ShowPopupNavigation(int index, std::string naviNameID) {
    if (index < 1) return {};
    return CPopupManager::SetPopupUI<PopupNavigation>([&](PopupNavigation& popup) { popup.OpenUI(index, naviNameID); });
}

Ref<Popup_ShowAsPopup> CommonPopups::ShowGameObjectAsPopup(Ref<Object> go) {
    return CPopupManager::SetPopupUI<Popup_ShowAsPopup>([go](Popup_ShowAsPopup& popup) { popup.ShowAsPopup(go); });
}

Ref<BasePopup> CommonPopups::ShowInputTextPopup(std::string titleID, std::string MsgID, InputKind type, ButtonLayOutType btnType) {
    Ref<BasePopup> popup = CPopupManager::SetPopupUI<BasePopup>(BASE_POPUP);
    popup->SetTitle(titleID);
    popup->SetMsg(MsgID);
    popup->m_ButtonLayOut->SetLayOutType(btnType);
    Ref<PopupInputFieldLayOut> input = popup->InitPopupInpuyFleld();
    input->GetField()->kind = type;
    if (const std::string& own = CPlayer::Instance().IntroduceMent; !own.empty()) input->GetField()->placeholder->SetPlayerText(own);
    input->HasText.Bind(popup->m_ButtonLayOut.Get(),
                        [buttons = popup->m_ButtonLayOut](bool has) { buttons->SetEnabled(FirstButton, has); });
    return popup;
}

Ref<OptionPopup> CommonPopups::ShowOptionPopup() {
    return CPopupManager::SetPopupUI<OptionPopup>([](OptionPopup& popup) { popup.SwitchingTab(true); });
}

Ref<Popup_DevicePermission> CommonPopups::ShowPermissionPopup(std::string textCode, Callback afterTextShow, Callback onTouch) {
    return CPopupManager::SetPopupUI<Popup_DevicePermission>([&](Popup_DevicePermission& popup) {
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
    if (CPopupManager::FindShowPopup(EXIT_POPUP)) return {};
    return CPopupManager::SetPopupUI<Popup_Exit>(EXIT_POPUP, PopupPlace::Errors);
}

} // namespace game
