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
    if (!motion.empty() && !Has(motion)) clips.push_back({.name = motion, .motion = motion});
    for (ClipData& clip : clips)
        if (!clip.motion.empty()) ClipLibrary::ApplyMotion(clip);
    if (library.empty()) return;
    for (const ClipData& clip : ClipLibrary::Load(library))
        if (!Has(clip.name)) clips.push_back(clip);
}

void Playback::Run(int clip, double from) {
    current = clip;
    running = true;
    puppet.Take(GetObject(), Current() ? *Current() : ClipData());
    SetTime(from);
}

void Playback::SetTime(double seconds) {
    time = seconds;
    told = seconds - 1e-6; // An event at exactly this time is still raised.
    Show();
}

void Playback::Show() {
    const ClipData* clip = Current();
    if (!clip) return;
    float length = clip->Length();
    puppet.Show(*clip, clip->loops && length > 0 ? float(std::fmod(time, length)) : float(time));
}

void Playback::OnFrame() {
    if (!running) return;
    time += double(realTime ? Time::RealFrame() : Time::Frame()) * speed;
    Show();
    TellEvents();
    OnClip();
}

// Returns the number of the pass in which an event last came, from 0. It is negative before the event has come.
static double LastPassOf(const ClipEvent& event, const ClipData& clip, double time) {
    const double length = clip.Length();
    if (clip.loops && length > 0) return std::floor((time - event.time) / length);
    return time >= event.time ? 0 : -1;
}

// An event's method may play another clip. Then the old clip's other events are dropped.
void Playback::TellEvents() {
    const ClipData* clip = Current();
    if (!clip || time <= told) return;
    const double from = told;
    told = time;
    std::vector<ClipEvent> due;
    for (const ClipEvent& event : clip->events) {
        const double pass = LastPassOf(event, *clip, time);
        if (pass >= 0 && pass > LastPassOf(event, *clip, from)) due.push_back(event);
    }
    int running = current;
    for (const ClipEvent& event : due)
        if (current == running) CallMethod(GetObject(), event.method, event.argument);
}

} // namespace engine
