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
    bool Mix(float* out, int frames); // adds to what is there; false: it has gone
    bool Pass(double seconds); // the same unheard
    int Read(float* to, int frames);
    int Left() const; // frames that are there to be read

    std::shared_ptr<const Sound::Data> sound;
    std::shared_ptr<Stream> stream;
    std::atomic<bool> loops = false, ended = false;
    std::atomic<double> at = 0;
    // Of the thread that mixes alone.
    size_t next = 0; // frame of a short sound
    float held[4]{}; // the last two frames read,
    double fraction = 0; // and how far it is on the way between them
    float presence = 0, loudness = -1;
};

class Mixer : public Singleton<Mixer> {
  public:
    Mixer();
    ~Mixer() override;
    // Sets a bus's level from 0 to 1, also for what is already playing.
    static void SetLevel(std::string_view bus, float level);
    static float GetLevel(std::string_view bus);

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
    std::vector<std::shared_ptr<Voice>> all; // the last to let go, so that the device's thread frees nothing
    std::mutex mutex; // held for moments only
    std::vector<std::shared_ptr<Voice>> coming;
    std::vector<std::shared_ptr<Voice>> playing; // of the thread that mixes alone
    unsigned device = 0;
};

} // namespace engine
