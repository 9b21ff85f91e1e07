#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"

namespace engine {

DESCRIBE(ClipPlayer, Playback, FIELD(usual), FIELD(whenShown), METHOD(Play), METHOD(Queue), METHOD(Stop));

void ClipPlayer::Play(std::string clip) {
    queue.clear();
    if (clip.empty()) clip = !usual.empty() || clips.empty() ? usual : clips.front().name;
    Run(IndexOf(clip));
    if (current < 0) Log(LogLevel::Warning, GetObject().GetName() + " has no clip " + clip);
}
void ClipPlayer::Queue(std::string clip) {
    if (IsPlaying()) queue.push_back(clip);
    else Play(clip);
}
void ClipPlayer::Stop() { queue.clear(), current = -1; }
void ClipPlayer::SetLoops(bool on) {
    if (IsPlaying()) clips[current].loops = on;
}
bool ClipPlayer::IsPlaying(std::string_view clip) const { return Current() && (clip.empty() || Current()->name == clip); }
Async<> ClipPlayer::End() {
    while (IsPlaying()) co_await NextFrame();
}

void ClipPlayer::OnEnable() {
    if (whenShown && !IsPlaying()) Play();
}
void ClipPlayer::OnDisable() {
    if (!GetObject().IsActive()) Stop(); // switched off alone it only holds
}
void ClipPlayer::OnClip() {
    const ClipData* clip = Current();
    if (!clip || clip->loops || time < clip->Length()) return;
    if (queue.empty()) return Stop();
    std::vector<std::string> rest(queue.begin() + 1, queue.end());
    Play(std::string(queue.front()));
    queue = rest;
}

} // namespace engine
