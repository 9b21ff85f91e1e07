/*
 * Runs the choice menu of a story: options fill the buttons in order, and a button's index is also
 * the index of its action. A press goes through Choose, which empties the menu before it runs the
 * action, so that an action can fill the menu anew. A timer may run beside the options; it drains
 * the slider and carries an action of its own for when time runs out. The dialog in use is shared
 * through a singleton, and MenuSignals announces the first option and the clearing of a filled
 * menu.
 */
#include "game/scenario/narvo/dialog/menu_dialog.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/event_system.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/dialog/built_in_dialog.h"
#include "game/scenario/narvo/dialog/say_dialog.h"
#include <algorithm>

namespace game::Narvo {

DESCRIBE(MenuDialog, Component, FIELD(autoSelectFirstButton), METHOD(SetActive), METHOD(IsActive), METHOD(DisplayedOptionsCount),
         OVERLOAD(AddOption, bool(const std::string&, bool, Ref<LuaEnvironment>, const LuaValue&)),
         OVERLOAD(ShowTimer, Async<>(float, Ref<LuaEnvironment>, LuaValue)), METHOD(Clear), METHOD(HideSayDialog));

namespace {

constexpr Vec2 OptionTextBox{800, 86};

struct MenuDialogs : Singleton<MenuDialogs, Forgets::Nothing> {
    Ref<MenuDialog> active;
};

} // namespace

// Waits for the end of the frame, so that the block starts after the press that chose it has been
// dealt with.
static Async<> CallBlock(Ref<Block> block) {
    co_await EndOfFrame();
    if (block) block->StartExecution();
}

// Does nothing if the value holds no Lua part or the environment is null, so a script can leave
// the function out.
static void RunScriptFunction(const Ref<LuaEnvironment>& environment, const LuaValue& function) {
    if (auto* closure = std::get_if<LuaPart>(&function); closure && environment) environment->StartLuaFunction(*closure, true);
}

namespace {

// Marks the option button that has the focus.
class MenuButton : public Component {
    COMPONENT(MenuButton)
    Value<bool> isSelected;

    // The selection is reset before the handlers are bound, so a button starts out unselected
    // whatever it was when it was last disabled.
    void OnEnable() override {
        isSelected = false;
        for (const char* marker : {"Off", "IconCheck"}) ShowMarker(marker, false);
        isSelected.BindChanges(this, &Self::OnSelectionChanged);
        Input::Instance().focusChanged.BindChanges(this, &Self::OnFocusChanged);
    }

    void OnDisable() override {
        isSelected.Unbind(this);
        Input::Instance().focusChanged.Unbind(this);
    }

    // Compares the objects and not the components, because the focused component is a different
    // one on the same object. With no focus at all the result is false.
    void OnFocusChanged(Ref<Component> focused) { isSelected = focused && focused->ObjectRef() == ObjectRef(); }

    void OnSelectionChanged(bool selected) {
        ShowMarker("Off", !selected);
        ShowMarker("IconCheck", selected);
    }

    void ShowMarker(const char* name, bool shown) const {
        if (Ref<Object> marker = GetObject().FindDeep(name)) marker->SetActive(shown);
    }
};

DESCRIBE(MenuButton, Component);

} // namespace

void MenuSignals::DoMenuStart(Ref<MenuDialog> menu) { Instance().OnMenuStart(menu); }

void MenuSignals::DoMenuEnd(Ref<MenuDialog> menu) { Instance().OnMenuEnd(menu); }

Ref<MenuDialog> MenuDialog::ActiveMenuDialog() { return MenuDialogs::Instance().active; }

void MenuDialog::SetActiveMenuDialog(Ref<MenuDialog> dialog) { MenuDialogs::Instance().active = dialog; }

Ref<MenuDialog> MenuDialog::GetMenuDialog() {
    // A reference into the singleton, so a dialog that is found or created below is remembered for
    // the next call.
    Ref<MenuDialog>& active = MenuDialogs::Instance().active;
    if (!active) active = engine::Stage::Find<MenuDialog>();
    if (!active) active = CreateBuiltInDialog<MenuDialog>();
    return active;
}

void MenuDialog::OnWake() {
    cachedButtons = GetObject().AllInChildren<Button>();
    cachedSlider = GetObject().InChildren<Slider>();
    goBG = GetObject().Find("DefaultSelectable/SafeArea/BG");
    // Each handler captures its position in cachedButtons, which Choose uses as the index into
    // actions. The order of this list must therefore stay as it is from here on.
    for (size_t i = 0; i < cachedButtons.size(); ++i) cachedButtons[i]->Bind(this, [this, i] { Choose(i); });
    Clear();
    EventSystem::CheckEventSystem();
}

void MenuDialog::SetActive(bool state) {
    GetObject().SetActive(state); // First, because a dialog that wakes now clears itself.
    if (goBG) goBG->SetActive(state);
}

// Counts the buttons that are switched on, not the actions: three options of which one is hidden
// give 2. Whether the dialog itself is shown makes no difference.
int MenuDialog::DisplayedOptionsCount() const {
    return int(std::ranges::count_if(cachedButtons, [](const Ref<Button>& button) { return button->GetObject().IsActiveSelf(); }));
}

void MenuDialog::Clear() {
    timer.Stop();
    StopRoutines();
    // The list is emptied before the signal goes out, so a listener that calls Clear again finds
    // no actions and sends no second signal. A menu without options ends silently.
    if (!std::exchange(actions, {}).empty()) MenuSignals::DoMenuEnd(this);
    for (size_t i = 0; i < cachedButtons.size(); ++i) {
        // Undoes Shuffle by giving each button back its place in the list.
        cachedButtons[i]->GetObject().SetSiblingIndex(int(i));
        cachedButtons[i]->SetActive(false);
    }
    if (cachedSlider) cachedSlider->SetActive(false);
    if (goBG) goBG->SetActive(false);
}

void MenuDialog::HideSayDialog() const {
    if (Ref<SayDialog> dialog = SayDialog::GetSayDialog()) dialog->fadeWhenDone = true;
}

bool MenuDialog::AddOption(const std::string& text, bool interactable, bool hideOption, std::function<void()> action) {
    if (actions.size() >= cachedButtons.size()) return false;
    // Sent for the first option alone, and matched by the end signal in Clear.
    if (actions.empty()) MenuSignals::DoMenuStart(this);
    Ref<Button> button = cachedButtons[actions.size()];
    actions.push_back(std::move(action));
    // The action is already stored, which keeps buttons and actions in step: after A, a hidden B
    // and C, C sits on button 2 and its press runs actions[2].
    if (hideOption) return true;

    button->SetActive(true);
    button->SetInteractable(interactable);
    // Once one of these buttons has the focus, later options leave it there, so it goes to the
    // first interactable option.
    bool hasFocus = std::ranges::any_of(cachedButtons, [](const Ref<Button>& option) { return option == Input::Focused(); });
    if (interactable && autoSelectFirstButton && !hasFocus) Input::Focus(button);
    if (Ref<Text> label = button->GetObject().InChildren<Text>())
        label->SetText(ObjectHelpers::SetEllipsisText(text, label, OptionTextBox.x, OptionTextBox.y, false));
    return true;
}

void MenuDialog::Choose(size_t index) {
    if (index >= actions.size()) return;
    // Copied, because Clear destroys the stored function, and the action is still needed after
    // that.
    std::function<void()> action = actions[index];
    Input::Focus(nullptr);
    Clear();
    HideSayDialog();
    action();
}

// A null block still takes a button, whose press then empties the menu but starts nothing.
bool MenuDialog::AddOption(const std::string& text, bool interactable, bool hideOption, Ref<Block> targetBlock) {
    return AddOption(text, interactable, hideOption, [this, targetBlock] {
        if (!targetBlock) return;
        GetObject().SetActive(false);
        // Runs on the flowchart, since the object of this dialog has just been switched off.
        targetBlock->GetFlowchart()->RunWhileShown(CallBlock(targetBlock));
    });
}

bool MenuDialog::AddOption(const std::string& text, bool interactable, Ref<LuaEnvironment> environment, const LuaValue& function) {
    // Must come first: until OnWake has collected the buttons there is no room for an option.
    GetObject().SetActive(true);
    return AddOption(text, interactable, false, [this, environment, function] { RunWhileShown(CallLuaClosure(environment, function)); });
}

// Takes its arguments by value, since the routine goes on after the wait, when the action that
// held them is gone.
Async<> MenuDialog::CallLuaClosure(Ref<LuaEnvironment> environment, LuaValue function) {
    co_await EndOfFrame();
    RunScriptFunction(environment, function);
}

void MenuDialog::ShowTimer(float duration, Ref<Block> targetBlock) {
    if (!cachedSlider) return;
    GetObject().SetActive(true);
    timer = WaitForTimeout(duration, [targetBlock] {
        if (targetBlock) targetBlock->StartExecution();
    });
}

Async<> MenuDialog::ShowTimer(float duration, Ref<LuaEnvironment> environment, LuaValue function) {
    // A duration of zero or less starts no timer here. The version for blocks goes on to
    // WaitForTimeout, whose loop is then skipped.
    if (!cachedSlider || duration <= 0) co_return;
    timer = WaitForTimeout(duration, [environment, function] { RunScriptFunction(environment, function); });
    while (timer.IsRunning()) co_await NextFrame();
}

Async<> MenuDialog::WaitForTimeout(float duration, std::function<void()> action) {
    cachedSlider->SetActive(true);
    for (float elapsed = 0; elapsed < duration;) {
        // Falls from 1 towards 0: after 1 of 4 seconds the slider stands at 0.75.
        cachedSlider->SetValue(1 - elapsed / duration);
        elapsed += Time::Frame();
        co_await NextFrame();
    }
    // The menu is emptied and hidden before the action runs, as what the action starts may fill
    // and show it again.
    Clear();
    GetObject().SetActive(false);
    HideSayDialog();
    action();
}

// Moves the buttons on screen but leaves cachedButtons alone, so each press still finds its
// action. The index lies between 0 and the count less one, and without buttons the loop never
// reaches the division.
void MenuDialog::Shuffle(std::mt19937& random) {
    for (Ref<Button> button : cachedButtons) button->GetObject().SetSiblingIndex(int(random() % cachedButtons.size()));
}

} // namespace game::Narvo
