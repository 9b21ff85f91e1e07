// The voice clip of a post.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class VoicePlayer;

class MobileSNSResSound : public Component {
    COMPONENT(MobileSNSResSound)
  public:
    // Takes a clip and starts it.
    void SetSound(long resourceId);

  private:
    void OnWake() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPlayButton();
    void ShowPlaying(bool isPlaying);
    void SetTime(double milliseconds, bool isPlaying);

    Ref<Button> playBtn;
    Ref<Object> icon, mObjFill;
    Ref<Slider> mPlaySlider;
    Ref<Text> mPlayTimeText;

    Value<bool> IsPlaying;
    long mResID = 0;
    Ref<VoicePlayer> _voicePlayer;
    double shownTime = 0;
};

} // namespace game
