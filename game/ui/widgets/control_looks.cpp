// Looks that follow a finger on a button or a toggle. Layouts put them there.
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace game {
using namespace engine;

// Shows that its button or toggle is pressed, or switched off.
class ButtonStateEvent : public Component {
    COMPONENT(ButtonStateEvent)
  private:
    void OnWake() override;

    void OnFrame() override { Show(mObjDisable, !control->interactable); }

    void OnDisable() override { Show(mObjPress, false); }

    void SetPressed(bool isPressed);
    // Returns whether the control itself changes its look under a finger.
    bool HasTransition() const;

    static void Show(Ref<Object> object, bool isShown) {
        if (object) object->SetActive(isShown);
    }

    Ref<Object> mObjPress, mObjDisable;
    Ref<Text> mText;
    Color mNormalTextColor, mPressTextColor;
    // If this is false, a control that has a pressed look of its own is left as it is.
    bool IsUsed = true;
    Ref<Control> control;
};

// Shows one picture for each state of its toggle. If the toggle tints its pictures, these take its tints.
class SwapImageByToggleState : public Component {
    COMPONENT(SwapImageByToggleState)
  private:
    void OnWake() override;
    void OnFrame() override;
    void Swap(bool isOn);
    Ref<Image> on, off;
    Ref<Toggle> toggle;
    bool isPressed = false;
};

enum class SelectableState { NORMAL, HIGHLIGHT, PRESS, DISABLE };

// Colours its graphic by the state of the control around it.
class ChangeColorBySelectableState : public Component {
    COMPONENT(ChangeColorBySelectableState)
  private:
    void OnWake() override;
    void OnFrame() override;
    void SetState(SelectableState now);
    void OnPointer(SelectableState now);
    Color normalColor, highlightedColor, pressedColor, disabledColor;
    Ref<Graphic> graphic;
    Ref<Control> control;
    bool wasInteractable = true;
};

// Shows its object only while the control around it is pressed.
class ActiveObjectByButtonPress : public Component {
    COMPONENT(ActiveObjectByButtonPress)
  private:
    void OnWake() override;
    Ref<Control> control;
};

DESCRIBE(ButtonStateEvent, Component, FIELD(mObjPress), FIELD(mObjDisable), FIELD(mText), FIELD(mNormalTextColor), FIELD(mPressTextColor),
         FIELD(IsUsed), FIELD(control, "."));
DESCRIBE(SwapImageByToggleState, Component, FIELD(on), FIELD(off));
DESCRIBE(ChangeColorBySelectableState, Component, FIELD(normalColor), FIELD(highlightedColor), FIELD(pressedColor), FIELD(disabledColor),
         FIELD(graphic, "."));
DESCRIBE(ActiveObjectByButtonPress, Component);

bool ButtonStateEvent::HasTransition() const {
    if (Ref<Button> button = GetObject().Get<Button>()) return button->pressedScale != 1 || button->pressedColor != Color();
    Ref<Toggle> toggle = GetObject().Get<Toggle>();
    return toggle && toggle->tints;
}

void ButtonStateEvent::OnWake() {
    if (!IsUsed && HasTransition()) return SetEnabled(false);
    if (!GetObject().Get<Button>()) mText = {}; // A toggle keeps the colour of its label.
    SetPressed(false);
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this] { SetPressed(control->interactable); });
    pointer->up.Bind(this, [this] { SetPressed(false); });
    pointer->left.Bind(this, [this] { SetPressed(false); });
}

void ButtonStateEvent::SetPressed(bool isPressed) {
    Show(mObjPress, isPressed);
    if (mText) mText->SetColor(isPressed ? mPressTextColor : mNormalTextColor);
}

void SwapImageByToggleState::OnWake() {
    toggle = GetObject().Get<Toggle>();
    toggle->isOn.Bind(this, &Self::Swap);
    if (!toggle->tints) return;
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this] { isPressed = true; });
    pointer->up.Bind(this, [this] { isPressed = false; });
    pointer->left.Bind(this, [this] { isPressed = false; });
}

void SwapImageByToggleState::OnFrame() {
    if (!toggle->tints) return;
    Color tint = isPressed ? toggle->pressedColor : toggle->normalColor;
    if (!toggle->interactable) tint = toggle->disabledColor;
    for (Ref<Image> image : {on, off})
        if (image->GetColor() != tint) image->SetColor(tint);
}

void SwapImageByToggleState::Swap(bool isOn) {
    on->SetEnabled(isOn);
    off->SetEnabled(!isOn);
}

void ChangeColorBySelectableState::OnWake() {
    using enum SelectableState;
    control = GetObject().InParents<Control>();
    normalColor = graphic->GetColor();
    Ref<PointerEvents> pointer = control->GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this] { OnPointer(PRESS); });
    pointer->up.Bind(this, [this] { OnPointer(HIGHLIGHT); });
    pointer->entered.Bind(this, [this] { OnPointer(HIGHLIGHT); });
    pointer->left.Bind(this, [this] { OnPointer(NORMAL); });
}

void ChangeColorBySelectableState::OnPointer(SelectableState now) {
    if (control->interactable) SetState(now);
}

void ChangeColorBySelectableState::OnFrame() {
    if (control->interactable == wasInteractable) return;
    wasInteractable = control->interactable;
    SetState(wasInteractable ? SelectableState::NORMAL : SelectableState::DISABLE);
}

void ChangeColorBySelectableState::SetState(SelectableState now) {
    Color colors[] = {normalColor, highlightedColor, pressedColor, disabledColor};
    graphic->SetColor(colors[int(now)]);
}

void ActiveObjectByButtonPress::OnWake() {
    control = GetObject().Parent().InParents<Control>();
    SetActive(false);
    Ref<PointerEvents> pointer = control->GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this] { SetActive(control->interactable); });
    pointer->up.Bind(this, [this] { SetActive(false); });
    pointer->left.Bind(this, [this] { SetActive(false); });
}

} // namespace game
