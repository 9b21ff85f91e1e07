#include "engine/media/mixer.h"
#include "engine/media/sound_data.h"
#include <SDL.h>
#include <algorithm>
#include <cmath>

namespace engine {

// What a level and a presence move from one frame to the next: fast enough for a tap, slow enough never to click.
constexpr float Fade = 1.f / 128, Glide = 1.f / 512;

// A soft limiter keeps many loud voices from clipping.
static float Limited(float sample) {
    constexpr float knee = 0.8f;
    float size = std::abs(sample);
    return size <= knee ? sample : std::copysign(knee + (1 - knee) * std::tanh((size - knee) / (1 - knee)), sample);
}

Voice::Voice(const Sound& given, double from) : sound(given.data), next(size_t(from * SoundRate)) {
    at = from;
    if (Mixer::IsHeard() && sound->IsLong()) stream = std::make_shared<Stream>(sound->source, Track::Sound, from);
}

Voice::Voice(std::shared_ptr<Stream> given) : stream(std::move(given)) { at = stream->Position(); }

void Voice::SetLoops(bool on) {
    loops = on;
    if (stream) stream->SetLoops(on);
}

int Voice::Left() const {
    if (stream) return stream->Waiting();
    return loops ? SoundRate : int(sound->samples.size() / 2 - std::min(next, sound->samples.size() / 2));
}

int Voice::Read(float* to, int frames) {
    if (stream) {
        int got = stream->Read(to, frames);
        at = stream->Position();
        if (got < frames) ended = stream->GetState().hasEnded;
        return got;
    }
    const std::vector<float>& samples = sound->samples;
    size_t total = samples.size() / 2;
    int got = 0;
    while (got < frames) {
        if (next >= total && loops) next = 0;
        size_t count = std::min(size_t(frames - got), total - std::min(next, total));
        if (!count) break;
        std::copy_n(samples.begin() + next * 2, count * 2, to + got * 2);
        next += count;
        got += int(count);
    }
    at = double(next) / SoundRate;
    ended = got < frames;
    return got;
}

bool Voice::Mix(float* out, int frames) {
    if (!stream && sound->samples.empty()) return Pass(double(frames) / SoundRate);
    bool silent = paused || leaving;
    if (silent && presence <= 0) return !leaving;
    float wanted = level * bus->level;
    if (loudness < 0) loudness = wanted;
    double step = std::clamp(pitch.load(), 0.f, float(MostPitch)), end = fraction + frames * step;

    float source[2 * (Block * MostPitch + 2)];
    std::copy_n(held, 4, source);
    int left = Left(), needed = int(end), got = Read(source + 4, needed);
    for (int i = 0; i < frames; ++i) {
        double place = fraction + i * step;
        int frame = int(place);
        if (frame > got) break;
        float part = float(place - frame);
        float room = Clamp(float(left - frame) * Fade, 0, 1); // A voice also fades before its end, and where its stream is late.
        presence = Clamp(presence + (silent ? -Fade : Fade), 0, room);
        loudness += (wanted - loudness) * Glide;
        for (int side = 0; side < 2; ++side) {
            float a = source[frame * 2 + side], b = source[frame * 2 + 2 + side];
            out[i * 2 + side] += presence * loudness * (a + (b - a) * part);
        }
    }
    std::copy_n(source + got * 2, 4, held);
    fraction = end - needed;
    return !ended;
}

bool Voice::Pass(double seconds) {
    if (paused || leaving) return !leaving;
    double now = at + seconds * pitch, length = sound->length;
    if (loops && length > 0) now = std::fmod(now, length);
    at = std::min(now, length);
    ended = now >= length;
    return !ended;
}

static void IgnoreAlsaMessage(const char*, int, const char*, int, const char*, ...) {}

// Without a sound card ALSA prints many lines of its own; the mixer's one warning says enough.
// The library is loaded by name, as SDL loads it, and stays loaded so that the handler holds.
static void SilenceAlsa() {
    using Handler = void (*)(const char* file, int line, const char* function, int error, const char* format, ...);
    static void* const alsa = SDL_LoadObject("libasound.so.2");
    auto setHandler = reinterpret_cast<int (*)(Handler)>(alsa ? SDL_LoadFunction(alsa, "snd_lib_error_set_handler") : nullptr);
    if (setHandler) setHandler(IgnoreAlsaMessage);
}

Mixer::Mixer() {
    playing.reserve(256);
    if (Stage::Settings().sounds) {
        SilenceAlsa();
        SDL_AudioSpec wanted{};
        wanted.freq = SoundRate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 1024;
        wanted.userdata = this;
        wanted.callback = [](void* self, Uint8* out, int size) {
            static_cast<Mixer*>(self)->Mix(reinterpret_cast<float*>(out), size / int(2 * sizeof(float)));
        };
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (device) SDL_PauseAudioDevice(device, 0);
        else Log(LogLevel::Warning, std::string("no sound output: ") + SDL_GetError());
    }
    Run(Work());
}

Mixer::~Mixer() {
    if (device) SDL_CloseAudioDevice(device); // This waits for the device's thread.
    if (Stage::Settings().sounds) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Bus> Mixer::FindBus(std::string_view name) {
    for (auto& bus : buses)
        if (bus->name == name) return bus;
    auto made = std::make_shared<Bus>();
    made->name = name;
    return buses.emplace_back(made);
}

void Mixer::SetLevel(std::string_view bus, float level) { Instance().FindBus(bus)->level = Clamp(level, 0, 1); }

void Mixer::Play(std::shared_ptr<Voice> voice, std::string_view bus) {
    voice->bus = FindBus(bus);
    all.push_back(voice);
    std::lock_guard lock(mutex);
    coming.push_back(std::move(voice));
}

Async<> Mixer::Work() {
    for (;;) {
        co_await FixedStep();
        if (!device) Pass(Time::Fixed);
        std::erase_if(all, [](auto& voice) { return voice.use_count() == 1; });
    }
}

// Both run on the thread that mixes; without a device that is the main one.
template <class F> void Mixer::Each(F goesOn) {
    {
        std::lock_guard lock(mutex);
        for (auto& voice : coming) playing.push_back(std::move(voice));
        coming.clear();
    }
    std::erase_if(playing, [goesOn](auto& voice) { return !goesOn(*voice); });
}

void Mixer::Pass(double seconds) {
    Each([seconds](Voice& voice) { return voice.Pass(seconds); });
}

void Mixer::Mix(float* out, int frames) {
    std::fill_n(out, frames * 2, 0.f);
    for (int done = 0; done < frames; done += Voice::Block) {
        int count = std::min(Voice::Block, frames - done);
        Each([=](Voice& voice) { return voice.Mix(out + done * 2, count); });
    }
    for (int i = 0; i < frames * 2; ++i) out[i] = Limited(out[i]);
}

} // namespace engine
