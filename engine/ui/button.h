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

    // Binds a handler that runs once the button has been held for `holdAfter`, and then every frame.
    template <class C, class F> void BindHold(C* owner, F f) { OnHold = Handler::Of<int>(owner, f); }

    // Runs the handler as a tap does, even while the button is hidden.
    void Click();
    // Shows the child "On" or the child "Off".
    void SetOn(bool on);
    void SetInteractable(bool on) override;
    // Returns whether the button is usable, and no handler of its own or of its gate is running.
    bool CanBeTapped() const;
    // Makes both buttons ignore taps while a handler of either is running.
    void ShareGate(Ref<Button> other);

    // The handlers may be read, kept, or given to another button.
    Handler OnClick, OnHold;
    // This is in real seconds.
    float holdAfter = 0.7f;
    // Shows the button's states. If it is null, the object's own graphic does.
    Ref<Graphic> target;
    Color pressedColor{0xE0E0E0}, offColor{0xFFFFFF};
    float pressedScale = 0.96f, offGrey = 1;
    // Names the sound of a tap, which is passed to the game.
    std::string sound;
    // These let a layout name a method of a component above, which a tap calls.
    std::string method, argument;

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnPress(Vec2 place) override;
    void OnRest(double seconds) override;
    void OnRelease() override;
    void OnTap() override;
    void CallMethodAbove();
    void UpdateAppearance();

    // Records what a button state changed and what was there before, so that only this is restored.
    struct Painted {
        Color color, before;
        Vec3 scale, scaleBefore;
    };

    std::optional<Painted> painted;
    // Buttons that share a gate share this flag.
    std::shared_ptr<bool> running = std::make_shared<bool>(false);
    bool pressed = false, held = false;
};

} // namespace engine
