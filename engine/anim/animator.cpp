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
    if (clip < 0) Log(LogLevel::Warning, GetObject().GetName() + " has no state " + next);
    state = std::move(next);
    Run(clip, double(from) * (clip < 0 ? 1 : clips[clip].Length()));
    puppet.Restore();
}

float Animator::Part() const {
    float length = Length(state);
    return length > 0 ? float(time / length) : 1 + float(time);
}

Async<> Animator::Reach(float part) {
    std::string awaited = state;
    while (GetObject().IsActive() && state == awaited && Part() < part - 1e-4f) co_await NextFrame();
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
    parameters[parameter] = {1, true};
    for (Ref<Animator> layer : layers) layer->Trigger(parameter);
}

void Animator::OnEnable() {
    if (state.empty() && !clips.empty()) Play(clips.front().name);
}

void Animator::OnDisable() {
    if (!GetObject().IsActive()) { // A hidden animator starts over when it is shown again, while a disabled one only pauses.
        state.clear();
        running = false;
    }
}

// Transitions.
// "name", "!name", or a name with =, < or > and a number.
bool Animator::Holds(std::string_view condition) const {
    bool isNot = condition.starts_with('!');
    if (isNot) condition.remove_prefix(1);
    size_t sign = std::min(condition.find_first_of("=<>"), condition.size());
    auto found = parameters.find(condition.substr(0, sign));
    float value = found == parameters.end() ? 0 : found->second.value, wanted = 0;
    if (sign == condition.size()) return (value != 0) != isNot;
    std::from_chars(condition.data() + sign + 1, condition.data() + condition.size(), wanted);
    switch (condition[sign]) {
        case '<': return value < wanted;
        case '>': return value > wanted;
        default: return value == wanted;
    }
}

bool Animator::IsDue(const Transition& transition) const {
    if (transition.from.empty() ? transition.to == state : transition.from != state) return false;
    float after = transition.when.empty() ? std::max(transition.after, 1.f) : transition.after;
    std::vector<std::string_view> conditions = Words(transition.when);
    return Part() >= after && std::all_of(conditions.begin(), conditions.end(), [this](std::string_view c) { return Holds(c); });
}

void Animator::OnClip() {
    auto due = std::find_if(transitions.begin(), transitions.end(), [this](const Transition& t) { return IsDue(t); });
    if (due == transitions.end()) return;
    for (std::string_view condition : Words(due->when))
        if (auto used = parameters.find(condition); used != parameters.end() && used->second.isTrigger) used->second = {};
    Play(due->to);
}

} // namespace engine
