// What lies over a film: buttons, the time, a bar to seek with, the subtitles, and a screen for the end. The buttons hide when
// nobody has touched them for 5 seconds; a tap brings them back.
#pragma once
#include "game/media/video_caption.h"
#include "game/media/video_player_common.h"

namespace engine {
class Button;
class Group;
class Slider;
class Text;
class Toggle;
} // namespace engine

namespace game {

class VideoController_Common : public Component {
    COMPONENT(VideoController_Common)
  public:
    using Rotations = VideoPlayer_Common::Rotations;

    void Initialize(Ref<MediaPlayer> player, VideoPlayer_Common::Data request); // for the film that was just opened

    void Play() { mediaPlayer->Play(); }

    void Pause() { mediaPlayer->Pause(); }

    void Close() {
        if (mediaPlayer) mediaPlayer->Close();
    }

    void Rewind(bool play);

    void Seek(float fraction) { mediaPlayer->Seek(mediaPlayer->Length() * fraction); }

    void Seek(); // to where the bar stands, unless that is within a second
    void ForceFinish(); // as if the film had come to its end

    Ref<Toggle> BtnPlay() const { return play; } // on: paused

    bool UseSimpleBack() const { return videoData.UseSimpleBack; }

    // Defined in wiring/media.cpp.
    static VideoCaption::Lines GetSrtData(const VideoPlayer_Common::Data& request); // none: the film has no subtitles

  private:
    // Returns false during the first tutorial story. Defined in wiring/media.cpp.
    static bool CanLeaveVideo();
    void OnWake() override;
    void OnLate() override;
    void OnMediaPlayerEvent(MediaNews news);

    void OnTap();
    void SetShown(bool on);

    void HideLater() { hiding = Hide(); } // whoever touches something wants to see it for another while

    Async<> Hide();
    void SetRotation(Rotations rotation);

    void OnBack();
    void OnRotate();
    void OnPlayToggle(bool isPaused);
    void OnCaptionToggle(bool isOn);
    void OnMuteToggle(bool isMuted);
    void OnSeekBar(float fraction);
    void OnSeekBarHeld();
    void OnSeekBarLeft();
    Async<> SeekSoon(float fraction);

    Ref<Object> box; // "Player", around the film and all this: it turns
    Ref<Group> controls;
    Ref<Object> top, bottom;
    Ref<Button> back, simpleBack, rotate, reRotate, skip;
    Ref<Text> currentTime, totalTime;
    Ref<Slider> seekbar;
    Ref<Toggle> play, caption, mute;
    Ref<VideoCaption> captionText;
    Ref<Object> endUI;
    Ref<Button> rewind, next;

    Ref<MediaPlayer> mediaPlayer; // none until there is a film
    VideoPlayer_Common::Data videoData;
    Rotations rotation = Rotations::PORTRAIT;
    bool isShown = true, isSeekBarHeld = false;
    double clock = -1; // of the film, as last shown
    Routine hiding, seeking;
};

} // namespace game
