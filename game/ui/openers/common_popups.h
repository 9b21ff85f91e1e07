// Popups that all features share: tooltips, options, permissions, and those of the launcher.
// Defined in shared_ui/openers.cpp.
#pragma once
#include "engine/core/async.h"
#include "engine/core/ref.h"
#include "game/app/core/callback.h"
#include <string>
#include <vector>

namespace engine {
class Object;
enum class InputKind;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;

class OptionPopup;
class PopupAccountLink;
class PopupDataChoice;
class PopupInputText;
class PopupNavigation;
class PopupToolTip;
class PopupUserBlock;
class Popup_DevicePermission;
class Popup_DevicePermissionAskAgain;
class Popup_Exit;
class Popup_ShowAsPopup;
enum class ButtonLayOutType;
enum class ITEM_TYPE;
enum class MEMBER_ABILITY_TYPE;
enum class REWARD_TYPE;
struct DropTable;

struct CommonPopups {
    // A tooltip appears beside the finger and stays until its opener removes it.
    static Ref<PopupToolTip> ShowTootip(long itemIndex, ITEM_TYPE itemType);
    static Ref<PopupToolTip> ShowTootip(REWARD_TYPE type);
    static Ref<PopupToolTip> ShowTootip(const DropTable& dropTable);
    static Ref<PopupToolTip> ShowTootip(Ref<CMemberCardItem> card);
    static Ref<PopupToolTip> ShowTootip(MEMBER_ABILITY_TYPE type);
    static Ref<PopupToolTip> ShowToolTip(std::string DescKey, std::string Title, bool isKey);

    // Lists the ways to obtain something. It returns null for an index below 1.
    static Ref<PopupNavigation> ShowPopupNavigation(int index, std::string naviNameID);
    // Lifts an object out of its screen until the popup closes.
    static Ref<Popup_ShowAsPopup> ShowGameObjectAsPopup(Ref<Object> go);
    // Its first button can be used once there is a text.
    static Ref<PopupInputText> ShowInputTextPopup(std::string titleID, std::string MsgID, InputKind type, ButtonLayOutType btnType);
    static Ref<OptionPopup> ShowOptionPopup();
    // Explains why the device is about to ask. The callbacks run once the text is set, and at each tap on the popup.
    static Ref<Popup_DevicePermission> ShowPermissionPopup(std::string textCode, Callback afterTextShow = {}, Callback onTouch = {});
    // The popup answers once the permission is granted.
    static Ref<Popup_DevicePermissionAskAgain> ShowPermissionAskAgainPopup(std::string textCode);
    // Returns null if the question is open already.
    static Ref<Popup_Exit> ShowExitPopup();

    // Returns the index of the chosen server. This and the openers below are defined in launcher/openers.cpp.
    static Async<int> ShowPopupCDN(std::vector<std::string> data);
    static Ref<PopupDataChoice> ShowPopupDataChoice();
    static Ref<PopupAccountLink> ShowPopupAccountLink(Callback backAction = {});
    static Ref<PopupUserBlock> ShowPopupUserBlock(double leftTime, int code);
};

} // namespace game
