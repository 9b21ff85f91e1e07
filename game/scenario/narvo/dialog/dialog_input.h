// Turns taps and keys into the next-line event of the say dialog on its object.
#pragma once
#include "engine/core/object.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

class EventSystem;
class Writer;

enum class ClickMode { Disabled, ClickAnywhere, ClickOnDialog, ClickOnButton };

class DialogInput : public Component {
    COMPONENT(DialogInput)
  public:
    void SetNextLineFlag() { nextLineInputFlag = true; }

    // A layout binds these two to a tap on the dialog and to its continue button.
    void SetDialogClickedFlag();
    void SetButtonClickedFlag();

    ClickMode clickMode = ClickMode::Disabled, preClickMode = ClickMode::Disabled;
    float nextClickDelay = 0;
    bool cancelEnabled = true, ignoreMenuClicks = true;

  private:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    bool IsFingerLifted() const;
    void ReadKeys(const EventSystem& events);
    static bool IsMenuOpen();
    void SendNextLineEvent() const;

    bool dialogClickedFlag = false, nextLineInputFlag = false;
    float ignoreClickTimer = 0;
    long enabledFrame = 0;
    bool isCovered = false; // Whether a popup lay over the story in the last frame.
    Ref<Writer> writer;
};

} // namespace game::Narvo
