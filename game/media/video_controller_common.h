// What lies over a film: buttons, the time, a bar to seek with and the subtitles. It hides itself when nobody needs it.
#pragma once
#include "game/media/video_player_common.h"

namespace engine {
class Button;
class Group;
class Image;
class Slider;
class Text;
class Toggle;
} // namespace engine

namespace game {

struct CSrtData;

class VideoController_Common : public Component {
    COMPONENT(VideoController_Common)
  public:
    using Rotations = VideoPlayer_Common::Rotations;
    using Captions = std::shared_ptr<const std::vector<CSrtData>>; // none: there are none

    void Initialize(Ref<MediaPlayer> mediaPlayer, VideoPlayer_Common::Data request);
    void Play();
    void Pause();
    void Close();
    void Rewind(bool play);
    void Seek(float fraction);
    void ForceFinish(); // as at the film's end

    Ref<Toggle> BtnPlay() const { return play; } // on: paused
    bool UseSimpleBack() const { return useSimpleBack; }
    static Captions GetSrtData(const VideoPlayer_Common::Data& request);

  private:
    Ref<Object> top, bottom;
    Ref<Button> back, simpleBack, rotate, reRotate, skip;
    Ref<Text> currentTime, totalTime;
    Ref<Slider> seekbar;
    Ref<Toggle> play, caption, mute;
    Ref<Text> captionText;
    Ref<Image> captionBG;
    Ref<Object> goEndUI;
    Ref<Button> rewind, next;

    Ref<MediaPlayer> mediaPlayer;
    VideoPlayer_Common::Data videoData;
    bool useSimpleBack = false;
};

} // namespace game
