// The event handlers for the life of a scene, for keys and for widgets.
#include "engine/anim/animator.h"
#include "engine/input/cursor.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

namespace {

// Counts its delay in frames, not seconds, so the block's start moves with the frame rate. With
// the default of 1 it asks for the frame after OnStart.
class GameStarted : public EventHandler {
    COMPONENT(GameStarted)
    int waitForFrames = 1;

    void OnStart() override { RunWhileShown(ExecuteBlockAfterFrames(waitForFrames)); }
};

DESCRIBE(GameStarted, EventHandler, FIELD(waitForFrames));

// Hooks OnEnable instead of OnStart, so the block runs again each time the component is enabled.
class FlowchartEnabled : public EventHandler {
    COMPONENT(FlowchartEnabled)

    void OnEnable() override { RunWhileShown(DoEvent()); }

    Async<> DoEvent() {
        // Flowchart::OnEnable on the same object may come after this OnEnable. The wait of one
        // frame lets it renumber ids and detach unowned components before the block runs.
        co_await NextFrame();
        ExecuteBlock();
    }
};

DESCRIBE(FlowchartEnabled, EventHandler);

enum class KeyPressType { KeyDown, KeyUp, KeyRepeat };
NAMES(KeyPressType, KeyDown, KeyUp, KeyRepeat);

// Polls the keyboard in OnFrame. keyPressType holds one value, so at most one of the three tests
// can pass in a frame.
class KeyPressed : public EventHandler {
    COMPONENT(KeyPressed)
    KeyPressType keyPressType = KeyPressType::KeyDown;
    // A key's name as a string, of the same kind as EventSystem's cancelButton ("escape").
    std::string keyCode;

    void OnFrame() override {
        if (keyPressType == KeyPressType::KeyDown && Keyboard::WentDown(keyCode)) ExecuteBlock();
        if (keyPressType == KeyPressType::KeyUp && Keyboard::WentUp(keyCode)) ExecuteBlock();
        // A held key asks for the block in every frame, not at the pace of a typing repeat.
        if (keyPressType == KeyPressType::KeyRepeat && Keyboard::IsHeld(keyCode)) ExecuteBlock();
    }

    std::string GetSummary() const override { return keyCode; }
};

DESCRIBE(KeyPressed, EventHandler, FIELD(keyPressType), FIELD(keyCode));

// A button has one handler, so this listens beside it.
class ButtonClicked : public EventHandler {
    COMPONENT(ButtonClicked)
    Ref<Button> targetButton;

    // GetOrAdd lets several handlers on one button share a single TapWatcher. The button is looked
    // up only here, so a targetButton assigned later is not heard.
    void OnStart() override {
        if (targetButton) targetButton->GetObject().GetOrAdd<TapWatcher>()->tapped.Bind(this, &Self::OnButtonClick);
    }

    void OnButtonClick() {
        // Whether the button is usable is asked at the tap, not at binding, so a button switched
        // off in between runs nothing.
        if (targetButton->IsUsable()) ExecuteBlock();
    }

    std::string GetSummary() const override { return NameOr(targetButton, "None"); }
};

DESCRIBE(ButtonClicked, EventHandler, FIELD(targetButton));

class ToggleChanged : public EventHandler {
    COMPONENT(ToggleChanged)
    Ref<Toggle> targetToggle;
    Ref<BooleanVariable> toggleState;

    void OnStart() override {
        if (targetToggle) targetToggle->isOn.BindChanges(this, &Self::OnToggleChanged);
    }

    // The variable is written before the block starts, so the block's first command already reads
    // the new state. Without a toggleState the block still runs.
    void OnToggleChanged(bool isOn) {
        if (toggleState) toggleState->SetValue(isOn);
        ExecuteBlock();
    }

    std::string GetSummary() const override { return NameOr(targetToggle, "None"); }
};

DESCRIBE(ToggleChanged, EventHandler, FIELD(targetToggle), FIELD(toggleState));

// Runs its block when the input field reports the end of editing. The text is not passed on, so a
// block that needs it must read it from the field.
class EndEdit : public EventHandler {
    COMPONENT(EndEdit)
    Ref<InputField> targetInputField;

    void OnStart() override {
        if (targetInputField) targetInputField->ended.Bind(this, [this] { ExecuteBlock(); });
    }

    std::string GetSummary() const override { return NameOr(targetInputField, "None"); }
};

DESCRIBE(EndEdit, EventHandler, FIELD(targetInputField));

// Each phase of the loop passes its own bit to Fire, and the inherited FireOn names the chosen
// ones. A FireOn of 5, for example, holds EachFrame (1) and EachLateStep (4).
class UpdateTick : public FlagEventHandler {
    COMPONENT(UpdateTick)
  public:
    // FireOn belongs to the base class, so its default is assigned in the body; an initialiser
    // list cannot name an inherited member.
    UpdateTick() { FireOn = EachFrame; }

  private:
    enum { EachFrame = 1, EachFixedStep = 2, EachLateStep = 4 };

    void OnFrame() override { Fire(EachFrame); }

    void OnFixed() override { Fire(EachFixedStep); }

    void OnLate() override { Fire(EachLateStep); }
};

DESCRIBE(UpdateTick, FlagEventHandler);

class ApplicationState : public FlagEventHandler {
    COMPONENT(ApplicationState)
  public:
    ApplicationState() { FireOn = Quitting; }

  private:
    // Powers of two, so that one number can hold several choices. FireOn holds these numbers, so a
    // changed value changes what an existing choice means.
    enum { FocusGained = 1, FocusLost = 2, Paused = 4, Resumed = 8, Quitting = 16 };

    // One callback reports both directions, and its argument picks which of the two flags is
    // fired. OnPause works the same way.
    void OnFocus(bool isFocused) override { Fire(isFocused ? FocusGained : FocusLost); }

    void OnPause(bool isPaused) override { Fire(isPaused ? Paused : Resumed); }

    void OnQuit() override { Fire(Quitting); }
};

DESCRIBE(ApplicationState, FlagEventHandler);

// Its flags are the happenings of PointerTracker, on the colliders of its object.
class Mouse : public FlagEventHandler {
    COMPONENT(Mouse)
    PointerTracker pointer;

    // The tracker is stepped in every frame, whatever FireOn holds. Its result goes to Fire
    // unchanged, so the bits chosen in FireOn must be those of PointerTracker.
    void OnFrame() override { Fire(pointer.Step(GetObject(), PointerTracker::Target::Colliders)); }
};

DESCRIBE(Mouse, FlagEventHandler);

// The screen is drawn once, between the late step and the end of the frame.
class Render : public FlagEventHandler {
    COMPONENT(Render)

    enum {
        AfterRender = 1,
        BeforeCulling = 2,
        BeforeRender = 4,
        Rendered = 16,
        AboutToRender = 32,
        BecameInvisible = 64,
        BecameVisible = 128
    };

    // Starts as false, so an object already on the screen at its first late step counts as having
    // become visible.
    bool isVisible = false;

    // An object that comes into view fires 128 first, then 2 + 4 + 32 = 38 before the drawing, and
    // 1 + 16 = 17 after it. While it stays out of view, the frame gives 6 and then 1.
    void OnLate() override {
        bool wasVisible = std::exchange(isVisible, IsOnScreen(GetObject()));
        if (isVisible != wasVisible) Fire(isVisible ? BecameVisible : BecameInvisible);
        Fire(BeforeCulling | BeforeRender | (isVisible ? AboutToRender : 0));
        RunWhileShown(FireAfterDrawing());
    }

    Async<> FireAfterDrawing() {
        co_await EndOfFrame();
        // isVisible still has the value that this frame's OnLate gave it, so AboutToRender and
        // Rendered agree within a frame.
        Fire(AfterRender | (isVisible ? Rendered : 0));
    }
};

DESCRIBE(Render, FlagEventHandler);

class TransformChanged : public FlagEventHandler {
    COMPONENT(TransformChanged)

    enum { ChildrenChanged = 1, ParentChanged = 2 };

    std::vector<Ref<Object>> children;
    Ref<Object> parent;

    // The result is dropped on purpose: the call only records the present children and parent as
    // the baseline. Changes made while the component was disabled are therefore not reported.
    void OnEnable() override { TakeChanges(); }

    void OnLate() override { Fire(TakeChanges()); }

    // Each exchange stores the present state and returns the former one, which is then compared
    // with the present. Vectors compare in order, so children going from A, B to B, A count as
    // changed. A new order together with a new parent gives 1 + 2 = 3, and no change gives 0.
    int TakeChanges() {
        Object& object = GetObject();
        bool childrenDiffer = std::exchange(children, object.Children()) != object.Children();
        bool parentDiffers = std::exchange(parent, ParentOf(object)) != ParentOf(object);
        return (childrenDiffer ? ChildrenChanged : 0) | (parentDiffers ? ParentChanged : 0);
    }
};

DESCRIBE(TransformChanged, FlagEventHandler);

// The engine's animator has neither inverse kinematics nor root motion, so only a clip's event can call these.
class AnimatorState : public FlagEventHandler {
    COMPONENT(AnimatorState)

    enum { InverseKinematics = 1, RootMotion = 2 };

    // Calls of OnAnimatorIK for another layer are ignored.
    int IKLayer = 1;

    void OnAnimatorIK(int layer) {
        if (layer == IKLayer) Fire(InverseKinematics);
    }

    void OnAnimatorMove() { Fire(RootMotion); }
};

// The two methods are described because a clip's event has to find them by name; no C++ code here
// calls them.
DESCRIBE(AnimatorState, FlagEventHandler, FIELD(IKLayer), METHOD(OnAnimatorIK), METHOD(OnAnimatorMove));

} // namespace

} // namespace game::Narvo
