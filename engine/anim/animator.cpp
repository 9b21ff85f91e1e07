/*
 * Chooses which clip plays by matching transitions against the current state. OnTimeAdvanced takes
 * the first transition, in list order, that CanBeTaken accepts and enters its target through Play,
 * so a call changes the state at most once and earlier transitions have priority. Set and Trigger
 * write parameters here and pass them on to the layers, each of which keeps its own copy for IsMet
 * to read.
 */
#include "engine/anim/animator.h"
#include "engine/core/describe.h"
#include "engine/data/words.h"
#include <algorithm>
#include <charconv>

namespace engine {

FIELDS(Transition, from, to, when, after);
DESCRIBE(Animator, Playback, FIELD(transitions), FIELD(layers, Nested), METHOD(Trigger), METHOD(Reset));

void Animator::Play(std::string next, float from) {
    int clip = IndexOf(next);
    // A missing clip is only logged. The state still takes the name, so transitions that leave it
    // go on working.
    if (clip < 0) Log(LogLevel::Warning, GetObject().GetName() + " has no state " + next);
    state = std::move(next);
    // Turns the normalised start into seconds: 0.5 of a 2 second clip starts at 1.
    float length = clip < 0 ? 1 : clips[clip].Length();
    Run(clip, double(from) * length);
    bindings.RestoreOthers();
}

float Animator::NormalizedTime() const {
    float length = Length(state);
    // A state without length counts as ended from its first moment, which also avoids dividing by
    // zero.
    return length > 0 ? float(time / length) : 1 + float(time);
}

Async<> Animator::Reach(float normalizedTime) {
    constexpr float Tolerance = 1e-4f;
    // Keeps a copy, because `state` changes during the wait. Entering the same state again does
    // not end it.
    std::string awaited = state;
    while (GetObject().IsActive() && state == awaited && NormalizedTime() < normalizedTime - Tolerance) co_await NextFrame();
}

void Animator::Reset() {
    parameters.clear();
    if (!clips.empty()) Play(clips.front().name);
    for (Ref<Animator> layer : layers) layer->Reset();
}

Ref<Animator> Animator::Layer(int index) {
    if (index == 0) return this;
    return index > 0 && index <= std::ssize(layers) ? layers[index - 1] : nullptr;
}

Ref<Animator> Animator::LayerWith(std::string_view wanted) {
    if (Has(wanted)) return this;
    for (Ref<Animator> layer : layers)
        if (layer->Has(wanted)) return layer;
    return this;
}

void Animator::Set(std::string parameter, float value) {
    parameters[parameter] = {value, false};
    for (Ref<Animator> layer : layers) layer->Set(parameter, value);
}

void Animator::Trigger(std::string parameter) {
    // Each layer uses up its own copy, so a transition here does not take the trigger away from a
    // layer.
    parameters[parameter] = {1, true};
    for (Ref<Animator> layer : layers) layer->Trigger(parameter);
}

void Animator::OnEnable() {
    if (state.empty() && !clips.empty()) Play(clips.front().name);
}

void Animator::OnDisable() {
    if (GetObject().IsActive()) return; // An animator that is only disabled pauses.
    state.clear(); // A hidden one starts over when it is shown again.
    running = false;
}

// Evaluates a condition: "name", "!name", or a name with =, < or > and a number. An unknown parameter counts as 0.
bool Animator::IsMet(std::string_view condition) const {
    bool isNot = condition.starts_with('!');
    if (isNot) condition.remove_prefix(1);
    // For "door=2" the sign is at 4, which leaves "door" as the name and 2 as the operand. Without
    // a sign, the name is the whole text.
    size_t sign = std::min(condition.find_first_of("=<>"), condition.size());
    auto found = parameters.find(condition.substr(0, sign));
    float value = found == parameters.end() ? 0 : found->second.value;
    if (sign == condition.size()) return (value != 0) != isNot;
    float operand = 0;
    std::from_chars(condition.data() + sign + 1, condition.data() + condition.size(), operand);
    switch (condition[sign]) {
        case '<': return value < operand;
        case '>': return value > operand;
        default: return value == operand;
    }
}

bool Animator::CanBeTaken(const Transition& transition) const {
    bool startsHere = transition.from.empty() ? transition.to != state : transition.from == state;
    if (!startsHere) return false;
    // Without conditions, `after` can only lengthen the wait: 0.5 becomes 1, while 2 stays 2.
    float after = transition.when.empty() ? std::max(transition.after, 1.f) : transition.after;
    if (NormalizedTime() < after) return false;
    std::vector<std::string_view> conditions = Words(transition.when);
    return std::all_of(conditions.begin(), conditions.end(), [this](std::string_view condition) { return IsMet(condition); });
}

void Animator::OnTimeAdvanced() {
    auto next = std::find_if(transitions.begin(), transitions.end(), [this](const Transition& t) { return CanBeTaken(t); });
    if (next == transitions.end()) return;
    for (std::string_view condition : Words(next->when)) {
        auto parameter = parameters.find(condition);
        // Clears the used triggers, or the same transition could be taken again later. Values from
        // Set stay.
        if (parameter != parameters.end() && parameter->second.isTrigger) parameter->second = {};
    }
    Play(next->to);
}

} // namespace engine
