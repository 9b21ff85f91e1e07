// The steps that look at the screen and touch it.
#include "engine/input/input.h"
#include "engine/media/audio_source.h"
#include "engine/stage/gesture.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "host/tour.h"
#include <numbers>

namespace host {
using namespace engine;

constexpr double TapSeconds = 0.05;
// Drags and pinches share this count, and one pass of their loops waits for the length of one
// frame.
constexpr int FramesOfAMove = 10;

// Climbs from the object through its parents up to the root. An object counts as within itself.
static bool IsWithin(Object& object, Object& ancestor) {
    return &object == &ancestor || (!object.IsRoot() && IsWithin(object.Parent(), ancestor));
}

// Returns why a finger on the middle of the object would not reach it, or an empty text.
static std::string WhyUnreachable(Object& target) {
    Vec2 middle = MiddleOf(target);
    if (!Screen::Space().Contains(middle)) return PathOf(target) + " is outside the screen";
    std::vector<Ref<Object>> hits = Input::HitsAt(middle);
    if (hits.empty()) return PathOf(target) + " takes no taps";
    Object& top = *hits.front();
    // A hit beside the target still counts if both lead up to the same control, as with a picture
    // and a label that are parts of one button.
    Ref<Control> control = top.InParents<Control>();
    bool isPartOfControl = control && control == target.InParents<Control>();
    if (!IsWithin(top, target) && !isPartOfControl) return PathOf(target) + " is covered by " + PathOf(top);
    if (Gesture::IsStraySecondTap(middle)) return PathOf(target) + " has only just taken the place of what was tapped last";
    return "";
}

static std::string WhyUnusable(Object& target) {
    Ref<Control> control = target.InParents<Control>();
    if (control && !control->IsUsable()) return PathOf(target) + " is switched off";
    Ref<Button> button = target.Get<Button>();
    if (button && !button->CanBeTapped()) return PathOf(target) + " is still busy with the last tap";
    return "";
}

// The game gets two frames to act on the release before the next step looks at the screen.
static Async<> Lift(Vec2 position) {
    Input::Up(0, position);
    co_await NextFrame();
    co_await NextFrame();
}

static Async<> PressAt(Vec2 position, double seconds) {
    Input::Down(0, position);
    co_await RealSeconds(seconds);
    co_await Lift(position);
}

// A finger that rests before it lifts leaves a list no speed.
static Async<> DragFrom(Vec2 from, Vec2 by, double restSeconds) {
    Input::Down(0, from);
    for (int frame = 1; frame <= FramesOfAMove; ++frame) {
        co_await RealSeconds(1.0 / Time::FramesPerSecond);
        // Each position is reckoned from the start, so rounding does not add up: move 5 of 10 is
        // halfway, and move 10 lies on from + by, where the finger also lifts.
        Input::Move(0, from + by * (float(frame) / FramesOfAMove));
    }
    co_await NextFrame();
    co_await RealSeconds(restSeconds);
    Input::Up(0, from + by);
    co_await NextFrame();
}

// Looks once and fails at once. If the object may still be on its way, the script needs a waiting
// step before the one that calls this.
Ref<Object> Tour::NeedShown(const std::string& path) const {
    if (Ref<Object> found = finder.Find(path)) return found;
    throw TourFailed(finder.DescribeMissing(path));
}

Async<> Tour::Wait() {
    // An empty reason means that the expectation holds; any other text says why it does not yet. A
    // number in the script's row replaces the usual patience.
    return Expect([this] { return finder.Find(Word(1)) ? "" : finder.DescribeMissing(Word(1)); }, Number(2, patience));
}

Async<> Tour::Gone() {
    co_await Expect([this] { return finder.Find(Word(1)) ? "\"" + Word(1) + "\" is still there" : ""; }, Number(2, patience));
    // A misspelt name would pass as gone, since nothing is ever found under it. So a name that the
    // finder does not know fails the step after all.
    std::string unknown = finder.UnknownName(Word(1));
    if (!unknown.empty()) throw TourFailed("there has never been an object named \"" + unknown + "\"");
}

// Texts count even with --ignore-texts, where a text that nothing shows would select every object of that name.
Async<> Tour::Absent() {
    if (Ref<Object> found = FindShown(Word(1))) throw TourFailed(PathOf(*found) + " is shown");
    return {};
}

Async<> Tour::Text() {
    auto whyNot = [this]() -> std::string {
        // Looked up anew on each try, because the game may replace the object while the step
        // waits.
        Ref<Object> object = finder.Find(Word(1));
        if (!object) return finder.DescribeMissing(Word(1));
        Ref<engine::Text> text = object->InChildren<engine::Text>();
        if (!text) return PathOf(*object) + " has no text";
        // With texts ignored the object must still have a text; just its wording is not compared.
        if (options.ignoresTexts || Matches(text->GetText(), Word(2))) return "";
        return PathOf(*object) + " shows \"" + text->GetText() + "\", not \"" + Word(2) + "\"";
    };
    return Expect(whyNot, Number(3, patience));
}

Async<> Tour::Picture() {
    auto whyNot = [this]() -> std::string {
        Ref<Object> object = finder.Find(Word(1));
        if (!object) return finder.DescribeMissing(Word(1));
        Ref<Image> image = object->Get<Image>();
        if (!image || !image->IsEnabled() || !image->sprite) return PathOf(*object) + " shows no picture";
        if (Matches(image->sprite.Name(), Word(2))) return "";
        return PathOf(*object) + " shows \"" + image->sprite.Name() + "\", not \"" + Word(2) + "\"";
    };
    return Expect(whyNot, Number(3, patience));
}

Async<> Tour::Heard() {
    auto whyNot = [this]() -> std::string {
        std::string others;
        for (Ref<AudioSource> source : Stage::FindAll<AudioSource>()) {
            // Sources that nobody can hear do not count and are not listed in the message either.
            if (!source->IsPlaying() || source->volume <= 0 || !source->GetSound()) continue;
            std::string name = source->GetSound().Name();
            if (Matches(name, Word(1))) return "";
            others += " \"" + name + "\"";
        }
        return "no sound \"" + Word(1) + "\" plays" + (others.empty() ? "" : ", only" + others);
    };
    return Expect(whyNot, Number(2, patience));
}

// Waits until the object can be reached, is usable and has come to rest, and returns its middle.
// Rest is judged between two tries in a row: from (100, 50) to (101, 50) is a move of 1 and
// passes, a move of 5 does not. The first try that finds the object cannot succeed, as there is no
// earlier position yet.
Async<Vec2> Tour::AwaitTappable(std::string path) {
    constexpr float MaxTremble = 2; // In canvas units a frame.
    std::optional<Vec2> position;
    auto whyNot = [&]() -> std::string {
        Ref<Object> target = finder.Find(path);
        if (!target) return finder.DescribeMissing(path);
        // Stored before the other checks, so that an object that was covered until now already has
        // a position to compare with.
        std::optional<Vec2> before = std::exchange(position, MiddleOf(*target));
        if (std::string reason = WhyUnreachable(*target); !reason.empty()) return reason;
        if (std::string reason = WhyUnusable(*target); !reason.empty()) return reason;
        return before && (*position - *before).Length() <= MaxTremble ? "" : PathOf(*target) + " does not come to rest";
    };
    co_await Expect(whyNot, patience);
    // The reason is empty only after a position has been stored, so there is a value here.
    co_return *position;
}

Async<> Tour::Tap() {
    if (Word(2) == "until") {
        co_await TapUntil();
        co_return;
    }
    // AwaitTappable reads the member patience, so this step's own limit has to stand there while
    // it waits.
    ScopedValue ownPatience(patience, Number(2, patience), patience);
    co_await PressAt(co_await AwaitTappable(Word(1)), TapSeconds);
}

// Taps the first object over and over until the second one is found. The first may be missing or
// covered for a while; such a round just waits. Unlike a plain tap, this does not ask whether the
// object is usable or at rest. The limit is checked between rounds, so a press that has begun is
// finished.
Async<> Tour::TapUntil() {
    constexpr double UsualLimit = 60, BetweenTaps = 0.2;
    for (double end = Time::Real() + Number(4, UsualLimit); !finder.Find(Word(3));) {
        if (Time::Real() > end) throw TourFailed(finder.DescribeMissing(Word(3)));
        Ref<Object> target = finder.Find(Word(1));
        if (target && WhyUnreachable(*target).empty()) {
            Vec2 position = MiddleOf(*target);
            Input::Down(0, position);
            co_await RealSeconds(TapSeconds);
            // At the end of the frame, the check below also sees what this frame has brought.
            co_await EndOfFrame();
            // What has appeared during the press must not be tapped away by it.
            if (finder.Find(Word(3))) Input::Cancel(0);
            else Input::Up(0, position);
            co_await NextFrame();
            co_await NextFrame();
        }
        co_await RealSeconds(BetweenTaps);
    }
}

// Presses at once, without asking whether the object can be reached, is usable or has come to
// rest.
Async<> Tour::Touch() { return PressAt(MiddleOf(*NeedShown(Word(1))), TapSeconds); }

Async<> Tour::Press() {
    Vec2 position = co_await AwaitTappable(Word(1));
    Input::Down(0, position);
    co_await RealSeconds(Number(2, 1));
    // The picture is taken before the finger lifts, so it shows the object as it looks while
    // pressed.
    if (!Word(3).empty()) co_await Shoot(options.shots + "/" + Word(3) + ".png");
    co_await Lift(position);
}

// With no rest before the finger lifts, a list may roll on after the drag.
Async<> Tour::Drag() { return DragFrom(MiddleOf(*NeedShown(Word(1))), {float(Number(2, 0)), float(Number(3, 0))}, 0); }

// Drags the list one way until it moves no further, then the other way, and stops as soon as a
// finger could reach the wanted object. It need not know where the list stands or on which side
// the object lies.
Async<> Tour::Scroll() {
    constexpr float PartOfView = 0.35f;
    constexpr double RestSeconds = 0.3;
    Ref<ScrollView> list = NeedShown(Word(1))->InChildren<ScrollView>();
    if (!list) throw TourFailed("\"" + Word(1) + "\" is no list");
    Vec2 size = list->GetObject().GetSize();
    // A drag covers about a third of the view, so that neighbouring views overlap and nothing is
    // passed over between two looks. In a list 400 units high it is 140 units.
    Vec2 forward = list->y ? Vec2{0, size.y * PartOfView} : Vec2{-size.x * PartOfView, 0};
    for (Vec2 by : {forward, forward * -1}) {
        // There is no earlier offset at first, so each direction gets at least one drag unless the
        // object is found. A drag that changes the offset by 1 or less means that this end has
        // been reached.
        for (std::optional<Vec2> before; !before || (*before - list->GetOffset()).Length() > 1;) {
            Ref<Object> wanted = finder.Find(Word(2));
            if (wanted && WhyUnreachable(*wanted).empty()) co_return;
            before = list->GetOffset();
            co_await DragFrom(MiddleOf(list->GetObject()), by, RestSeconds);
            // The list may still spring back at its end, and its offset is compared only after
            // that.
            co_await RealSeconds(RestSeconds);
        }
    }
    throw TourFailed(finder.DescribeMissing(Word(2)));
}

Async<> Tour::Pinch() {
    Vec2 middle = MiddleOf(*NeedShown(Word(1)));
    double from = Number(2, 0), to = Number(3, 0), turn = Number(4, 0) * std::numbers::pi / 180;
    // Frame 0 puts both fingers down, frames 1 to 10 move them, and frame 11 lifts them where
    // frame 10 left them, since part stays at 1.
    for (int frame = 0; frame <= FramesOfAMove + 1; ++frame) {
        double part = std::min(1.0, double(frame) / FramesOfAMove);
        // The distances are those between the fingers, so each arm is half as long. From 100 to
        // 300 with a turn of 90 degrees, frame 5 has a distance of 200, arms of 100 and an angle
        // of 45 degrees.
        Vec2 arm = Vec2{float(std::cos(turn * part)), float(std::sin(turn * part))} * float(std::lerp(from, to, part) / 2);
        auto* report = Input::Move;
        if (frame == 0) report = Input::Down;
        if (frame > FramesOfAMove) report = Input::Up;
        report(0, middle - arm);
        report(1, middle + arm);
        co_await RealSeconds(1.0 / Time::FramesPerSecond);
    }
}

Async<> Tour::Type() {
    // Called just to fail when the object is not shown. Input::Type is not told which object is
    // meant.
    NeedShown(Word(1));
    Input::Type(Word(2));
    return {};
}

Async<> Tour::Key() {
    using K = engine::Key;
    static const std::map<std::string, engine::Key> keys{{"Enter", K::Enter}, {"Erase", K::Erase},  {"Delete", K::Delete},
                                                         {"Left", K::Left},   {"Right", K::Right},  {"Home", K::Home},
                                                         {"End", K::End},     {"Escape", K::Escape}};
    // A name that is not in the table makes at() throw std::out_of_range.
    Input::Press(keys.at(Word(1)));
    return {};
}

Async<> Tour::Back() {
    Input::Press(engine::Key::Back);
    return {};
}

Async<> Tour::Shot() { return Shoot(options.shots + "/" + Word(1) + ".png"); }

Async<> Tour::DumpTree() {
    // Without a path, the trees of all roots are printed.
    for (Ref<Object> object : Word(1).empty() ? Stage::Roots() : std::vector{NeedShown(Word(1))}) Dump(*object);
    return {};
}

Async<> Tour::Call() {
    // A method that is not found fails the step, so a renamed one does not go unnoticed.
    if (!TryMethod(*NeedShown(Word(1)), Word(2), Word(3)))
        throw TourFailed("nothing at \"" + Word(1) + "\" has a method \"" + Word(2) + "\"");
    return {};
}

} // namespace host
