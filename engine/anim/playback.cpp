/*
 * Gathers clips when the component wakes, then moves one of them along a clock and applies it to
 * the object and its descendants. Run picks the clip, binds it and sets the start time. While it
 * runs, each frame advances the time, applies the clip, raises the events just passed and calls
 * OnTimeAdvanced. The time is not wrapped for a looping clip, so the position and an event's
 * repetition are both worked out from it.
 */
#include "engine/anim/playback.h"
#include "engine/anim/clip_library.h"
#include "engine/core/describe.h"
#include <algorithm>
#include <cmath>

namespace engine {

DESCRIBE(Playback, Component, FIELD(clips), FIELD(library), FIELD(motion), FIELD(realTime));

int Playback::IndexOf(std::string_view clip) const {
    auto found = std::find_if(clips.begin(), clips.end(), [clip](const ClipData& c) { return c.name == clip; });
    return found == clips.end() ? -1 : int(found - clips.begin());
}

float Playback::Length(std::string_view clip) const {
    int index = IndexOf(clip);
    return index < 0 ? 0 : clips[index].Length();
}

std::vector<std::string> Playback::Names() const {
    std::vector<std::string> names;
    for (const ClipData& clip : clips) names.push_back(clip.name);
    return names;
}

void Playback::OnWake() {
    // A clip that the layout already has under this name wins.
    if (!motion.empty() && !Has(motion)) clips.push_back({.name = motion, .motion = motion});
    for (ClipData& clip : clips)
        if (!clip.motion.empty()) ClipLibrary::ApplyMotion(clip);
    if (library.empty()) return;
    // Names already taken are skipped here as well, so the component's own clips hide those of the
    // library.
    for (const ClipData& clip : ClipLibrary::Load(library))
        if (!Has(clip.name)) clips.push_back(clip);
}

void Playback::Run(int clip, double from) {
    current = clip;
    running = true;
    bindings.Bind(GetObject(), Current() ? *Current() : ClipData());
    SetTime(from);
}

void Playback::SetTime(double seconds) {
    time = seconds;
    lastEventTime = seconds - 1e-6; // An event at exactly this time is still raised.
    ApplyClip();
}

void Playback::ApplyClip() {
    const ClipData* clip = Current();
    if (!clip) return;
    float length = clip->Length();
    bool wrapsAround = clip->loops && length > 0;
    double position = wrapsAround ? std::fmod(time, length) : time;
    // Rounds down to a whole step: at 10 steps a second, 0.37 becomes 0.3.
    if (clip->stepsPerSecond > 0) position = std::floor(position * clip->stepsPerSecond) / clip->stepsPerSecond;
    bindings.Apply(*clip, float(position));
}

void Playback::OnFrame() {
    if (!running) return;
    time += double(realTime ? Time::RealFrame() : Time::Frame()) * speed;
    ApplyClip();
    RaiseEvents();
    OnTimeAdvanced();
}

// Returns in which repetition of the clip the event was last reached, counted from 0. It is negative before the first time.
static double LastRepetitionOf(const ClipEvent& event, const ClipData& clip, double time) {
    double length = clip.Length();
    // For a clip of 2 seconds with an event at 0.5, a time of 4.6 gives floor(4.1 / 2) = 2, the
    // third repetition.
    if (clip.loops && length > 0) return std::floor((time - event.time) / length);
    return time >= event.time ? 0 : -1;
}

// Raises the events that the time has passed since the last call.
void Playback::RaiseEvents() {
    const ClipData* clip = Current();
    if (!clip || time <= lastEventTime) return;
    double previousTime = lastEventTime;
    lastEventTime = time;
    // The events are copied out first, because a method called below may change the clips. An
    // event passed several times in one long frame is listed once.
    std::vector<ClipEvent> pending;
    for (const ClipEvent& event : clip->events) {
        double repetition = LastRepetitionOf(event, *clip, time);
        if (repetition >= 0 && repetition > LastRepetitionOf(event, *clip, previousTime)) pending.push_back(event);
    }
    int raisingClip = current;
    for (const ClipEvent& event : pending) {
        if (current != raisingClip) return; // The last event's method has started another clip.
        CallMethod(GetObject(), event.method, event.argument);
    }
}

} // namespace engine
