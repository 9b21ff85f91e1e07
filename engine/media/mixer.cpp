#include "engine/media/mixer.h"
#include "engine/media/sound_data.h"
#include <SDL.h>
#include <algorithm>
#include <cmath>

namespace engine {

// The changes of `fadeLevel` and `smoothedLevel` from one frame to the next: fast enough for a tap, and slow enough never to click.
constexpr float FadeStep = 1.f / 128, SmoothingFactor = 1.f / 512;

// A soft limiter keeps many loud voices from clipping.
static float SoftLimit(float sample) {
    constexpr float Knee = 0.8f;
    float size = std::abs(sample);
    return size <= Knee ? sample : std::copysign(Knee + (1 - Knee) * std::tanh((size - Knee) / (1 - Knee)), sample);
}

Voice::Voice(const Sound& source, double startSeconds) : sound(source.data), nextFrame(size_t(startSeconds * SoundRate)) {
    position = startSeconds;
    if (Mixer::HasDevice() && sound->IsLong()) stream = std::make_shared<Stream>(sound->source, Track::Sound, startSeconds);
}

Voice::Voice(std::shared_ptr<Stream> source) : stream(std::move(source)) { position = stream->Position(); }

void Voice::SetLoops(bool loops) {
    isLooping = loops;
    if (stream) stream->SetLoops(loops);
}

int Voice::AvailableFrames() const {
    if (stream) return stream->PendingFrames();
    if (isLooping) return SoundRate; // There is always more than a block needs.
    size_t frameCount = sound->samples.size() / 2;
    return int(frameCount - std::min(nextFrame, frameCount));
}

int Voice::Read(float* target, int frameCount) {
    if (!stream) return ReadSamples(target, frameCount);
    int framesRead = stream->Read(target, frameCount);
    position = stream->Position();
    if (framesRead < frameCount) hasEnded = stream->GetState().hasEnded;
    return framesRead;
}

int Voice::ReadSamples(float* target, int frameCount) {
    const std::vector<float>& samples = sound->samples;
    size_t totalFrames = samples.size() / 2;
    int framesRead = 0;
    while (framesRead < frameCount) {
        if (nextFrame >= totalFrames && isLooping) nextFrame = 0;
        size_t count = std::min(size_t(frameCount - framesRead), totalFrames - std::min(nextFrame, totalFrames));
        if (!count) break;
        std::copy_n(samples.begin() + nextFrame * 2, count * 2, target + framesRead * 2);
        nextFrame += count;
        framesRead += int(count);
    }
    position = double(nextFrame) / SoundRate;
    hasEnded = framesRead < frameCount;
    return framesRead;
}

// Reads as many frames as the pitch needs for the block, and interpolates between them.
bool Voice::Mix(float* output, int frameCount) {
    if (!stream && sound->samples.empty()) return AdvanceSilently(double(frameCount) / SoundRate);
    bool isSilent = isPaused || isStopped;
    if (isSilent && fadeLevel <= 0) return !isStopped;
    float targetLevel = level * bus->level;
    if (smoothedLevel < 0) smoothedLevel = targetLevel;
    double step = std::clamp(pitch.load(), 0.f, float(MaxPitch)), end = fraction + frameCount * step;

    float source[2 * (MaxBlockFrames * MaxPitch + 2)];
    std::copy_n(lastFrames, 4, source);
    int available = AvailableFrames(), needed = int(end), framesRead = Read(source + 4, needed);
    for (int i = 0; i < frameCount; ++i) {
        double sourcePosition = fraction + i * step;
        int frame = int(sourcePosition);
        if (frame > framesRead) break;
        float blend = float(sourcePosition - frame);
        // A voice also fades out before its end, and where its stream is late.
        float maxFadeLevel = Clamp(float(available - frame) * FadeStep, 0, 1);
        fadeLevel = Clamp(fadeLevel + (isSilent ? -FadeStep : FadeStep), 0, maxFadeLevel);
        smoothedLevel += (targetLevel - smoothedLevel) * SmoothingFactor;
        for (int side = 0; side < 2; ++side) {
            float a = source[frame * 2 + side], b = source[frame * 2 + 2 + side];
            output[i * 2 + side] += fadeLevel * smoothedLevel * (a + (b - a) * blend);
        }
    }
    std::copy_n(source + framesRead * 2, 4, lastFrames);
    fraction = end - needed;
    return !hasEnded;
}

bool Voice::AdvanceSilently(double seconds) {
    if (isPaused || isStopped) return !isStopped;
    double newPosition = position + seconds * pitch, length = sound->length;
    if (isLooping && length > 0) newPosition = std::fmod(newPosition, length);
    position = std::min(newPosition, length);
    hasEnded = newPosition >= length;
    return !hasEnded;
}

static void IgnoreAlsaMessage(const char*, int, const char*, int, const char*, ...) {}

// Without a sound card, ALSA prints many lines of its own beside the mixer's one warning.
// The library is loaded by name, as SDL loads it, and is never unloaded, so that it keeps the error handler.
static void SilenceAlsa() {
    using Handler = void (*)(const char* file, int line, const char* function, int error, const char* format, ...);
    static void* const alsa = SDL_LoadObject("libasound.so.2");
    auto setHandler = reinterpret_cast<int (*)(Handler)>(alsa ? SDL_LoadFunction(alsa, "snd_lib_error_set_handler") : nullptr);
    if (setHandler) setHandler(IgnoreAlsaMessage);
}

Mixer::Mixer() {
    playing.reserve(256); // The device's thread should not allocate memory.
    if (Stage::Settings().sounds) OpenDevice();
    RunWhileAlive(UpdateVoices());
}

void Mixer::OpenDevice() {
    SilenceAlsa();
    SDL_AudioSpec spec{};
    spec.freq = SoundRate;
    spec.format = AUDIO_F32SYS;
    spec.channels = 2;
    spec.samples = 1024;
    spec.userdata = this;
    spec.callback = [](void* mixer, Uint8* output, int size) {
        static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(output), size / int(2 * sizeof(float)));
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &spec, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, 0);
    else Log(LogLevel::Warning, std::string("no sound output: ") + SDL_GetError());
}

Mixer::~Mixer() {
    if (device) SDL_CloseAudioDevice(device); // This waits for the device's thread.
    if (Stage::Settings().sounds) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Bus> Mixer::FindOrAddBus(std::string_view name) {
    for (auto& bus : buses)
        if (bus->name == name) return bus;
    auto added = std::make_shared<Bus>();
    added->name = name;
    return buses.emplace_back(added);
}

void Mixer::SetLevel(std::string_view bus, float level) { Instance().FindOrAddBus(bus)->level = Clamp(level, 0, 1); }

void Mixer::Play(std::shared_ptr<Voice> voice, std::string_view bus) {
    voice->bus = FindOrAddBus(bus);
    voices.push_back(voice);
    std::lock_guard lock(mutex);
    newVoices.push_back(std::move(voice));
}

Async<> Mixer::UpdateVoices() {
    for (;;) {
        co_await FixedStep();
        if (!device) AdvanceSilently(Time::Fixed);
        std::erase_if(voices, [](auto& voice) { return voice.use_count() == 1; });
    }
}

// Drops the voices for which `update` returns false. This runs on the mixing thread, or on the main thread if there is no device.
template <class Update> void Mixer::UpdatePlaying(Update update) {
    {
        std::lock_guard lock(mutex);
        for (auto& voice : newVoices) playing.push_back(std::move(voice));
        newVoices.clear();
    }
    std::erase_if(playing, [update](auto& voice) { return !update(*voice); });
}

void Mixer::AdvanceSilently(double seconds) {
    UpdatePlaying([seconds](Voice& voice) { return voice.AdvanceSilently(seconds); });
}

void Mixer::Mix(float* output, int frameCount) {
    std::fill_n(output, frameCount * 2, 0.f);
    for (int mixed = 0; mixed < frameCount; mixed += Voice::MaxBlockFrames) {
        int count = std::min(Voice::MaxBlockFrames, frameCount - mixed);
        UpdatePlaying([=](Voice& voice) { return voice.Mix(output + mixed * 2, count); });
    }
    for (int i = 0; i < frameCount * 2; ++i) output[i] = SoftLimit(output[i]);
}

} // namespace engine
