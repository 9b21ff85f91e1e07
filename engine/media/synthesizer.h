// An additive synthesiser that turns recipes into samples. The content compiler makes the effects with it, and stories
// play recipes at run time. A recipe line is one track:
//
//     wave | attack | fade | beat | volume | notes
//     bell | 0 | 0.4 | 0.1 | 40 | E6 Bb6*2 - C5+E5
//
// The waves are sine, soft, reed, bell, pad and noise. Attack, fade and beat are in seconds, and the volume is in percent.
// A note lasts one beat, or as many as stand behind its *. A - is a rest, and + joins the notes of a chord.
#pragma once
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct RecipeError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct SynthTrack {
    struct Note {
        // In seconds.
        double begin, length;
        // In hertz.
        double pitch;
    };
    const struct Waveform* wave = nullptr;
    double attack = 0, fade = 0, volume = 0;
    std::vector<Note> notes;
    double length = 0;
};

// Returns the MIDI key of a note such as "C#4" or "Bb3", in which middle C is "C4" and has the key 60.
std::optional<int> ParseNote(std::string_view name);
// Reads one recipe line. Throws RecipeError, also for a track of more than five minutes.
SynthTrack ParseSynthTrack(const std::string& recipe);
// Returns the tracks played together, as mono samples between -1 and 1.
std::vector<float> MixSynthTracks(std::span<const SynthTrack> tracks, int sampleRate);

} // namespace engine
