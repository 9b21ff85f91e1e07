// Everything that sounds at the moment, mixed into one output: to the device on a thread of its own, or, on a stage
// that nobody listens to, to nowhere, in the stage's own time.
#pragma once
#include "engine/media/sound.h"
#include "engine/media/stream.h"

namespace engine {

// This is a volume level that many voices share.
struct Bus {
    std::string name;
    std::atomic<float> level = 1;
};

// This is one playing sound. Its owner sets its parameters, and the mixing thread reads them.
class Voice {
  public:
    explicit Voice(const Sound& sound, double from = 0);
    // Plays the sound of a video.
    explicit Voice(std::shared_ptr<Stream> stream);
    void SetLoops(bool on);

    // Returns the playing position in seconds.
    double Position() const { return at; }

    bool HasEnded() const { return ended; }

    std::atomic<float> level = 1, pitch = 1;
    std::atomic<bool> paused = false;
    // Makes the voice fade out at once and go. Nobody need hold it after that.
    std::atomic<bool> leaving = false;
    std::shared_ptr<const Bus> bus;

  private:
    friend class Mixer;
    static constexpr int Block = 256, MostPitch = 4;
    // Adds the voice to the frames in `out`. Returns false once it has ended or faded out.
    bool Mix(float* out, int frames);
    // Advances the voice without mixing it.
    bool Pass(double seconds);
    int Read(float* to, int frames);
    // Returns the number of frames that can be read now.
    int Left() const;

    std::shared_ptr<const Sound::Data> sound;
    std::shared_ptr<Stream> stream;
    std::atomic<bool> loops = false, ended = false;
    std::atomic<double> at = 0;
    // Only the mixing thread uses these.
    // The next frame of a short sound.
    size_t next = 0;
    // The last two frames that were read, and the position between them, from 0 to 1. Other pitches interpolate there.
    float held[4]{};
    double fraction = 0;
    float presence = 0, loudness = -1;
};

class Mixer : public Singleton<Mixer> {
  public:
    Mixer();
    ~Mixer() override;
    // Sets a bus's level from 0 to 1, also for what is already playing.
    static void SetLevel(std::string_view bus, float level);

    // For the engine's own modules.
    static bool IsHeard() { return Instance().device; }

    void Play(std::shared_ptr<Voice> voice, std::string_view bus);

  private:
    std::shared_ptr<Bus> FindBus(std::string_view name);
    Async<> Work();
    void Pass(double seconds);
    void Mix(float* out, int frames);
    template <class F> void Each(F goesOn);

    std::vector<std::shared_ptr<Bus>> buses;
    // Keeps every voice until the main thread lets go of it, so that the device's thread frees no memory.
    std::vector<std::shared_ptr<Voice>> all;
    // Guards `coming`, through which new voices reach the mixing thread.
    std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> coming;
    // Only the mixing thread uses this.
    std::vector<std::shared_ptr<Voice>> playing;
    unsigned device = 0;
};

} // namespace engine
