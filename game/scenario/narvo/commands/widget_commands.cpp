// Commands on widgets and sprites, and queries of the keyboard.
#include "engine/input/input.h"
#include "engine/input/keyboard.h"
#include "engine/ui/input_field.h"
#include "engine/ui/screen.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/scene_queries.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/core/variable_property.h"

namespace game::Narvo {

namespace {

// Gives the focus to the control on its own object whenever it is enabled. The control is looked
// up once on waking, so one added later is not found.
class SelectOnEnable : public Component {
    COMPONENT(SelectOnEnable)
    Ref<Control> selectable;

    void OnWake() override { selectable = GetObject().Get<Control>(); }

    void OnEnable() override { Input::Focus(selectable); }
};

DESCRIBE(SelectOnEnable, Component);

// Shows a plain label over the left half of the screen.
class InfoText : public Component {
    COMPONENT(InfoText)
    static constexpr int DrawingOrder = 1000;
    // May be changed at any time. The label takes it over in the next OnLate.
    std::string info;
    Ref<Text> label;

    // Builds a separate object for the label on each enable, and OnDisable destroys it again, so
    // the two must stay paired.
    void OnEnable() override {
        Ref<Object> object = Object::Create("InfoText");
        object->Place({.anchorMin = {0, 0}, .anchorMax = {0.5f, 1}, .size = {0, 0}});
        object->Add<Canvas>()->SetOrder(DrawingOrder);
        label = object->Add<Text>([](Text& text) {
            text.align = Anchor::TopLeft;
            text.wrap = true;
            // The label covers half the screen, and it must not take touches meant for what lies
            // beneath it.
            text.SetTouchable(false);
        });
    }

    void OnLate() override {
        // Compares first, so the label is set only when the text differs. The label may be gone
        // before this component is, hence the check.
        if (label && label->GetText() != info) label->SetPlayerText(info);
    }

    void OnDisable() override {
        // Removes the whole created object, with its canvas, and not just the label.
        if (label) label->GetObject().Destroy();
    }
};

DESCRIBE(InfoText, Component, FIELD(info));

// Switches the controls on a list of objects on or off together.
class SetInteractable : public Command {
    COMPONENT(SetInteractable)
    std::vector<Ref<Object>> targetObjects;
    BooleanData interactableState = true;

    Step OnEnter() override {
        // Drops the empty entries from the stored list for good. The loop below relies on this,
        // since it uses each target without a check.
        std::erase(targetObjects, Ref<Object>());
        for (Ref<Object> target : targetObjects)
            for (Ref<Control> control : target->All<Control>()) control->SetInteractable(interactableState);
        return Continue();
    }

    std::string GetSummary() const override {
        // Looks only at whether the list has entries, so a list of empty references still shows
        // the state.
        return targetObjects.empty() ? "Error: No target objects selected" : interactableState.GetDescription();
    }

    bool IsReorderableArray(std::string_view property) const override { return property == "targetObjects"; }
};

class SetSliderValue : public Command {
    COMPONENT(SetSliderValue)
    Ref<Slider> slider;
    FloatData value;

    Step OnEnter() override {
        // Without a slider the command does nothing, and the story goes on.
        if (slider) slider->SetValue(value);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(slider, "Error: Slider object not selected"); }
};

constexpr const char* NoToggle = "Error: Toggle object not selected";

class SetToggleState : public Command {
    COMPONENT(SetToggleState)
    Ref<Toggle> toggle;
    BooleanData value;

    Step OnEnter() override {
        if (toggle) toggle->SetOn(value);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(toggle, NoToggle); }
};

class GetToggleState : public Command {
    COMPONENT(GetToggleState)
    Ref<Toggle> toggle;
    Ref<BooleanVariable> toggleState;

    Step OnEnter() override {
        // Both ends must be set. If one is missing, the variable keeps its value.
        if (toggle && toggleState) toggleState->SetValue(toggle->isOn);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(toggle, NoToggle); }

    bool HasReference(const Variable& other) const override { return toggleState.Get() == &other; }
};

DESCRIBE(SetInteractable, Command, FIELD(targetObjects), FIELD(interactableState));
DESCRIBE(SetSliderValue, Command, FIELD(slider), FIELD(value));
DESCRIBE(SetToggleState, Command, FIELD(toggle), FIELD(value));
DESCRIBE(GetToggleState, Command, FIELD(toggle), FIELD(toggleState));

constexpr const char* NoSprite = "Error: No sprite renderer selected";

// Shows or hides an image through its alpha, so its object stays active and its components keep
// running.
class ShowSprite : public Command {
    COMPONENT(ShowSprite)
    Ref<Image> spriteRenderer;
    BooleanData _visible;
    bool affectChildren = true;

    Step OnEnter() override {
        if (!spriteRenderer) return Continue();
        std::vector<Ref<Image>> sprites{spriteRenderer};
        // Replaces the list instead of adding to it, so the chosen image is not handled twice.
        if (affectChildren) sprites = spriteRenderer->GetObject().AllInChildren<Image>(true);
        // The alpha becomes exactly 1 or 0. An image that was half transparent comes back fully
        // opaque after being hidden and shown.
        for (Ref<Image> sprite : sprites) sprite->SetAlpha(_visible ? 1 : 0);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(spriteRenderer, NoSprite); }
};

DESCRIBE(ShowSprite, Command, FIELD(spriteRenderer), FIELD(_visible), FIELD(affectChildren));

// Draws its object by a layer, and by an order within that layer. Both count from those of the objects above it.
class SpriteSorting : public Component {
    COMPONENT(SpriteSorting)
  public:
    // The layers are "Background", "Default" and "Foreground"; any other name is the default.
    void SetLayer(std::string_view name) {
        if (name == "Background") Sort(-1, orderInLayer);
        else if (name == "Foreground") Sort(1, orderInLayer);
        else Sort(0, orderInLayer);
    }

    // Keeps the layer, just as SetLayer keeps the order, so the two can be set in either order
    // with the same result.
    void SetOrderInLayer(int to) { Sort(layer, to); }

  private:
    static constexpr int OrdersPerLayer = 100;
    // Both parts are stored because the canvas knows only their sum, from which they could not be
    // told apart again.
    int layer = 0, orderInLayer = 0;

    void Sort(int newLayer, int newOrder) {
        layer = newLayer;
        orderInLayer = newOrder;
        // Layer 1 with order 5 gives 105, and layer -1 with order 5 gives -95. Orders from 100 up
        // reach into the next layer: order 100 in the default layer equals order 0 in the
        // foreground.
        GetObject().GetOrAdd<Canvas>()->SetOrder(layer * OrdersPerLayer + orderInLayer);
    }
};

class SetSpriteOrder : public Command {
    COMPONENT(SetSpriteOrder)
    std::vector<Ref<Image>> targetSprites;
    IntegerData orderInLayer;

    Step OnEnter() override {
        // Empty entries are skipped but stay in the list. Sprites without a sorting component get
        // one, which starts in the default layer.
        for (Ref<Image> sprite : targetSprites)
            if (sprite) sprite->GetObject().GetOrAdd<SpriteSorting>()->SetOrderInLayer(orderInLayer);
        return Continue();
    }

    // Names only the first sprite, though the order is applied to the whole list.
    std::string GetSummary() const override { return targetSprites.empty() ? NoSprite : NameOr(targetSprites.front(), NoSprite); }

    bool IsReorderableArray(std::string_view property) const override { return property == "targetSprites"; }
};

class SetSortingLayer : public Command {
    COMPONENT(SetSortingLayer)
    Ref<Object> targetObject;
    std::string sortingLayer;

    Step OnEnter() override {
        if (!targetObject) return Continue();
        // Orders count from those of the objects above, so a child with a layer of its own would
        // be shifted twice. A foreground child under a foreground target would end at 200 instead
        // of 100. The children keep their order within the layer.
        for (Ref<SpriteSorting> below : targetObject->AllInChildren<SpriteSorting>(true)) below->SetLayer("Default");
        // Comes after the loop, so that the reset cannot undo the layer chosen for the target
        // itself.
        targetObject->GetOrAdd<SpriteSorting>()->SetLayer(sortingLayer);
        return Continue();
    }

    std::string GetSummary() const override { return NameOr(targetObject, "Error: No game object selected"); }
};

DESCRIBE(SpriteSorting, Component, FIELD(layer), FIELD(orderInLayer));
DESCRIBE(SetSpriteOrder, Command, FIELD(targetSprites), FIELD(orderInLayer));
DESCRIBE(SetSortingLayer, Command, FIELD(targetObject), FIELD(sortingLayer));

// Down and Up ask for the moment of change, State for whether the key is held.
enum class InputKeyQueryType { Down, Up, State };
NAMES(InputKeyQueryType, Down, Up, State);

// Turns one or two keys into a value: 1 for the first, -1 for the negative one and 0 for neither.
class GetKey : public Command, public IVariableFilter {
    COMPONENT(GetKey)
    std::string keyCode, keyCodeNegative;
    StringData keyCodeName, keyCodeNameNegative; // A name that is set takes the place of the code.
    InputKeyQueryType keyQueryType = InputKeyQueryType::State;
    Ref<Variable> outValue;

    bool Query(const std::string& name, const std::string& code) const {
        // The choice is made for each key separately, so one may be given by name and the other by
        // code.
        const std::string& key = name.empty() ? code : name;
        if (keyQueryType == InputKeyQueryType::State) return Keyboard::IsHeld(key);
        return keyQueryType == InputKeyQueryType::Down ? Keyboard::WentDown(key) : Keyboard::WentUp(key);
    }

    Step OnEnter() override {
        int result = 0;
        // The first key wins. With both held the result is 1, and the negative key is not even
        // queried.
        if (Query(keyCodeName, keyCode)) result = 1;
        else if (Query(keyCodeNameNegative, keyCodeNegative)) result = -1;
        // The variable's kind decides the form. A flag is true for either key and loses the sign,
        // while the numbers keep it. No key writes 0 or false, so an old value does not linger. An
        // unset variable fails all three casts.
        if (auto* flag = dynamic_cast<BooleanVariable*>(outValue.Get())) flag->SetValue(result != 0);
        if (auto* integer = dynamic_cast<IntegerVariable*>(outValue.Get())) integer->SetValue(result);
        if (auto* real = dynamic_cast<FloatVariable*>(outValue.Get())) real->SetValue(float(result));
        return Continue();
    }

    std::string GetSummary() const override { return outValue ? outValue->key : "Error: No variable selected"; }

    bool HasReference(const Variable& other) const override { return outValue.Get() == &other; }

    // Must match the three casts in OnEnter, since another kind of variable would be left
    // unwritten.
    VariableClasses AcceptedVariableTypes() const override {
        return {&BooleanVariable::Type(), &IntegerVariable::Type(), &FloatVariable::Type()};
    }
};

class GetAxis : public Command {
    COMPONENT(GetAxis)
    StringData axisName;
    bool axisRaw = false;
    FloatData outValue;

    Step OnEnter() override {
        // The two readings differ in whether the value is smoothed. The axis name is resolved on
        // each run, so it may come from a variable.
        outValue.SetValue(axisRaw ? Keyboard::RawAxis(axisName.Value()) : Keyboard::SmoothAxis(axisName.Value()));
        return Continue();
    }

    std::string GetSummary() const override { return axisName; }
};

DESCRIBE(GetKey, Command, FIELD(keyCode), FIELD(keyCodeNegative), FIELD(keyCodeName), FIELD(keyCodeNameNegative), FIELD(keyQueryType),
         FIELD(outValue));
DESCRIBE(GetAxis, Command, FIELD(axisName), FIELD(axisRaw), FIELD(outValue));

} // namespace

} // namespace game::Narvo
