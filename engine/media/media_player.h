// Plays film and voice files. Whatever becomes of a file, an event tells it, and never inside the call that opens it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "engine/core/worker.h"
#include "engine/media/media_error.h"
#include "engine/render/sprite.h"

namespace engine {

// Says what a path is: absolute or an http address, relative to the built-in content, or relative to the data folder.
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
    // Closes whatever was open, and opens this file.
    void Open(MediaPlace place, std::string path, bool plays = true);
    void Close();
    // Plays as soon as the file is ready. At the end, it plays from the beginning.
    void Play();
    void Pause();
    // Stops and rewinds.
    void Stop();
    void Rewind(bool plays);
    void Seek(double milliseconds);

    bool IsOpen() const { return phase != Phase::Closed; }

    // Returns whether the file's tracks and length are known.
    bool IsKnown() const { return phase > Phase::Opening; }

    bool IsPlaying() const { return plays && IsOpen(); }

    bool IsPaused() const { return paused; }

    // Returns the playing position in milliseconds.
    double Position() const;

    double Length() const { return length * 1000; }

    void SetVolume(float percent);
    void SetMuted(bool muted);
    // Reports what happens to the file. A caller may raise "finished" itself.
    Event<MediaNews> Happened;
    // Holds the current picture. It is null if nothing is open or the file has only sound.
    Value<Sprite> Picture;

    MediaPlace place = MediaPlace::StreamingAssets;
    // This is the path that was opened last.
    std::string path;
    // These say whether the path is opened and played when the component starts.
    bool opensItself = false, playsItself = true;
    bool loop = false, muted = false;
    float volume = 100;
    // Names the mixer bus whose level applies.
    std::string bus = "films";
    // Shows the video in place of its own picture.
    Ref<class RawImage> display;
    // A file that makes no progress for so many seconds of the machine's time has failed.
    float patience = 10;

  private:
    enum class Phase { Closed, Opening, Known, Ready };
    void OnStart() override;

    void OnEnable() override { SetLevels(); }

    // The file stands still while its object is hidden.
    void OnDisable() override { SetLevels(); }

    void OnDestroy() override { Drop(); }

    Async<> Watch();
    void Step();
    bool IsSoundAhead() const;
    void BeginSound();
    void GoOn();
    void Advance();
    void Load(double from);
    bool IsLate() const;
    void HoldClockWhileLate();
    void Drop();
    void Fail(MediaError error);
    void SetLevels();
    void Show(Sprite picture);
    bool HasStalled(long decodedPieces);

    Phase phase = Phase::Closed;
    bool plays = false, begun = false, filled = false, isWatched = false;
    bool paused = false;
    // The end has been reported, whether the file finished, stopped or failed. Play then starts from the beginning.
    bool finished = false;
    // Both are in seconds.
    double position = 0, length = 0;
    // The tracks are read separately, so that neither waits for the other.
    std::shared_ptr<class Stream> sound, pictures;
    // This is null before the sound track begins, and for a file without one.
    std::shared_ptr<class Voice> voice;
    std::optional<UnderWay> waiting;
    // The decoded pieces at the last look, and the seconds since their number grew.
    long pieces = 0;
    double silence = 0, lastLook = 0;
};

} // namespace engine
