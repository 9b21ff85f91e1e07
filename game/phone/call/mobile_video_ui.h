// Plays the video of a message or a post over the whole screen.
#pragma once
#include "game/phone/frame/mobile_ui.h"

namespace game {
using namespace engine;

class VideoPlayer_Common;

class MobileVideoUI : public MobileUI {
    COMPONENT(MobileVideoUI)
  public:
    void Show(const MobileAnswer& param) override;
    void SetPaused(bool paused) override;

  private:
    void OnDisable() override;
    void SetData(long resourceId);
    void VideoPlayerEnd();

    Ref<VideoPlayer_Common> vPlayer;
};

} // namespace game
