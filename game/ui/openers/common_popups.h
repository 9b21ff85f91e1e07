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
class BasePopup;
class OptionPopup;
class PopupAccountLink;
class PopupDataChoice;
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
    // Beside the finger, for as long as whoever opened it keeps it.
    static Ref<PopupToolTip> ShowTootip(long itemIndex, ITEM_TYPE itemType);
    static Ref<PopupToolTip> ShowTootip(REWARD_TYPE type);
    static Ref<PopupToolTip> ShowTootip(const DropTable& dropTable);
    static Ref<PopupToolTip> ShowTootip(Ref<CMemberCardItem> card);
    static Ref<PopupToolTip> ShowTootip(MEMBER_ABILITY_TYPE type);
    static Ref<PopupToolTip> ShowToolTip(std::string Desc, std::string Title); // string keys, or texts as they are

    static Ref<PopupNavigation> ShowPopupNavigation(int index, std::string naviNameID); // the ways to obtain something; none below 1
    static Ref<Popup_ShowAsPopup> ShowGameObjectAsPopup(Ref<Object> go); // an object of the screen, until the popup closes
    // Its first button can be used once there is a text.
    static Ref<BasePopup> ShowInputTextPopup(std::string titleID, std::string MsgID, InputKind type, ButtonLayOutType btnType);
    static Ref<OptionPopup> ShowOptionPopup();
    // Explains why the device is about to ask. The callbacks run once the text is set, and at each tap on the popup.
    static Ref<Popup_DevicePermission> ShowPermissionPopup(std::string textCode, Callback afterTextShow = {}, Callback onTouch = {});
    static Ref<Popup_DevicePermissionAskAgain> ShowPermissionAskAgainPopup(std::string textCode); // answers once it is granted
    static Ref<Popup_Exit> ShowExitPopup(); // none: it is open

    // These are defined in launcher/openers.cpp.
    static Async<int> ShowPopupCDN(std::vector<std::string> data); // the chosen server's place in the list
    static Ref<PopupDataChoice> ShowPopupDataChoice();
    static Ref<PopupAccountLink> ShowPopupAccountLink(Callback backAction = {});
    static Ref<PopupUserBlock> ShowPopupUserBlock(double leftTime, int code);
};

} // namespace game
