/*
 * Turns a score into timed key events and renders them with FluidSynth into a stereo loop of a set
 * loudness. The constructor gives players their channels, adds a strike and a release for each
 * key, and sorts the events by frame. Render feeds them to a fresh Synth, producing the samples up
 * to an event before handling it, then folds the ringing tail into the beginning and normalises
 * the result. Fingerprint writes out the same channels, events and frame count that Render reads,
 * so changes to the constants or synthesiser settings used in rendering show up only through
 * RendererVersion.
 */
#include "tools/content/music/performance.h"
#include "tools/content/media_file.h"
#include <algorithm>
#include <cmath>
#include <ebur128.h>
#include <fluidsynth.h>
#include <memory>
#include <mutex>

namespace content {

namespace {

// Raise this when the same events should give different samples: it makes every piece be rendered again.
constexpr const char* RendererVersion = "1";
constexpr const char* SoundFont = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";
constexpr int DrumBank = 128;
constexpr int TailSeconds = 5; // The last notes and their echo have died away by then.
constexpr double Loudness = -20; // In LUFS.
constexpr double HighestPeak = .9; // Above this, encoding could make the music clip.

template <auto Free> struct Deleter {
    template <class T> void operator()(T* object) const { Free(object); }
};

struct SynthSettings : std::unique_ptr<fluid_settings_t, Deleter<delete_fluid_settings>> {
    SynthSettings() : unique_ptr(new_fluid_settings()) {
        fluid_settings_setnum(get(), "synth.sample-rate", SoundRate);
        // A channel's index in Performance::channels is its MIDI channel, so a piece can use at
        // most 32.
        fluid_settings_setint(get(), "synth.midi-channels", 32);
        fluid_settings_setint(get(), "synth.polyphony", 512);
        fluid_settings_setint(get(), "synth.dynamic-sample-loading", 1); // A piece needs few of the font's many sounds.
        // The chorus makes synthesisers and electric guitars so wide that they vanish on a single loudspeaker.
        fluid_settings_setnum(get(), "synth.chorus.level", .2);
        fluid_settings_setnum(get(), "synth.reverb.room-size", .55);
        fluid_settings_setnum(get(), "synth.reverb.damp", .3);
        fluid_settings_setnum(get(), "synth.reverb.level", .7);
    }
};

class Synth {
  public:
    explicit Synth(const std::vector<Performance::Channel>& channels) {
        static std::mutex creation; // The first synthesiser fills tables that all share.
        {
            std::lock_guard lock(creation);
            synth.reset(new_fluid_synth(settings.get()));
        }
        int font = fluid_synth_sfload(synth.get(), SoundFont, 1);
        if (font == FLUID_FAILED) throw std::runtime_error(std::string("expected a sound font at ") + SoundFont);
        for (int i = 0; i < int(channels.size()); ++i) {
            const Performance::Channel& channel = channels[i];
            if (fluid_synth_program_select(synth.get(), i, font, channel.bank, channel.program) == FLUID_FAILED)
                throw std::runtime_error("expected the sound font to have program " + std::to_string(channel.program));
            fluid_synth_cc(synth.get(), i, VolumeController, channel.volume);
            fluid_synth_cc(synth.get(), i, PanController, channel.pan);
            fluid_synth_cc(synth.get(), i, ReverbController, channel.reverb);
        }
    }

    void Handle(const Performance::Event& event) {
        if (event.velocity) fluid_synth_noteon(synth.get(), event.channel, event.key, event.velocity);
        else fluid_synth_noteoff(synth.get(), event.channel, event.key);
    }

    // Both outputs point into one buffer: left fills samples 0, 2, 4 and so on, right 1, 3, 5.
    void Render(float* stereo, int frameCount) { fluid_synth_write_float(synth.get(), frameCount, stereo, 0, 2, stereo, 1, 2); }

  private:
    static constexpr int VolumeController = 7, PanController = 10, ReverbController = 91;
    // Declared before synth so that it is destroyed after it, as FluidSynth needs the settings for
    // as long as the synthesiser lives.
    SynthSettings settings;
    std::unique_ptr<fluid_synth_t, Deleter<delete_fluid_synth>> synth;
};

} // namespace

static double MeasureLoudness(const std::vector<float>& stereo) {
    ebur128_state* state = ebur128_init(2, SoundRate, EBUR128_MODE_I);
    double loudness = 0;
    ebur128_add_frames_float(state, stereo.data(), stereo.size() / 2);
    ebur128_loudness_global(state, &loudness);
    ebur128_destroy(&state);
    return loudness;
}

static void NormalizeLoudness(std::vector<float>& stereo) {
    double loudness = MeasureLoudness(stereo);
    // libebur128 gives minus infinity when nothing is loud enough to measure, which would make the
    // gain infinite.
    if (!std::isfinite(loudness)) return; // It is silent.
    // Decibels become a factor: music measured at -26 LUFS needs 6 dB more, so a gain of about 2.
    auto gain = float(std::pow(10, (Loudness - loudness) / 20));
    float peak = 0;
    for (float& sample : stereo) {
        sample *= gain;
        peak = std::max(peak, std::abs(sample));
    }
    if (peak > HighestPeak)
        throw std::runtime_error("expected no peak above " + std::to_string(HighestPeak) + ", found " + std::to_string(peak) +
                                 ": soften the player with the hardest attack");
}

Performance::Performance(const Score& score) : frameCount(int(std::lround(score.SecondsAt(score.length) * SoundRate))) {
    for (const Score::Player& player : score.players) AddNotes(score, player);
    // Fields compare in the order frame, channel, key, velocity. At one frame a release, with
    // velocity 0, therefore comes before a new strike of the same key, which it would otherwise
    // cut off.
    std::ranges::sort(events);
}

// Drums of one kit and place share a channel, so that a closed hat ends the sound of an open one.
int Performance::FindOrAddChannel(const Score::Player& player) {
    // Volume 0 to 100 becomes 0 to 127, and place -100 to 100 becomes 1 to 127 around 64.
    constexpr double MostVolume = 127 / 100.0, MostPan = 63 / 100.0;
    constexpr int Center = 64;
    constexpr int DryReverb = 25, WetReverb = 60;
    const Instrument& instrument = player.instrument;
    bool isDry = instrument.IsDrum() || instrument.highest <= KeyOf("C5"); // Echo would blur the drums and the bass.
    Channel channel{.bank = instrument.IsDrum() ? DrumBank : 0,
                    .program = instrument.program,
                    .volume = int(std::lround(player.volume * MostVolume)),
                    .pan = Center + int(std::lround(player.pan * MostPan)),
                    .reverb = isDry ? DryReverb : WetReverb};
    // Drums share a channel only if the whole Channel is equal, volume included. A melodic player
    // gets one of its own.
    auto shared = instrument.IsDrum() ? std::ranges::find(channels, channel) : channels.end();
    if (shared == channels.end()) shared = channels.insert(shared, channel);
    return int(shared - channels.begin());
}

void Performance::AddNotes(const Score& score, const Score::Player& player) {
    constexpr double ShortestNote = .01, StrumDelay = .009, LatenessStep = .0015; // In seconds.
    int channel = FindOrAddChannel(player);
    // Drives both patterns: lateness runs through 0, 5, 3, 1, 6, 4, 2 steps, so at most 9
    // milliseconds.
    int index = 0;
    for (const Score::Note& note : player.notes) {
        // Fixed patterns stand in for chance, so that the same score always sounds the same.
        int lateness = player.instrument.IsDrum() ? 0 : index * 5 % 7, unevenness = index * 7 % 5 - 2;
        // Velocity 0 would mean a release, so a strike has at least 1. The unevenness runs through
        // -2, 0, 2, -1, 1.
        int velocity = std::clamp(note.velocity + unevenness, 1, 127);
        double start = score.SecondsAt(note.start) + lateness * LatenessStep;
        for (int key : note.keys) {
            // The written end ignores lateness and strumming, so that the keys of a chord are
            // normally released together; the minimum keeps the release after the strike even for
            // a very short note.
            double end = std::max(start + ShortestNote, score.SecondsAt(note.start + note.length));
            events.push_back({int(start * SoundRate), channel, key, velocity});
            events.push_back({int(end * SoundRate), channel, key, 0});
            if (player.instrument.isStrummed) start += StrumDelay;
        }
        ++index;
    }
}

std::string Performance::Fingerprint() const {
    std::string text = RendererVersion;
    auto add = [&](std::initializer_list<int> numbers) {
        for (int number : numbers) text += " " + std::to_string(number);
    };
    add({frameCount});
    for (const Channel& channel : channels) add({channel.bank, channel.program, channel.volume, channel.pan, channel.reverb});
    for (const Event& event : events) add({event.frame, event.channel, event.key, event.velocity});
    return text;
}

std::vector<float> Performance::Render() const {
    Synth synth(channels);
    std::vector<float> stereo(2 * size_t(frameCount + TailSeconds * SoundRate));
    int frame = 0;
    auto renderUntil = [&](int end) {
        synth.Render(&stereo[2 * size_t(frame)], end - frame);
        frame = end;
    };
    for (const Event& event : events) {
        if (event.frame > frame) renderUntil(event.frame);
        synth.Handle(event);
    }
    renderUntil(int(stereo.size() / 2));

    size_t end = 2 * size_t(frameCount);
    // A tail longer than the piece wraps round several times. As end is even, left stays on left
    // and right on right.
    for (size_t i = end; i < stereo.size(); ++i) stereo[i % end] += stereo[i];
    stereo.resize(end);
    // This comes after folding, since the added tail changes both loudness and peak.
    NormalizeLoudness(stereo);
    return stereo;
}

} // namespace content
