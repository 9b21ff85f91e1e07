// The voice clip of a post.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class VoicePlayer;

// The button that plays a clip from its start, or stops it.
class PlayBtn : public Component {
    COMPONENT(PlayBtn)
  public:
    // The clip's resource id.
    long lRes = 0;
    Value<bool> IsPlaying;

  private:
    void OnWake() override;
    void Toggle();

    Ref<Button> mBtn;
};

class MobileSNSResSound : public Component {
    COMPONENT(MobileSNSResSound)
  public:
    // Returns the height of the block, which its layout fixes.
    float fGetHeight() const { return GetObject().GetSize().y; }

    // Takes a clip and starts it.
    void SetSound(long resourceId);

  private:
    void OnWake() override;
    void OnFrame() override;
    void OnDisable() override;
    void ShowPlaying(bool isPlaying);
    void SetTime(double milliseconds, bool isPlaying);
    // Returns whether the voice player, which all posts share, has this block's clip.
    bool HasClip() const;

    Ref<PlayBtn> playBtn;
    Ref<Image> mImgPlayIcon;
    Ref<Object> mObjFill;
    Ref<Slider> mPlaySlider;
    Ref<Text> mPlayTimeText;

    long mResID = 0;
    Ref<VoicePlayer> _voicePlayer;
    double shownTime = 0;
    // The voice player has taken up this block's clip since it was last started.
    bool hasBegun = false;
};

} // namespace game
