// Plays film and voice files. An event reports each change of a file's state. None is raised inside the call that opens the file.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "engine/core/worker.h"
#include "engine/media/media_error.h"
#include "engine/render/sprite.h"

namespace engine {

// What a path is: absolute or an http address, relative to the built-in content, or relative to the data folder.
enum class MediaPlace { Address, StreamingAssets, Data };
enum class MediaEvent { DataKnown, Ready, Started, Paused, Stopped, Finished, Error };
const EnumName* NamesOf(MediaPlace);
const EnumName* NamesOf(MediaEvent);

struct MediaNews {
    MediaEvent event;
    MediaError error = MediaError::None;
};

class MediaPlayer : public Component {
    COMPONENT(MediaPlayer)
  public:
    // Opens a file, after closing the one before.
    void Open(MediaPlace newPlace, std::string newPath, bool plays = true);
    void Close();
    // Plays, or will play as soon as the file is ready. A file that has ended plays from the beginning.
    void Play();
    void Pause();
    // Stops and rewinds.
    void Stop();
    void Rewind(bool plays);
    void Seek(double milliseconds);

    bool IsOpen() const { return phase != Phase::Closed; }

    // Returns whether the file's tracks and length are known.
    bool IsKnown() const { return phase > Phase::Opening; }

    bool IsPlaying() const { return isPlaying && IsOpen(); }

    bool IsPaused() const { return isPaused; }

    // Returns the playing position in milliseconds.
    double Position() const;

    double Length() const { return length * 1000; }

    void SetVolume(float percent);
    void SetMuted(bool isMuted);
    // Reports each change of the file's state. A caller may raise MediaEvent::Finished itself.
    Event<MediaNews> happened;
    // The current picture. It is null if nothing is open or the file has only sound.
    Value<Sprite> picture;

    MediaPlace place = MediaPlace::StreamingAssets;
    // The path that was opened last.
    std::string path;
    // Whether the path is opened, and then played, when the component starts.
    bool opensItself = false, playsItself = true;
    bool loop = false, muted = false;
    float volume = 100;
    // Names the mixer bus whose level applies.
    std::string bus = "films";
    // Shows the video in place of its own picture.
    Ref<class RawImage> display;
    // A file fails if its decoders make no progress for so many seconds of the machine's time.
    float patience = 10;

  private:
    enum class Phase { Closed, Opening, Known, Ready };

    void OnStart() override;

    void OnEnable() override { UpdateVoice(); }

    // The file pauses while its object is hidden.
    void OnDisable() override { UpdateVoice(); }

    void OnDestroy() override { CloseStreams(); }

    Async<> UpdateWhileOpen();
    void Update();
    void UpdatePlayback();
    void AdvancePosition();
    bool HasPlayedToEnd() const;
    void Finish();
    void Fail(MediaError error);

    void OpenStreams(double startTime);
    void CloseStreams();
    // Returns whether the decoders have not yet filled their buffers, or the next picture is missing.
    bool IsLate() const;
    void HoldClockWhileLate();
    bool HasStalled(long progress);

    bool IsSoundAhead() const;
    void StartVoice();
    void UpdateVoice();
    // Returns whether the file is playing and its object is shown.
    bool IsRunning() const;
    void Show(Sprite newPicture);

    Phase phase = Phase::Closed;
    bool isPlaying = false, isPaused = false;
    // Whether the event Started has been raised since the beginning.
    bool hasStarted = false;
    // Whether the end has been reported, because the file has finished, stopped or failed. Play then starts from the beginning.
    bool hasEnded = false;
    // Whether the decoders have filled their buffers since the last seek.
    bool isBuffered = false;
    bool isUpdating = false;
    // In seconds.
    double position = 0, length = 0;
    // The tracks are read separately, so that neither waits for the other.
    std::shared_ptr<class Stream> sound, pictures;
    // Null before the sound track begins, and for a file without one.
    std::shared_ptr<class Voice> voice;
    std::optional<UnderWay> clockHold;
    // The progress of the decoders at the last check, and the seconds since it last changed.
    long lastProgress = 0;
    double stalledSeconds = 0, lastCheckTime = 0;
};

} // namespace engine
