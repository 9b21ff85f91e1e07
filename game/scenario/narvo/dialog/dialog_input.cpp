/*
 * Gathers requests from keys, taps and buttons in flags and turns them into at most one next-line
 * event per frame. The callbacks only set flags; the frame step adds its own polling, lets an open
 * menu cancel the request, and then clears the flag and informs the listeners under its object.
 */
#include "game/scenario/narvo/dialog/dialog_input.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "game/scenario/narvo/core/event_system.h"
#include "game/scenario/narvo/dialog/menu_dialog.h"
#include "game/scenario/narvo/dialog/writer.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game::Narvo {

NAMES(ClickMode, Disabled, ClickAnywhere, ClickOnDialog, ClickOnButton);
DESCRIBE(DialogInput, Component, FIELD(clickMode), FIELD(nextClickDelay), FIELD(cancelEnabled), FIELD(ignoreMenuClicks),
         METHOD(SetNextLineFlag), METHOD(SetDialogClickedFlag), METHOD(SetButtonClickedFlag));

void DialogInput::OnWake() {
    // Waking overrides the value set in the layout, so cancel works only if it is enabled later.
    cancelEnabled = false;
    preClickMode = clickMode;
    writer = GetObject().Get<Writer>();
    EventSystem::CheckEventSystem();
}

void DialogInput::OnEnable() { enabledFrame = Time::FrameNumber(); }

// The tap that resumes the story enables this component, and must not also skip the line.
bool DialogInput::IsFingerLifted() const {
    return Time::FrameNumber() != enabledFrame && std::ranges::count(Input::Fingers(), Phase::Ended, &Finger::phase);
}

void DialogInput::OnFrame() {
    // Comes before the early return, so the popup state stays current in frames without an event
    // system.
    bool wasCovered = std::exchange(isCovered, CPopupManager::HasSomePopup() || CPopupManager::HasErrorPopup());
    Ref<EventSystem> events = EventSystem::Current();
    if (!events) return;
    ReadKeys(*events);
    if (clickMode == ClickMode::ClickOnDialog && std::exchange(dialogClickedFlag, false)) SetNextLineFlag();
    bool isTapForPopup = wasCovered || isCovered; // The tap that closes a popup comes when that has already gone.
    if (clickMode == ClickMode::ClickAnywhere && !isTapForPopup && IsFingerLifted()) SetNextLineFlag();
    ignoreClickTimer = std::max(ignoreClickTimer - Time::Frame(), 0.f);
    // Has to stand after everything that sets the flags and before the event is sent. The request
    // is dropped, not kept until the menu closes.
    if (ignoreMenuClicks && IsMenuOpen()) dialogClickedFlag = nextLineInputFlag = false;
    if (std::exchange(nextLineInputFlag, false)) SendNextLineEvent();
}

void DialogInput::ReadKeys(const EventSystem& events) {
    if (!writer) writer = GetObject().Get<Writer>();
    // Keys count only while the writer is writing. A cancel key that is held asks again in each
    // frame.
    bool isKeyDown = events.IsSubmitPressed() || (cancelEnabled && events.IsCancelHeld());
    if (writer && writer->IsWriting() && isKeyDown) SetNextLineFlag();
}

bool DialogInput::IsMenuOpen() {
    Ref<MenuDialog> menu = MenuDialog::ActiveMenuDialog();
    return menu && menu->IsActive() && menu->DisplayedOptionsCount() > 0;
}

void DialogInput::SendNextLineEvent() const {
    for (Ref<Component> component : GetObject().AllInChildren<Component>())
        if (auto* listener = dynamic_cast<IDialogInputListener*>(component.Get())) listener->OnNextLineEvent();
}

void DialogInput::SetDialogClickedFlag() {
    // With a delay of 0.5, taps on the dialog are ignored for half a second after an accepted one.
    // Ignored taps do not prolong the wait.
    if (ignoreClickTimer > 0) return;
    ignoreClickTimer = nextClickDelay;
    if (clickMode == ClickMode::ClickOnDialog) dialogClickedFlag = true;
}

void DialogInput::SetButtonClickedFlag() {
    if (clickMode != ClickMode::Disabled) SetNextLineFlag();
}

} // namespace game::Narvo
