// One handler a button: a new one replaces the old. A handler that waits keeps the button dead until it ends.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"

namespace engine {

class Button : public Widget {
    COMPONENT(Button)
  public:
    template <class C, class F> void Bind(C* owner, F f) { OnClick = Handler::Of<int>(owner, f); }
    template <class C, class F> void BindHold(C* owner, F f) { OnHold = Handler::Of<int>(owner, f); } // after holdAfter, then each frame
    void Click();              // runs the handler as a tap does, also while the button is hidden
    void SetOn(bool on);       // shows its child "On" or "Off"
    void SetInteractable(bool on);
    bool CanBeTapped() const;  // switched on, with all groups above it, and no handler of its own is running
    void ShareGate(Ref<Button> other); // dead together

    Handler OnClick, OnHold;   // to be read, kept, or given to another button
    bool interactable = true;
    float holdAfter = 0.7f;    // real seconds
    Ref<Graphic> target;       // what shows the states; else its own object's graphic
    Color pressedColor{0xE0E0E0}, offColor{0xFFFFFF};
    float pressedScale = 0.96f, offGrey = 1;
    std::string sound;         // of a tap, by name: told to the game's sounds
    std::string method, argument; // a method of a component above, called by a tap: for layouts

  private:
    friend class Input;
    void OnWake() override;
    void OnDisable() override;
    Async<> Press();
    void Look();
    bool busy = false, pressed = false;
    Ref<Button> gate;
};

} // namespace engine
