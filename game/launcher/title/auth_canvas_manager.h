// The title screen. It is visible through the whole launch, and a touch on it starts the login.
#pragma once
#include "engine/core/component.h"
#include <string>

namespace engine {
class Button;
class InputField;
class PointerEvents;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MemberPanelRoller;

class CAuthCanvasManager : public Component {
    COMPONENT(CAuthCanvasManager)
  public:
    // Binds the buttons with touch-to-start switched off, and opens the age question and the terms.
    void Initialize();
    // Stops the pictures and lets go of them.
    void FinishCanvas();

    // Loads the pictures and starts to cross-fade through them.
    void StartRollingMemberPanel();
    // With true, goes on to the next picture at once. With false, stops a running cross-fade.
    void MemberPanelOperationStatus(bool advance);
    // Shows the company line.
    void InitBottomText();
    // Fades the fiction notice in, or hides it.
    void ShowAlertObject(bool shown);
    void SetLoadingTipStatus(bool shown);

    void DisablePressTouchObject();
    // Enables touch-to-start, fades the buttons in and shows the version.
    void EnablePressTouchObject();

    // Asks the login server about the account, and moves the launcher on. Defined in login/account_check.cpp.
    Async<> SignProcessingCompleted();

    // Returns the box for the day password, which is hidden unless somebody shows it.
    Ref<Object> GetHolletPassObject() const { return holletPasswordObj; }

    // The nickname that the account check returned. It is empty for a new player.
    std::string auth_check_nick_name;

  private:
    void OnWake() override;
    void CompleteCoverAnimation();
    std::vector<Ref<Object>> FadingElements() const;
    Async<> WatchFirstPatch();
    Async<> OnTouchToStart();
    void OnAccountLink();
    void ReplayIntro();
    Async<> SendPacket_HolletDayOnePassword();

    Ref<MemberPanelRoller> memberPanels;
    Ref<PointerEvents> pressTouchObject, btnLinkObject;
    Ref<Object> AlertObject, loading_tip_object, holletPasswordObj;
    Ref<Text> AlertTextTextObject, companyTextObject, TextServer, replayReason;
    Ref<Button> BtnReplayIntro, deleteDownloadDataButton, resourcesValidationButton, SendPasswordButton;
    Ref<InputField> holletPasswordInput;
    bool isEnablePressAnyKey = false;
    Routine firstPatchWatcher;
};

} // namespace game
