// Plays film and voice files. Whatever becomes of a file, an event tells it, and never inside the call that opens it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "engine/core/worker.h"
#include "engine/media/media_error.h"
#include "engine/render/sprite.h"

namespace engine {

enum class MediaPlace { Address, StreamingAssets, Data }; // an absolute path or http; below the built-in content; below the data folder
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
    void Open(MediaPlace place, std::string path, bool plays = true); // what was open is closed
    void Close();
    void Play(); // as soon as it can; at the end, from the beginning
    void Pause();
    void Stop(); // and back to the beginning
    void Rewind(bool plays);
    void Seek(double milliseconds);

    bool IsOpen() const { return phase != Phase::Closed; }

    bool IsKnown() const { return phase > Phase::Opening; } // what it holds and how long it is

    bool IsPlaying() const { return plays && IsOpen(); }

    bool IsPaused() const { return paused; }

    double Position() const; // in milliseconds

    double Length() const { return length * 1000; }

    void SetVolume(float percent);
    void SetMuted(bool muted);
    Event<MediaNews> Happened; // a caller may raise "finished" itself
    Value<Sprite> Picture; // none: nothing open, or sound only

    MediaPlace place = MediaPlace::StreamingAssets;
    std::string path; // of what was opened last
    bool opensItself = false, playsItself = true; // when this starts
    bool loop = false, muted = false;
    float volume = 100;
    std::string bus = "films"; // whose level it shares
    Ref<class RawImage> display; // shows the picture instead of its own
    float patience = 10; // seconds of the machine's time for a file without a sign of life: then it has failed

  private:
    enum class Phase { Closed, Opening, Known, Ready };
    void OnStart() override;

    void OnEnable() override { SetLevels(); }

    void OnDisable() override { SetLevels(); } // it stands still while hidden

    void OnDestroy() override { Drop(); }

    Async<> Watch();
    void Step();
    bool IsSoundAhead() const;
    void BeginSound();
    void GoOn();
    void Advance();
    void Load(double from);
    void Drop();
    void Fail(MediaError error);
    void SetLevels();
    void Show(Sprite picture);
    bool Hangs(long pieces);

    Phase phase = Phase::Closed;
    bool plays = false, begun = false, filled = false, isWatched = false;
    bool paused = false;
    bool finished = false; // its end has been told, whatever it was; to play it is to begin anew
    double position = 0, length = 0; // in seconds
    std::shared_ptr<class Stream> sound, pictures; // read apart: neither track waits for the other
    std::shared_ptr<class Voice> voice; // none: its sound has not begun, or there is none
    std::optional<UnderWay> waiting;
    long pieces = 0;
    double silence = 0, lastLook = 0; // without a further piece
};

} // namespace engine
