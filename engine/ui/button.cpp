/*
 * Turns touches and keys into calls of a click handler, a hold handler or a named method, and
 * shows the pressed and disabled states. OnPress, UpdateHold and OnRelease follow a touch, and
 * OnTap leads to Click unless the touch was a hold. A shared flag, the gate, blocks further clicks
 * while a click handler runs. Changes of state end in UpdateAppearance.
 */
#include "engine/ui/button.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/ui/text.h"

namespace engine {

DESCRIBE(Button, Control, FIELD(holdAfter), FIELD(target), FIELD(pressedColor), FIELD(offColor), FIELD(pressedScale), FIELD(offGrey),
         FIELD(sound), FIELD(method), FIELD(argument));

void Button::OnWake() {
    if (!target) target = GetObject().Get<Graphic>();
    UpdateAppearance();
}

void Button::OnDisable() { OnRelease(); }

bool Button::CanBeTapped() const { return IsUsable() && !*isHandlerRunning; }

// Both buttons then use one flag, so a running handler of either blocks the other.
void Button::ShareGate(Ref<Button> other) { isHandlerRunning = other->isHandlerRunning; }

void Button::SetInteractable(bool on) {
    if (interactable == on) return;
    interactable = on;
    if (IsAwake()) UpdateAppearance();
}

void Button::SetOn(bool on) {
    if (Ref<Object> onLook = GetObject().Find("On")) onLook->SetActive(on);
    if (Ref<Object> offLook = GetObject().Find("Off")) offLook->SetActive(!on);
}

// Runs on the handler's owner, so that it goes on if the button is destroyed, as may happen to a list's row during a request.
static Async<> RunHandler(Handler handler, double rest, std::shared_ptr<bool> isHandlerRunning) {
    // The flag covers the handler and the rest after it. The coroutine has its own share of the
    // flag, which therefore outlives a destroyed button.
    ScopedValue guard(*isHandlerRunning, true, false);
    int tap = 1;
    co_await handler(&tap);
    if (rest > 0) co_await RealSeconds(rest);
}

void Button::Click() {
    if (*isHandlerRunning) return;
    if (Ref<Host> owner = onClick.Owner()) owner->RunWhileAlive(RunHandler(onClick, rest, isHandlerRunning));
    if (!method.empty()) CallMethodAbove();
}

void Button::CallMethodAbove() {
    // The search begins at the button's own object. The root is tried as well before the warning
    // is logged.
    for (Object* object = &GetObject(); !TryMethod(*object, method, argument); object = &object->Parent())
        if (object->IsRoot()) return Log(LogLevel::Warning, "no method " + method + " above the button " + GetObject().GetName());
}

void Button::OnTap() {
    if (*isHandlerRunning || held) return; // The end of a hold is no tap.
    if (!sound.empty()) Input::Instance().tapSound(sound);
    Click();
}

void Button::OnKey(Key key) {
    if (!pressed) held = false; // A key taps the button even if the last touch was a hold.
    Control::OnKey(key);
}

void Button::OnPress(Vec2) {
    // This comes before the check, so that an earlier hold cannot swallow a later tap.
    held = false;
    if (!CanBeTapped()) return;
    pressed = true;
    UpdateAppearance();
}

void Button::UpdateHold(double seconds) {
    if (!pressed || !onHold || seconds < holdAfter) return;
    // It stays set after the release, which is how OnTap recognizes the end of a hold.
    held = true;
    int hold = 1;
    onHold.Run(&hold);
}

void Button::OnRelease() {
    if (!pressed) return;
    pressed = false;
    UpdateAppearance();
}

// Undoes what the last state has set, and applies the current one.
void Button::UpdateAppearance() {
    Object& object = GetObject();
    if (appliedChange) {
        // A color or scale that no longer equals the applied one was changed by other code
        // meanwhile, and is kept.
        if (target && target->GetColor() == appliedChange->color) target->SetColor(appliedChange->oldColor);
        if (object.GetPlacement().scale == appliedChange->scale) object.SetScale(appliedChange->oldScale);
        appliedChange.reset();
    }
    float grey = interactable ? 0 : offGrey;
    if (target) target->SetGrey(grey);
    for (Ref<Text> caption : object.AllInChildren<Text>(true)) caption->SetGrey(grey);
    if (interactable && !pressed) return;
    // The values are read after the undoing, so effects do not pile up: a scale of 0.9 applied
    // twice would otherwise become 0.81.
    Color color = target ? target->GetColor() : Color();
    Vec3 scale = object.GetPlacement().scale;
    // An interactable button gets here only if pressed. One disabled during a press takes offColor
    // but keeps the pressed scale until its release.
    appliedChange = {.color = color.Times(interactable ? pressedColor : offColor),
                     .oldColor = color,
                     .scale = pressed ? scale * pressedScale : scale,
                     .oldScale = scale};
    if (target) target->SetColor(appliedChange->color);
    object.SetScale(appliedChange->scale);
}

} // namespace engine
