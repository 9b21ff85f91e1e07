// A button has one handler, and binding another replaces it. The button ignores taps until an asynchronous handler has ended.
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
    // Returns whether the button is usable and neither its handler nor that of a button with the same gate is running.
    bool CanBeTapped() const;
    // Makes both buttons ignore taps while a handler of either is running.
    void ShareGate(Ref<Button> other);

    // The handlers may be read, kept, or given to another button.
    Handler OnClick, OnHold;
    // The time in real seconds after which a press counts as a hold.
    float holdAfter = 0.7f;
    // The graphic that shows the button's states. If it is null, the object's own graphic does.
    Ref<Graphic> target;
    Color pressedColor{0xE0E0E0}, offColor{0xFFFFFF};
    float pressedScale = 0.96f, offGrey = 1;
    // The name of the sound of a tap, which is passed to the game.
    std::string sound;
    // A tap calls this method of the nearest component above that has it. Layouts use this instead of a handler.
    std::string method, argument;

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnPress(Vec2 position) override;
    void UpdateHold(double seconds) override;
    void OnRelease() override;
    void OnTap() override;
    void OnKey(Key key) override;
    void CallMethodAbove();
    void UpdateAppearance();

    // The look that the current state has set, and the former one, which is restored unless somebody else has changed the look since.
    struct AppearanceChange {
        Color color, oldColor;
        Vec3 scale, oldScale;
    };

    std::optional<AppearanceChange> appliedChange;
    // Buttons with the same gate share this flag.
    std::shared_ptr<bool> isHandlerRunning = std::make_shared<bool>(false);
    bool pressed = false;
    // The last press has become a hold, so its end is no tap.
    bool held = false;
};

} // namespace engine
