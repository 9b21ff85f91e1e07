// What a score's players can play: the sounds and drum kits of General MIDI.
#pragma once
#include <optional>
#include <string>

namespace content {

struct Instrument {
    // The MIDI program of a melodic instrument, or of the kit to which a drum belongs.
    int program = 0;
    // The MIDI keys of the lowest and the highest note that a player of this instrument has.
    int lowest = 0, highest = 127;
    // The key that strikes this drum, or 0 for a melodic instrument.
    int drumKey = 0;
    // Whether the notes of a chord sound one after the other.
    bool isStrummed = false;

    bool IsDrum() const { return drumKey != 0; }
};

// Finds an instrument such as "Piano", "Snare" or "Brush Snare", whose first word is a kit.
std::optional<Instrument> FindInstrument(const std::string& name);
// Returns the MIDI key of a note such as "C#4", which is 61. Throws ScoreError.
int KeyOf(const std::string& note);

// Describes a mistake in a piece of notation, whose place the reader of the score adds.
struct ScoreError {
    std::string text;
};

} // namespace content
