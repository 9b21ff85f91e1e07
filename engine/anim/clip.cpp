/*
 * Reads, prints and samples key frames, and connects the tracks of a clip with object properties.
 * Parsing accepts only keys in order of time, which At and Length rely on. Bind records one entry
 * in `trackBindings` for each track, and Apply and RestoreOthers then work from that list, so Bind
 * has to come first and Apply needs the same clip.
 */
#include "engine/anim/clip.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <cmath>

namespace engine {

FIELDS(ClipTrack, target, property, keys);
FIELDS(ClipEvent, time, method, argument);
FIELDS(ClipData, name, length, loops, stepsPerSecond, tracks, events, motion, target, delay);

static bool Parse(std::string_view text, KeyFrame& key) {
    size_t colon = text.find(':'), lastSpace = text.rfind(' ');
    if (colon == text.npos) return false;
    Numbers time;
    // The negated comparison also rejects a time that is not a number.
    if (!Parse(Trimmed(text.substr(0, colon)), time) || time.count != 1 || !(time.values[0] >= 0)) return false;
    key.time = time.values[0];
    std::string_view value = Trimmed(text.substr(colon + 1));
    // A last word that begins with a letter is the ease. In "0: 0 -80" it begins with a minus
    // sign, so it belongs to the value.
    bool hasEase = lastSpace != text.npos && lastSpace > colon && std::isalpha(static_cast<unsigned char>(text[lastSpace + 1]));
    if (hasEase) {
        if (!ParseInto(&key.ease, TypeShape<Ease>, text.substr(lastSpace + 1))) return false;
        value = Trimmed(text.substr(colon + 1, lastSpace - colon));
    }
    return Parse(value, key.value);
}

bool Parse(std::string_view text, Keys& keys) {
    // Collects the keys apart, so that `keys` is unchanged if any part fails.
    std::vector<KeyFrame> read;
    while (!Trimmed(text).empty()) {
        size_t end = std::min(text.find(';'), text.size());
        if (!Parse(Trimmed(text.substr(0, end)), read.emplace_back())) return false;
        // The last key may lack a semicolon, and the prefix must not exceed the text.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    auto isEarlier = [](const KeyFrame& a, const KeyFrame& b) { return a.time < b.time; };
    if (read.empty() || !std::is_sorted(read.begin(), read.end(), isEarlier)) return false;
    keys.all = std::move(read);
    return true;
}

std::string Print(const Keys& keys) {
    std::string text;
    for (const KeyFrame& key : keys.all) {
        if (!text.empty()) text += "; ";
        text += Print(Numbers(key.time)) + ": " + Print(key.value);
        if (key.ease != DefaultEase) text += std::string(" ") + NameOf(NamesOf(key.ease), long(key.ease));
    }
    return text;
}

Keys::Segment Keys::At(float time) const {
    // Finds the first key that is strictly later. Of several keys at one time the last one counts,
    // and the division below never has a zero divisor. Halfway between keys at 0 and 0.3, the
    // progress before easing is 0.5.
    auto next = std::upper_bound(all.begin(), all.end(), time, [](float t, const KeyFrame& key) { return t < key.time; });
    // Needs at least one key. Bind gives tracks without keys -1, so Apply skips them.
    const KeyFrame& before = next == all.begin() ? *next : next[-1];
    if (next == all.begin() || next == all.end()) return {before.value, before.value, 0};
    return {before.value, next->value, Eased(next->ease, (time - before.time) / (next->time - before.time))};
}

float ClipData::Length() const {
    if (length > 0) return length;
    float last = length;
    for (const ClipTrack& track : tracks)
        if (!track.keys.all.empty()) last = std::max(last, track.keys.all.back().time);
    for (const ClipEvent& event : events) last = std::max(last, event.time);
    return last;
}

// Returns an index and not a pointer, since adding a binding can move the others.
int ClipBindings::BindingFor(Object& object, Property property) {
    for (size_t i = 0; i < bindings.size(); ++i)
        if (bindings[i].Animates(object, property)) return int(i);
    bindings.emplace_back(object, property);
    return int(bindings.size()) - 1;
}

void ClipBindings::Bind(Object& object, const ClipData& clip) {
    trackBindings.clear();
    for (const ClipTrack& track : clip.tracks) {
        Ref<Object> target = object.Find(track.target);
        if (!target) Log(LogLevel::Warning, "clip " + clip.name + ": " + object.GetName() + " has no " + track.target);
        trackBindings.push_back(target && !track.keys.all.empty() ? BindingFor(*target, track.property) : -1);
        if (trackBindings.back() >= 0) bindings[trackBindings.back()].Capture();
    }
}

void ClipBindings::Apply(const ClipData& clip, float time) {
    for (size_t i = 0; i < trackBindings.size() && i < clip.tracks.size(); ++i) {
        if (trackBindings[i] < 0) continue;
        auto [from, to, progress] = clip.tracks[i].keys.At(time);
        // Being active has no values in between, so the earlier key holds until the time of the
        // next one is reached.
        bool hasValuesBetween = clip.tracks[i].property != Property::Active;
        bindings[trackBindings[i]].Apply(from, to, hasValuesBetween ? progress : 0);
    }
}

void ClipBindings::RestoreOthers() {
    for (size_t i = 0; i < bindings.size(); ++i)
        if (std::find(trackBindings.begin(), trackBindings.end(), int(i)) == trackBindings.end()) bindings[i].Restore();
}

} // namespace engine
