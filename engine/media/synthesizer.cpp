/*
 * Parses a recipe line into timed notes and mixes such tracks into one buffer of samples.
 * ParseSynthTrack reads the cells in their fixed order, then lets AddChord append each word's
 * notes at the track's current end. MixSynthTracks makes a buffer for the longest track and the
 * longest fade, and AddNote adds each note to it as noise or as a sum of sines under an envelope.
 * Faulty recipes are rejected with RecipeError while parsing, so the mixing relies on limits that
 * have been checked there.
 */
#include "engine/media/synthesizer.h"
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <sstream>

namespace engine {

struct Waveform {
    struct Partial {
        // The ratio is a multiple of the note's pitch, and the amplitude a factor on the track's
        // volume.
        double ratio, amplitude;
    };

    const char* name;
    std::vector<Partial> partials; // Noise has none.
    bool sustains = false; // It holds its level until the note ends, instead of decaying from the start.
};

constexpr double LongestTrack = 300, ShortestNote = .001; // in seconds
// This comes to 3600 seconds, the hour that the message in CheckSound speaks of.
constexpr double LongestSound = 12 * LongestTrack; // of all notes together, which is the work of mixing them
constexpr double ShortestRamp = .001, ClickFreeRelease = .005, ShortestFade = .01;
constexpr double FullVolume = 100, Headroom = 3; // Three tracks at full volume add up to 1.
constexpr double DecayPerFade = 4; // A note has fallen to e^-4 (-35 dB) after its fade time.

static const Waveform& FindWaveform(const std::string& name) {
    // The table is static because each track keeps a pointer into it.
    static const Waveform all[] = {
        {"sine", {{1, 1}}},
        {"soft", {{1, 1}, {2, .35}, {3, .12}, {4, .05}}},
        {"reed", {{1, 1}, {2, .5}, {3, .33}, {4, .25}, {5, .2}, {6, .16}}},
        {"bell", {{1, 1}, {2, .4}, {2.76, .3}, {5.4, .12}}},
        {"pad", {{.997, .6}, {1, .6}, {1.004, .6}, {2, .2}}, true},
        {"noise", {}},
    };
    for (const Waveform& wave : all)
        if (name == wave.name) return wave;
    throw RecipeError("expected sine, soft, reed, bell, pad or noise, found " + name);
}

// Reads a recipe's next cell, which is one word and a bar.
static std::string ReadCell(std::istream& recipe) {
    std::string cell, word, surplus;
    std::getline(recipe, cell, '|');
    std::istringstream(cell) >> word >> surplus;
    // Reaching the end of the text means that the bar is missing. An empty cell passes here as an
    // empty word, which the callers' own checks reject.
    if (recipe.eof() || !surplus.empty()) throw RecipeError("expected wave | attack | fade | beat | volume | notes");
    return word;
}

static double ParseNumber(const std::string& text, const std::string& column, double largest) {
    char* end = nullptr;
    double number = std::strtod(text.c_str(), &end);
    // The number must fill the whole text. The comparisons also turn away "nan" and "inf", which
    // strtod accepts.
    if (!text.empty() && !*end && number >= 0 && number <= largest) return number;
    throw RecipeError("expected a number from 0 to " + std::to_string(int(largest)) + " as " + column + ", found " + text);
}

static double PitchOf(int key) {
    constexpr double PitchOfA4 = 440, KeyOfA4 = 69, KeysPerOctave = 12;
    // Key 60 is 9 keys below A4, which gives 440 * 2^(-9/12), or about 261.6 Hz.
    return PitchOfA4 * std::exp2((key - KeyOfA4) / KeysPerOctave);
}

static void AddChord(SynthTrack& track, const std::string& word, double beat) {
    size_t star = word.find('*');
    // With a beat of 0.1, "C4+E4*2" lasts 0.2 seconds, and the factor holds for the whole chord. A
    // text after the star that is no number counts as 0, so the length check below rejects it.
    double length = beat * (star == word.npos ? 1 : std::atof(word.c_str() + star + 1));
    std::istringstream chord(word.substr(0, star));
    for (std::string name; std::getline(chord, name, '+');) {
        std::optional<int> key = ParseNote(name);
        if (!key && name != "-") throw RecipeError("expected a note such as C#4, C4*2, C4+E4 or -, found " + word);
        // All notes of a chord begin at the same time, since the track grows only after the loop.
        // A rest adds no note, but still takes up its length.
        if (key) track.notes.push_back({track.length, length, PitchOf(*key)});
    }
    track.length += length;
    bool fits = length >= ShortestNote && track.length <= LongestTrack;
    if (!fits) throw RecipeError("expected notes of at least 1 ms and five minutes in all, found " + word);
}

static void CheckSound(const SynthTrack& track) {
    double seconds = 0;
    // A note sounds on through the fade, so many short notes with a long fade are costly too.
    for (const SynthTrack::Note& note : track.notes) seconds += note.length + track.fade;
    if (seconds > LongestSound) throw RecipeError("expected fewer notes, or shorter ones: together they sound for more than an hour");
}

namespace {

// A linear attack and release around an exponential decay. All lengths are in samples.
struct Envelope {
    double attack, release, length;
    double decay; // The factor from one sample to the next.

    // The lowest of the three wins. With an attack of 100 and a length of 1000, sample 50 gets
    // 0.5. The attack and release must be above 0, which AddNote ensures with its minimums.
    double Ramp(size_t at) const { return std::min({1.0, at / attack, (length - at) / release}); }
};

} // namespace

static void AddNoise(std::span<float> out, double amplitude, const Envelope& envelope) {
    constexpr uint32_t Multiplier = 1664525, Increment = 1013904223; // A linear congruential generator makes the noise.
    uint32_t random = 1;
    for (size_t i = 0; i < out.size(); ++i) {
        // The unsigned product wraps around, which the generator relies on. The fixed start value
        // makes the noise the same for each note.
        random = random * Multiplier + Increment;
        out[i] += float(int32_t(random) / double(INT32_MAX) * amplitude * envelope.Ramp(i));
        amplitude *= envelope.decay;
    }
}

// Rotating a point costs far less than a sine for each sample.
static void AddSine(std::span<float> out, double amplitude, double radiansPerSample, const Envelope& envelope) {
    // The decay is part of the rotation, so the point also moves inwards with each step.
    double cosine = std::cos(radiansPerSample) * envelope.decay, sine = std::sin(radiansPerSample) * envelope.decay;
    // The point starts where the sine is 0, and x follows the sine.
    double x = 0, y = amplitude;
    for (size_t i = 0; i < out.size(); ++i) {
        out[i] += float(x * envelope.Ramp(i));
        // The next line still needs the old x.
        double nextX = x * cosine + y * sine;
        y = y * cosine - x * sine;
        x = nextX;
    }
}

static void AddNote(std::span<float> out, const SynthTrack& track, const SynthTrack::Note& note, int rate) {
    // The note rings on for the fade after its own length: 0.1 and 0.4 seconds at a rate of 48000
    // make 24000 samples. The end of the buffer limits it.
    out = out.first(std::min(size_t((note.length + track.fade) * rate), out.size()));
    const Waveform& wave = *track.wave;
    // The least fade keeps the decay below from dividing by 0. A volume of 40 gives an amplitude
    // of 40 / 100 / 3, or about 0.13.
    double fade = std::max(track.fade, ShortestFade), amplitude = track.volume / FullVolume / Headroom;
    Envelope envelope{.attack = std::max(track.attack, ShortestRamp) * rate,
                      .release = (wave.sustains ? fade : ClickFreeRelease) * rate,
                      .length = double(out.size()),
                      .decay = wave.sustains ? 1 : std::exp(-DecayPerFade / (fade * rate))};
    if (wave.partials.empty()) return AddNoise(out, amplitude, envelope);
    for (const Waveform::Partial& partial : wave.partials) {
        Envelope own = envelope;
        // Squaring the factor doubles the exponent, so these partials are down to e^-8 after the
        // fade time. A sustained wave has the factor 1 and is unaffected.
        if (partial.ratio >= 2) own.decay *= own.decay; // Overtones fade first.
        AddSine(out, amplitude * partial.amplitude, 2 * std::numbers::pi * note.pitch * partial.ratio / rate, own);
    }
}

std::optional<int> ParseNote(std::string_view name) {
    // The position of a letter is its distance from C in semitones, and the blanks stand for the
    // black keys.
    constexpr std::string_view Semitones = "C D EF G A B";
    constexpr int KeysPerOctave = 12, KeyOfC0 = 12;
    if (name.size() < 2 || name.back() < '0' || name.back() > '9') return std::nullopt;
    size_t semitone = Semitones.find(name.front());
    std::string_view accidental = name.substr(1, name.size() - 2);
    bool isNote = semitone != Semitones.npos && (accidental == "" || accidental == "#" || accidental == "b");
    if (!isNote) return std::nullopt;
    // "C#4" gives 12 + 48 + 0 + 1 = 61, and "Bb3" gives 12 + 36 + 11 - 1 = 58.
    return KeyOfC0 + KeysPerOctave * (name.back() - '0') + int(semitone) + (accidental == "#") - (accidental == "b");
}

SynthTrack ParseSynthTrack(const std::string& recipe) {
    std::istringstream text(recipe);
    SynthTrack track;
    track.wave = &FindWaveform(ReadCell(text));
    track.attack = ParseNumber(ReadCell(text), "the attack", LongestTrack);
    track.fade = ParseNumber(ReadCell(text), "the fade", LongestTrack);
    double beat = ParseNumber(ReadCell(text), "the beat", LongestTrack);
    track.volume = ParseNumber(ReadCell(text), "the volume", FullVolume);
    for (std::string word; text >> word;) AddChord(track, word, beat);
    // The length is tested and not the notes, so a track of rests alone is accepted.
    if (track.length <= 0) throw RecipeError("expected notes");
    CheckSound(track);
    return track;
}

std::vector<float> MixSynthTracks(std::span<const SynthTrack> tracks, int sampleRate) {
    double length = 0, tail = 0;
    for (const SynthTrack& track : tracks) {
        length = std::max(length, track.length);
        tail = std::max(tail, track.fade);
    }
    // The longest track and the longest fade may belong to different tracks, so the end of the
    // buffer can be silent.
    std::vector<float> samples(size_t((length + tail) * sampleRate));
    for (const SynthTrack& track : tracks)
        for (const SynthTrack::Note& note : track.notes)
            AddNote(std::span(samples).subspan(size_t(note.begin * sampleRate)), track, note, sampleRate);
    for (float& sample : samples) sample = std::tanh(sample); // Soft clipping keeps loud chords from crackling.
    return samples;
}

} // namespace engine
