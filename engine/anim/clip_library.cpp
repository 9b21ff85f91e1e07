/*
 * Keeps the clips of shared layouts in memory and merges named motions into clips. Load builds a
 * layout once, copies the clips of its playback and destroys the objects. Its references stay
 * valid while other layouts are loaded, because a map does not move its elements.
 */
#include "engine/anim/clip_library.h"
#include "engine/anim/playback.h"
#include "engine/scene/template.h"
#include <algorithm>
#include <utility>

namespace engine {

const std::vector<ClipData>& ClipLibrary::Load(const std::string& layout) {
    auto& files = Instance().files;
    if (auto known = files.find(layout); known != files.end()) return known->second;
    Ref<Template> file = Template::Load(layout);
    Ref<Object> holder = Object::Create("clips");
    holder->SetActive(false); // Components below an inactive object never wake.
    file->Copy(holder);
    if (Ref<Playback> playback = holder->InChildren<Playback>(true)) files[layout] = playback->clips;
    holder->Destroy();
    // A layout without a playback gets an empty list here, so it is not loaded again.
    return files[layout];
}

void ClipLibrary::ApplyMotion(ClipData& clip) {
    std::string name = std::exchange(clip.motion, {}); // Without the name, a copy of the object does not add the tracks again.
    const std::vector<ClipData>& motions = Load("motion");
    auto motion = std::find_if(motions.begin(), motions.end(), [&](const ClipData& candidate) { return candidate.name == name; });
    if (motion == motions.end()) return Log(LogLevel::Warning, "There is no motion " + name);
    // With length 1.2, delay 0.2 and a motion of 0.5 seconds the stretch is 2, so a key at 0.25
    // moves to 0.7.
    float stretch = clip.length > clip.delay ? (clip.length - clip.delay) / motion->Length() : 1;
    if (clip.length == 0 && motion->length > 0) clip.length = clip.delay + motion->length;
    clip.loops |= motion->loops;
    clip.stepsPerSecond = motion->stepsPerSecond;
    // Works on a copy, since other clips share the motion.
    for (ClipTrack track : motion->tracks) {
        if (!clip.target.empty()) track.target = track.target.empty() ? clip.target : clip.target + "/" + track.target;
        for (KeyFrame& key : track.keys.all) key.time = clip.delay + key.time * stretch;
        clip.tracks.push_back(std::move(track));
    }
}

} // namespace engine
