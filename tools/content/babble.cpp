#include "tools/content/babble.h"
#include <algorithm>
#include <cmath>
#include <glib.h>
#include <numbers>
#include <span>

namespace content {

namespace {

using std::numbers::pi;

// Reading times in seconds: 17 Latin letters or 8 syllable signs a second, as for subtitles.
constexpr double LetterTime = 1 / 17.0, SignTime = 1 / 8.0;
constexpr double CommaPause = .12, SentencePause = .2, ClosingPause = .35;
constexpr double LongestSound = .26; // A syllable with many consonants ends in silence instead of droning.
constexpr double Peak = .3, ExclamationPeak = .42;
constexpr double QuestionRise = 5, SpeechFall = -.8; // In semitones, within a syllable.

struct Syllable {
    double begin;
    gunichar sign; // It decides vowel and pitch, so that a word always sounds the same.
    double length = 0;
    double glide = SpeechFall;
    double peak = Peak;
};

} // namespace

static bool IsOneOf(gunichar sign, const char* signs) { return g_utf8_strchr(signs, -1, sign) != nullptr; }

namespace {

// Lays the syllables of a line out in time.
class Rhythm {
  public:
    explicit Rhythm(const std::string& line) {
        bool isInTag = false;
        for (const char* at = line.c_str(); at < line.c_str() + line.size(); at = g_utf8_next_char(at)) {
            gunichar sign = g_unichar_tolower(g_utf8_get_char(at));
            if (sign == '<' || sign == '>') isInTag = sign == '<';
            else if (!isInTag) Add(sign);
        }
        seconds += ClosingPause;
    }

    std::vector<Syllable> syllables;
    double seconds = 0;

  private:
    void Add(gunichar sign) {
        if (!g_unichar_isalnum(sign)) return AddGap(sign);
        bool isWholeSyllable = g_unichar_iswide(sign) || g_unichar_isdigit(sign);
        bool isVowel = isWholeSyllable || IsOneOf(sign, "aeiouy");
        if (!isInWord || isWholeSyllable || (isVowel && hasVowel && !followsVowel)) {
            syllables.push_back({seconds, sign});
            hasVowel = false;
        }
        double time = isWholeSyllable ? SignTime : LetterTime;
        syllables.back().length += time;
        seconds += time;
        hasVowel = hasVowel || isVowel;
        followsVowel = isVowel;
        isInWord = true;
    }

    void AddGap(gunichar sign) {
        if (IsOneOf(sign, "'’")) return;
        isInWord = false;
        if (IsOneOf(sign, ".!?…。！？")) seconds += SentencePause;
        else if (IsOneOf(sign, ",;:、")) seconds += CommaPause;
        else if (sign == ' ') seconds += LetterTime;
        if (syllables.empty()) return;
        if (IsOneOf(sign, "?？")) syllables.back().glide = QuestionRise;
        if (IsOneOf(sign, "!！")) syllables.back().peak = ExclamationPeak;
    }

    bool isInWord = false, hasVowel = false, followsVowel = false;
};

// A two-pole band-pass filter, which stands for one resonance of the mouth.
class Formant {
  public:
    Formant(double frequency, int rate) {
        constexpr double Bandwidth = 160; // In hertz.
        double radius = std::exp(-pi * Bandwidth / rate), angle = 2 * pi * frequency / rate;
        feedback = 2 * radius * std::cos(angle);
        damping = radius * radius;
        gain = (1 - damping) * std::sin(angle);
    }

    double Filter(double input) {
        double output = gain * input + feedback * last - damping * beforeLast;
        beforeLast = last;
        last = output;
        return output;
    }

  private:
    double feedback, damping, gain, last = 0, beforeLast = 0;
};

} // namespace

// Returns a step of the pentatonic scale within the range, in semitones. Any run of such steps sounds like a tune.
static double PentatonicStep(unsigned choice, double range) {
    constexpr double Scale[] = {0, 2, 4, 7, 9, 12};
    return Scale[choice % std::ranges::count_if(Scale, [&](double step) { return step <= range; })];
}

// Source-filter synthesis: a sawtooth through the two formants of a vowel, over a sine that makes the voice round.
static void Sing(std::span<float> out, const BabbleVoice& voice, const Syllable& syllable, int rate) {
    constexpr double Vowels[][2] = {{800, 1250}, {500, 1900}, {320, 2300}, {500, 900}, {350, 800}}; // For a, e, i, o and u.
    constexpr double SineLevel = .1, RampTime = .025;
    unsigned hash = syllable.sign * 2654435761u >> 16; // Multiplicative hashing.
    const double* vowel = Vowels[hash % std::size(Vowels)];
    Formant low(vowel[0] * voice.formants, rate), high(vowel[1] * voice.formants, rate);
    double step = PentatonicStep(hash / std::size(Vowels), voice.range), phase = 0;
    float loudest = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        double semitones = step + syllable.glide * i / out.size();
        phase = std::fmod(phase + voice.pitch * std::exp2(semitones / 12) / rate, 1);
        double sawtooth = 1 - 2 * phase;
        double ramp = std::min(1.0, std::min(i, out.size() - i) / (RampTime * rate));
        out[i] = float((low.Filter(sawtooth) + high.Filter(sawtooth) + SineLevel * std::sin(2 * pi * phase)) * ramp);
        loudest = std::max(loudest, std::abs(out[i]));
    }
    if (loudest == 0) return;
    for (float& sample : out) sample *= float(syllable.peak / loudest);
}

double ReadingTime(const std::string& line) { return Rhythm(line).seconds; }

std::vector<float> Babble(const BabbleVoice& voice, const std::string& line, int sampleRate) {
    Rhythm rhythm(line);
    std::vector<float> samples(size_t(rhythm.seconds * sampleRate));
    for (const Syllable& syllable : rhythm.syllables) {
        double sounding = std::min(syllable.length, LongestSound) * voice.legato;
        Sing(std::span(samples).subspan(size_t(syllable.begin * sampleRate), size_t(sounding * sampleRate)), voice, syllable, sampleRate);
    }
    return samples;
}

} // namespace content
