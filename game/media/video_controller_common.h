// The controls over a film: buttons, a seek bar, captions and an end screen. They hide 5 seconds after their last use, and a tap
// on the film brings them back.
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

    // Binds the controls to the film that was just opened, and plays it.
    void Initialize(Ref<MediaPlayer> player, VideoPlayer_Common::Data request);

    void Play() { mediaPlayer->Play(); }

    void Pause() { mediaPlayer->Pause(); }

    void Close() {
        if (mediaPlayer) mediaPlayer->Close();
    }

    // Returns to the beginning, and plays on from there if `play` is set.
    void Rewind(bool play);

    void Seek(float fraction) { mediaPlayer->Seek(mediaPlayer->Length() * fraction); }

    // Seeks to the position of the bar, unless the film is within a second of it.
    void Seek();
    // Ends the film as if it had come to its end.
    void ForceFinish();

    // Returns the play toggle, which is on while the film is paused.
    Ref<Toggle> BtnPlay() const { return play; }

    bool UseSimpleBack() const { return videoData.UseSimpleBack; }

    // Returns the film's captions, or null if it has none. Defined in wiring/media.cpp.
    static VideoCaption::Lines GetSrtData(const VideoPlayer_Common::Data& request);

  private:
    // Returns false during the first tutorial story. Defined in wiring/media.cpp.
    static bool CanLeaveVideo();
    void OnWake() override;
    void OnLate() override;
    void OnMediaPlayerEvent(MediaNews news);

    void OnTap();
    void SetShown(bool on);

    // Restarts the time after which the controls hide.
    void HideLater() { hiding = Hide(); }

    Async<> Hide();
    void SetRotation(Rotations rotation);

    void OnBack();
    void OnRewind();
    void OnRotate();
    void OnPlayToggle(bool isPaused);
    void OnCaptionToggle(bool isOn);
    void OnMuteToggle(bool isMuted);
    void OnSeekBar(float fraction);
    void OnSeekBarHeld();
    void OnSeekBarLeft();
    Async<> SeekSoon(float fraction);

    // The ancestor "Player", which holds the film and its controls. It is what turns.
    Ref<Object> box;
    Ref<Group> controls;
    Ref<Object> top, bottom;
    Ref<Button> back, simpleBack, rotate, reRotate, skip;
    Ref<Text> currentTime, totalTime;
    Ref<Slider> seekbar;
    Ref<Toggle> play, caption, mute;
    Ref<VideoCaption> captionText;
    Ref<Object> endUI;
    Ref<Button> rewind, next;

    // Null until a film has been opened.
    Ref<MediaPlayer> mediaPlayer;
    VideoPlayer_Common::Data videoData;
    Rotations rotation = Rotations::PORTRAIT;
    bool isShown = true, isSeekBarHeld = false;
    // Whether the last tap on the film found the controls hidden.
    bool areCalled = false;
    // The film's position when the captions and the bar were last set, in milliseconds.
    double clock = -1;
    Routine hiding, seeking;
};

} // namespace game
