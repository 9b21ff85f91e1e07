// Plays the video of a message or a post over the whole screen.
#pragma once
#include "game/media/music_guards.h"
#include "game/phone/frame/mobile_ui.h"

namespace game {
using namespace engine;

class VideoPlayer_Common;

class MobileVideoUI : public MobileUI {
    COMPONENT(MobileVideoUI)
  public:
    void Show(const MobileAnswer& param) override;
    void SetPaused(bool paused) override;
    // Starts the video that Show has named.
    void SetData();

  private:
    void OnDisable() override { silence.reset(); }

    void VideoPlayerEnd();

    Ref<VideoPlayer_Common> vPlayer;
    long ResID = 0;
    std::optional<MusicPaused> silence; // while the viewer is open
};

} // namespace game
