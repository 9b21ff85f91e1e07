/*
 * Finds what a finger could use on the present screen, and where. Components are gathered by type,
 * asked for their uses and then tested by hit tests at a few points, so that covered or distant
 * ones drop out. Each use of a component becomes a target of its own, whose key joins the verb and
 * the path. The positions hold just for the moment of the call, so the list has to be built anew
 * after the screen changes.
 */
#include "host/monkey/targets.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "game/ui/common_popups/popup_exit.h"
#include "host/tour/finder.h"

namespace host {
using namespace game;
using Use = Target::Use;

static Ref<Object> FindTopmostObject(Vec2 position) {
    std::vector<Ref<Object>> hits = Input::HitsAt(position);
    return hits.empty() ? Ref<Object>() : hits[0];
}

// Returns a point at which the component takes touches, or null. A point near a corner finds the shade around a popup.
template <class T> static std::optional<Vec2> FindReachablePoint(Ref<T> component) {
    // The middle is tried first, then two opposite corners. In a rect of 200 by 100 at the origin,
    // these are (100, 50), (30, 85) and (170, 15).
    static constexpr Vec2 Fractions[] = {{0.5f, 0.5f}, {0.15f, 0.85f}, {0.85f, 0.15f}};
    Object& object = component->GetObject();
    Rect rect = object.GetRect();
    for (Vec2 fraction : Fractions) {
        Vec2 position = object.ToWorld() * Vec2{rect.x + rect.width * fraction.x, rect.y + rect.height * fraction.y};
        Ref<Object> topmost = Screen::Space().Contains(position) ? FindTopmostObject(position) : Ref<Object>();
        // A hit on a child, such as a button's label, counts for the component above it, while a
        // hit on something that covers it does not.
        if (topmost && topmost->template InParents<T>() == component) return position;
    }
    return {};
}

// An empty result means that the control is no target now. Input fields and sliders are told apart
// first, since whatever remains is at least tapped.
static std::vector<Use> UsesOf(Control& control) {
    if (!control.IsUsable()) return {};
    if (dynamic_cast<InputField*>(&control)) return {Use::Type};
    if (dynamic_cast<Slider*>(&control)) return {Use::Drag};
    auto* button = dynamic_cast<Button*>(&control);
    if (button && !button->CanBeTapped()) return {};
    if (button && button->onHold) return {Use::Tap, Use::Hold};
    return {Use::Tap};
}

static std::vector<Use> UsesOf(PointerEvents&) { return {Use::Tap, Use::Hold, Use::Drag}; }

static std::vector<Use> UsesOf(ScrollView&) { return {Use::Drag}; }

// Numbered siblings such as Slot1 and Slot2 count as one, but a popup's Btn2 and Btn3 are different answers.
static std::string KindOfPath(Object& object) {
    std::string path = PathOf(object);
    // The digits go from the whole path, so "Bag/Slot12/Icon" and "Bag/Slot3/Icon" both become
    // "Bag/Slot/Icon". Under a name that starts with "Btn" they all stay, so "Slot1/BtnBuy" and
    // "Slot2/BtnBuy" are different kinds.
    if (!object.GetName().starts_with("Btn")) std::erase_if(path, [](unsigned char letter) { return std::isdigit(letter); });
    return path;
}

template <class T> static void AddTargets(std::vector<Target>& targets) {
    // Indexed by the value of the use, so the order must match the enum. Reading has no verb here,
    // as AddStory writes its key itself.
    static constexpr const char* Verbs[] = {"tap ", "hold ", "drag ", "type "};
    for (Ref<T> component : Stage::FindAll<T>()) {
        std::vector<Use> uses = UsesOf(*component);
        std::optional<Vec2> position = uses.empty() ? std::nullopt : FindReachablePoint(component);
        // Leaves out the answer that would end the run, so no gesture aims at it on purpose.
        if (!position || QuitsGame(*position)) continue;
        for (Use use : uses) targets.push_back({use, *position, Verbs[int(use)] + KindOfPath(component->GetObject())});
    }
}

// A story takes taps anywhere, through no control.
static void AddStory(std::vector<Target>& targets) {
    constexpr Vec2 AboveOptions{0, 600};
    Ref<Object> topmost = FindTopmostObject(AboveOptions);
    if (topmost && PathOf(*topmost).ends_with("ScenarioUI/Ground")) targets.push_back({Use::Read, AboveOptions, "read /story"});
}

// Decides by the topmost object alone, so the button counts only while nothing covers it. The
// popup's other buttons remain usable, and the player can still close the question.
bool QuitsGame(Vec2 position) {
    Ref<Object> topmost = FindTopmostObject(position);
    Ref<Button> button = topmost ? topmost->InParents<Button>() : Ref<Button>();
    return button && button->GetObject().GetName() == "Btn1" && button->GetObject().InParents<Popup_Exit>();
}

// The result is empty if nothing can be reached, which callers must check before they draw from
// it.
std::vector<Target> ReachableTargets() {
    std::vector<Target> targets;
    AddTargets<Control>(targets);
    AddTargets<PointerEvents>(targets);
    AddTargets<ScrollView>(targets);
    AddStory(targets);
    return targets;
}

} // namespace host
