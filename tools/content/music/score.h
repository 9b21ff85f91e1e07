// A piece of music as people write it, in music/*.txt. content/music/README.md explains the notation.
// Times and lengths are in beats, and a beat is an eighth.
#pragma once
#include "tools/content/content_builder.h"
#include "tools/content/music/instrument.h"

namespace content {

struct Score {
    struct Note {
        double start, length;
        // The MIDI keys, from below.
        std::vector<int> keys;
        // How hard the note is struck: a MIDI velocity.
        int velocity;
    };

    struct Player {
        std::string name;
        Instrument instrument;
        // The volume goes from 0 to 100, and the place from -100 (left) to 100 (right).
        int volume = 0, pan = 0;
        // The key around which the player's chords lie, or the lowest one of step 1.
        int center = 0;
        std::vector<Note> notes;
    };

    // Returns the time at which a beat comes. Swing delays every second one.
    double SecondsAt(double beat) const;

    // In quarters a minute.
    int tempo = 120;
    int beatsPerBar = 8;
    // The percentage of two beats that the first one takes.
    int swing = 50;
    int length = 0;
    std::vector<Player> players;
};

// Reads a score and reports each mistake with its line, part and bar. A score with mistakes lacks what is wrong.
Score ReadScore(ContentBuilder& builder, const Path& file);

} // namespace content
