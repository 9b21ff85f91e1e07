// One handler a button: a new one replaces the old. A handler that waits keeps the button dead until it ends.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"
#include <memory>
#include <optional>

namespace engine {

class Button : public Control {
    COMPONENT(Button)
  public:
    template <class C, class F> void Bind(C* owner, F f) { OnClick = Handler::Of<int>(owner, f); }

    template <class C, class F> void BindHold(C* owner, F f) { OnHold = Handler::Of<int>(owner, f); } // after holdAfter, then each frame

    void Click(); // runs the handler as a tap does, also while the button is hidden
    void SetOn(bool on); // shows its child "On" or "Off"
    void SetInteractable(bool on) override;
    bool CanBeTapped() const; // usable, and no handler of its own or of its gate is running
    void ShareGate(Ref<Button> other); // dead together

    Handler OnClick, OnHold; // to be read, kept, or given to another button
    float holdAfter = 0.7f; // real seconds
    Ref<Graphic> target; // what shows the states; else its own object's graphic
    Color pressedColor{0xE0E0E0}, offColor{0xFFFFFF};
    float pressedScale = 0.96f, offGrey = 1;
    std::string sound; // of a tap, by name: told to the game's sounds
    std::string method, argument; // a method of a component above, called by a tap: for layouts

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnPress(Vec2 place) override;
    void OnRest(double seconds) override;
    void OnRelease() override;
    void OnTap() override;
    void CallMethodAbove();
    void UpdateAppearance();

    struct Painted { // what a state changed, and what it found: only that is put back
        Color color, before;
        Vec3 scale, scaleBefore;
    };

    std::optional<Painted> painted;
    std::shared_ptr<bool> running = std::make_shared<bool>(false); // one for all that share a gate
    bool pressed = false, held = false;
};

} // namespace engine
