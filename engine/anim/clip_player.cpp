#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include <utility>

namespace engine {

DESCRIBE(ClipPlayer, Playback, FIELD(usual), FIELD(whenShown), METHOD(Play), METHOD(Queue), METHOD(Stop));

void ClipPlayer::Play(std::string clip) {
    queue.clear();
    if (clip.empty()) clip = !usual.empty() || clips.empty() ? usual : clips.front().name;
    speed = 1;
    Run(IndexOf(clip));
    if (Current()) return;
    running = false;
    Log(LogLevel::Warning, GetObject().GetName() + " has no clip " + clip);
}

void ClipPlayer::Queue(std::string clip) {
    if (IsPlaying()) queue.push_back(clip);
    else Play(clip);
}

void ClipPlayer::Stop() {
    queue.clear();
    running = false;
}

void ClipPlayer::SetLoops(bool on) {
    if (IsPlaying()) clips[current].loops = on;
}

bool ClipPlayer::IsPlaying(std::string_view clip) const { return running && (clip.empty() || Current()->name == clip); }

Async<> ClipPlayer::End() {
    while (IsPlaying()) co_await NextFrame();
}

void ClipPlayer::OnEnable() {
    if (whenShown && !IsPlaying()) Play();
}

void ClipPlayer::OnDisable() {
    if (GetObject().IsActive()) return; // A player that is only disabled pauses, and goes on when it is enabled again.
    // A hidden one ends, so that nothing is shown again in the middle of a movement.
    if (running && speed > 0 && !Current()->loops) SetTime(Current()->Length());
    Stop();
}

void ClipPlayer::OnTimeAdvanced() {
    if (!running || Current()->loops || time < Current()->Length()) return;
    if (queue.empty()) return Stop();
    std::vector<std::string> clips = std::exchange(queue, {}); // Play clears the queue.
    Play(clips.front());
    queue.assign(clips.begin() + 1, clips.end());
}

} // namespace engine
