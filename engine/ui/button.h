// A button has one handler, and binding another replaces it. The button ignores taps until the handler has ended and its rest is over.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"
#include <memory>
#include <optional>

namespace engine {

// The usual rests of a button, in seconds.
constexpr double ShortRest = 0.25, MediumRest = 0.5, LongRest = 1;

class Button : public Control {
    COMPONENT(Button)
  public:
    // Binds the handler of a tap. The button ignores further taps until the handler has ended and `restSeconds` of real
    // time have passed, so that a double tap acts once.
    template <class C, class F> void Bind(C* owner, F f, double restSeconds = 0) {
        onClick = Handler::Of<int>(owner, f);
        rest = restSeconds;
    }

    // Binds a handler that runs once the button has been held for `holdAfter`, and then every frame.
    template <class C, class F> void BindHold(C* owner, F f) { onHold = Handler::Of<int>(owner, f); }

    // Runs the handler as a tap does, even while the button is hidden.
    void Click();
    // Shows the child "On" or the child "Off".
    void SetOn(bool on);
    void SetInteractable(bool on) override;
    // Returns whether the button is usable, and neither its handler nor that of a button with the same gate is running or resting.
    bool CanBeTapped() const;
    // Makes both buttons ignore taps while a handler of either is running or resting.
    void ShareGate(Ref<Button> other);

    // The handlers may be read, kept, or given to another button.
    Handler onClick, onHold;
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
    // Buttons with the same gate share this flag. It stays set during the rest.
    std::shared_ptr<bool> isHandlerRunning = std::make_shared<bool>(false);
    double rest = 0;
    bool pressed = false;
    // The last press has become a hold, so its end is no tap.
    bool held = false;
};

} // namespace engine
