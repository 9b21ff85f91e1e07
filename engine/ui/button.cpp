#include "engine/ui/button.h"
#include "engine/core/describe.h"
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

bool Button::CanBeTapped() const { return IsUsable() && !*running; }

void Button::ShareGate(Ref<Button> other) { running = other->running; }

void Button::SetInteractable(bool on) {
    if (interactable == on) return;
    interactable = on;
    if (IsAwake()) UpdateAppearance();
}

void Button::SetOn(bool on) {
    if (Ref<Object> look = GetObject().Find("On")) look->SetActive(on);
    if (Ref<Object> look = GetObject().Find("Off")) look->SetActive(!on);
}

// The handler belongs to its owner: it goes on when the button goes, as a list's row may do while its request is under way.
static Async<> Handle(Handler handler, std::shared_ptr<bool> running) {
    ScopedValue guard(*running, true, false);
    int tap = 1;
    co_await handler(&tap);
}

void Button::Click() {
    if (*running) return;
    if (Ref<Host> owner = OnClick.Owner()) owner->Run(Handle(OnClick, running));
    if (!method.empty()) CallMethodAbove();
}

void Button::CallMethodAbove() {
    for (Object* at = &GetObject(); !TryMethod(*at, method, argument); at = &at->Parent())
        if (at->IsRoot()) return Log(LogLevel::Warning, "no method " + method + " above the button " + GetObject().GetName());
}

void Button::OnTap() {
    if (*running || held) return; // The end of a hold is no tap.
    if (!sound.empty()) Input::Instance().TapSound(sound);
    Click();
}

void Button::OnPress(Vec2) {
    held = false;
    if (!CanBeTapped()) return;
    pressed = true;
    UpdateAppearance();
}

void Button::OnRest(double seconds) {
    if (!pressed || !OnHold || seconds < holdAfter) return;
    held = true;
    int hold = 1;
    OnHold.Run(&hold);
}

void Button::OnRelease() {
    if (!pressed) return;
    pressed = false;
    UpdateAppearance();
}

// What somebody else has changed meanwhile stays as it is.
void Button::UpdateAppearance() {
    Object& object = GetObject();
    if (painted) {
        if (target && target->GetColor() == painted->color) target->SetColor(painted->before);
        if (object.GetPlacement().scale == painted->scale) object.SetScale(painted->scaleBefore);
        painted.reset();
    }
    float grey = interactable ? 0 : offGrey;
    if (target) target->SetGrey(grey);
    for (Ref<Text> caption : object.AllInChildren<Text>(true)) caption->SetGrey(grey);
    if (interactable && !pressed) return;
    Color color = target ? target->GetColor() : Color();
    Vec3 scale = object.GetPlacement().scale;
    painted = {color.Times(interactable ? pressedColor : offColor), color, pressed ? scale * pressedScale : scale, scale};
    if (target) target->SetColor(painted->color);
    object.SetScale(painted->scale);
}

} // namespace engine
