#include "engine/anim/clip.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <cmath>

namespace engine {

FIELDS(ClipTrack, target, property, keys);
FIELDS(ClipEvent, time, method, argument);
FIELDS(ClipData, name, length, loops, tracks, events, motion, target, delay);

// Keys.
static bool Parse(std::string_view text, KeyFrame& key) {
    size_t colon = text.find(':'), last = text.rfind(' ');
    if (colon == text.npos) return false;
    Numbers time;
    if (!Parse(Trimmed(text.substr(0, colon)), time) || time.count != 1 || !(time.part[0] >= 0)) return false;
    key.time = time.part[0];
    std::string_view value = Trimmed(text.substr(colon + 1));
    if (last != text.npos && last > colon && std::isalpha(static_cast<unsigned char>(text[last + 1]))) {
        if (!ParseInto(&key.ease, shape<Ease>, text.substr(last + 1))) return false;
        value = Trimmed(text.substr(colon + 1, last - colon));
    }
    return Parse(value, key.value);
}

bool Parse(std::string_view text, Keys& keys) {
    std::vector<KeyFrame> read;
    while (!Trimmed(text).empty()) {
        size_t end = std::min(text.find(';'), text.size());
        if (!Parse(Trimmed(text.substr(0, end)), read.emplace_back())) return false;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    if (!std::is_sorted(read.begin(), read.end(), [](const KeyFrame& a, const KeyFrame& b) { return a.time < b.time; })) return false;
    if (read.empty()) return false;
    keys.all = std::move(read);
    return true;
}

std::string Print(const Keys& keys) {
    std::string text;
    for (const KeyFrame& key : keys.all) {
        if (!text.empty()) text += "; ";
        text += Print(Numbers(key.time)) + ": " + Print(key.value);
        if (key.ease != UsualEase) text += std::string(" ") + NameOf(NamesOf(key.ease), long(key.ease));
    }
    return text;
}

Keys::Between Keys::At(float time) const {
    auto next = std::upper_bound(all.begin(), all.end(), time, [](float t, const KeyFrame& key) { return t < key.time; });
    const KeyFrame& before = next == all.begin() ? *next : next[-1];
    if (next == all.begin() || next == all.end()) return {before.value, before.value, 0};
    return {before.value, next->value, Eased(next->ease, (time - before.time) / (next->time - before.time))};
}

float ClipData::Length() const {
    float last = length;
    if (length > 0) return length;
    for (const ClipTrack& track : tracks)
        if (!track.keys.all.empty()) last = std::max(last, track.keys.all.back().time);
    for (const ClipEvent& event : events) last = std::max(last, event.time);
    return last;
}

// What moves.
int Puppet::JointOf(Object& object, Property property) {
    for (size_t i = 0; i < joints.size(); ++i)
        if (joints[i].Moves(object, property)) return int(i);
    joints.emplace_back(object, property);
    return int(joints.size()) - 1;
}

void Puppet::Take(Object& object, const ClipData& clip) {
    moved.clear();
    for (const ClipTrack& track : clip.tracks) {
        Ref<Object> target = object.Find(track.target);
        if (!target) Log(LogLevel::Warning, "clip " + clip.name + ": " + object.GetName() + " has no " + track.target);
        moved.push_back(target && !track.keys.all.empty() ? JointOf(*target, track.property) : -1);
        if (moved.back() >= 0) joints[moved.back()].Take();
    }
}

void Puppet::Show(const ClipData& clip, float time) {
    for (size_t i = 0; i < moved.size() && i < clip.tracks.size(); ++i) {
        if (moved[i] < 0) continue;
        auto [from, to, part] = clip.tracks[i].keys.At(time);
        bool canStandBetween = clip.tracks[i].property != Property::Active;
        joints[moved[i]].Show(from, to, canStandBetween ? part : 0);
    }
}

void Puppet::Restore() {
    for (size_t i = 0; i < joints.size(); ++i)
        if (std::find(moved.begin(), moved.end(), int(i)) == moved.end()) joints[i].Restore();
}

} // namespace engine
