/*
 * Lets the player choose between two accounts and reports the choice to the publisher SDK as an
 * option ID. Keeping the current account, by its button, the close button or the back key, sends
 * the cancel ID without a further question. Loading the other needs a second confirmation, then
 * sends the load ID with a callback that restarts the game.
 */
#include "game/launcher/account/popup_data_choice.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/text/markup.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupDataChoice::Kind = POPUP_TYPE::DATA_CHOICE;
DESCRIBE(PopupDataChoice, Popup, FIELD(BtnClose, "Box/BtnClose"), FIELD(LoadDataLevelObj, "Box/Accounts/Load/Level"),
         FIELD(LoadDataNicknameObj, "Box/Accounts/Load/Nickname"), FIELD(CurrentDataLevelObj, "Box/Accounts/Current/Level"),
         FIELD(CurrentDataNicknameObj, "Box/Accounts/Current/Nickname"), FIELD(LoadDataButtonObj, "Box/Accounts/Load/Choose"),
         FIELD(CurrentDataButtonObj, "Box/Accounts/Current/Choose"));

// The load button ignores further taps for this many seconds.
static constexpr double RepeatPause = 1;

static void SelectCancelOption() { CCorvaneSDK::SetSelectChannelConnectOptionID(CCorvaneSDK::Instance()->cancel_channel_connection_id); }

// The callback belongs to the SDK object and not to the popup, which may be gone by the time the
// restart is due.
static void SelectLoadOption() {
    Ref<CCorvaneSDK> sdk = CCorvaneSDK::Instance();
    CCorvaneSDK::SetSelectChannelConnectOptionID(sdk->load_channel_connection_id, {sdk.Get(), [] { CCorvaneSDK::RestartGame(); }});
}

void PopupDataChoice::Init() {
    // The close widget acts as soon as it is pressed down, as it is bound through pointer events
    // and not as a Button.
    BtnClose->down.Bind(this, &Self::KeepCurrentData);
    CurrentDataButtonObj->Bind(this, &Self::KeepCurrentData);
    LoadDataButtonObj->Bind(this, &Self::AskToLoadData);
}

void PopupDataChoice::SetLoadDataInfo(std::string level, std::string nickname) {
    LoadDataLevelObj->SetPlayerText(Format(GetString("Setting_Account_Lv"), level));
    LoadDataNicknameObj->SetPlayerText(nickname);
}

void PopupDataChoice::SetCurrentDataInfo(std::string level, std::string nickname) {
    CurrentDataLevelObj->SetPlayerText(Format(GetString("Setting_Account_Lv"), level));
    CurrentDataNicknameObj->SetPlayerText(nickname);
}

void PopupDataChoice::KeepCurrentData() {
    Close();
    CSoundManager::PlayTouchSound();
    SelectCancelOption();
}

// Makes the same choice as KeepCurrentData, but without the touch sound.
void PopupDataChoice::OnBackKeyPress() {
    SelectCancelOption();
    Close();
}

// The wording depends on whether the current account has a linked channel. A nickname that the SDK
// does not hold becomes an empty string, so the text can still be formatted.
static std::string LoadQuestion() {
    Ref<CCorvaneSDK> sdk = CCorvaneSDK::Instance();
    bool isCurrentAccountLinked = CCorvaneSDK::GetConnectedChannelsByAuthServer();
    const char* key = isCurrentAccountLinked ? "Common_Launcher_Load_SaveFile_Confirm01" : "Common_Launcher_Load_SaveFile_Confirm02";
    return Format(GetString(key), Literal(sdk->str_load_channel_nickname.value_or("")),
                  Literal(sdk->str_cancel_channel_nickname.value_or("")));
}

Async<> PopupDataChoice::AskToLoadData() {
    double pressed = Time::Real();
    Ref<BasePopup> question = CPopupManager::ShowTwoButton(LoadQuestion(), "Common_Cancel", "Common_Launcher_Load_SaveFile");
    IgnoreTapsAtFirst(question->GetObject()); // Its "Load" lies over this popup's.
    // After a refusal the coroutine lingers until a second has passed since the tap: refused after
    // 0.4 seconds, it waits 0.6 more; refused after 3, nothing is left to wait.
    if (!co_await question->Confirmed()) co_return co_await RealSeconds(pressed + RepeatPause - Time::Real());
    CPopupManager::RemoveAllPopup();
    // The choice is sent after the popups are cleared, through a free function that touches no
    // member of this one.
    SelectLoadOption();
}

} // namespace game
