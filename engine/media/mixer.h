// Mixes all playing voices into one output. With a sound device, that happens on the device's thread. Without one, the voices advance
// silently in the stage's own time, so that a sound still ends when it should.
#pragma once
#include "engine/media/sound.h"
#include "engine/media/stream.h"

namespace engine {

// A volume level that many voices share.
struct Bus {
    std::string name;
    std::atomic<float> level = 1;
};

// One playing sound. Its owner sets its parameters, and the mixing thread reads them.
class Voice {
  public:
    explicit Voice(const Sound& source, double startSeconds = 0);
    // Plays the sound of a video.
    explicit Voice(std::shared_ptr<Stream> source);
    void SetLoops(bool loops);

    // Returns the playing position in seconds.
    double Position() const { return position; }

    bool HasEnded() const { return hasEnded; }

    std::atomic<float> level = 1, pitch = 1;
    std::atomic<bool> isPaused = false;
    // Makes the voice fade out and end. Its owner may then drop it, since the mixer keeps it until it is silent.
    std::atomic<bool> isStopped = false;
    std::shared_ptr<const Bus> bus;

  private:
    friend class Mixer;
    static constexpr int MaxBlockFrames = 256, MaxPitch = 4;
    // Adds the voice to the frames in `output`. Returns false once it has ended or faded out.
    bool Mix(float* output, int frameCount);
    // Advances the voice without mixing it. Returns false once it has ended.
    bool AdvanceSilently(double seconds);
    // Returns the number of frames that have been read, which is lower at the end or if the stream is late.
    int Read(float* target, int frameCount);
    int ReadSamples(float* target, int frameCount);
    // Returns the number of frames that can be read now.
    int AvailableFrames() const;

    // A voice has either of these.
    std::shared_ptr<const Sound::Data> sound;
    std::shared_ptr<Stream> stream;
    std::atomic<bool> isLooping = false, hasEnded = false;
    std::atomic<double> position = 0;

    // Only the mixing thread uses the members below.
    // The next frame of a sound that is in memory.
    size_t nextFrame = 0;
    // The last two frames that were read, and the playing position between them, from 0 to 1. Another pitch than 1 interpolates there.
    float lastFrames[4]{};
    double fraction = 0;
    // Rises from 0 to 1 when the voice begins or is resumed, and falls when it is paused or stopped.
    float fadeLevel = 0;
    // Follows the volume smoothly. It is -1 before the first block.
    float smoothedLevel = -1;
};

class Mixer : public Singleton<Mixer> {
  public:
    Mixer();
    ~Mixer() override;
    // Sets a bus's level from 0 to 1, also for what is already playing.
    static void SetLevel(std::string_view bus, float level);

    // These two are for the engine's own modules.
    static bool HasDevice() { return Instance().device; }

    void Play(std::shared_ptr<Voice> voice, std::string_view bus);

  private:
    std::shared_ptr<Bus> FindOrAddBus(std::string_view name);
    void OpenDevice();
    Async<> UpdateVoices();
    void AdvanceSilently(double seconds);
    void Mix(float* output, int frameCount);
    template <class Update> void UpdatePlaying(Update update);

    std::vector<std::shared_ptr<Bus>> buses;
    // Keeps every voice until the mixing thread has dropped it, so that the main thread frees its memory.
    std::vector<std::shared_ptr<Voice>> voices;
    // Guards `newVoices`, through which voices reach the mixing thread.
    std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> newVoices;
    // Only the mixing thread uses this list.
    std::vector<std::shared_ptr<Voice>> playing;
    unsigned device = 0;
};

} // namespace engine
