/*
 * Turns the names that a score uses into what a synthesiser needs: a program and a key range for a
 * melodic instrument, or a kit and the key that strikes a drum. Three constant tables hold the
 * data, and FindInstrument searches them in order: melodic names, plain drums, then a kit followed
 * by a drum. The ranges stay note names in the table and go through KeyOf at lookup. An unknown
 * instrument gives an empty result, whereas an unreadable note throws.
 */
#include "tools/content/music/instrument.h"
#include "engine/media/synthesizer.h"
#include <map>

namespace content {

namespace {

// The range is written as note names, which FindInstrument parses at each lookup, so a misspelt
// one throws ScoreError only when that instrument is asked for.
struct Melodic {
    int program;
    const char *lowest, *highest;
    bool isStrummed = false;
};

const std::map<std::string, Melodic> MelodicInstruments = {
    {"Piano", {0, "A0", "C8"}},
    {"Bright Piano", {1, "A0", "C8"}},
    {"Electric Piano", {4, "E1", "E7"}},
    {"Celesta", {8, "C4", "C8"}},
    {"Glockenspiel", {9, "G5", "C8"}},
    {"Music Box", {10, "C4", "C8"}},
    {"Vibraphone", {11, "F3", "F6"}},
    {"Marimba", {12, "A2", "C7"}},
    {"Xylophone", {13, "F4", "C8"}},
    {"Organ", {16, "C2", "C7"}},
    {"Accordion", {21, "F3", "A6"}},
    {"Harmonica", {22, "C4", "C7"}},
    {"Nylon Guitar", {24, "E2", "B5", true}},
    {"Steel Guitar", {25, "E2", "D6", true}},
    {"Jazz Guitar", {26, "E2", "D6", true}},
    {"Clean Guitar", {27, "E2", "D6", true}},
    {"Muted Guitar", {28, "E2", "D6", true}},
    {"Crunch Guitar", {29, "E2", "D6", true}},
    {"Double Bass", {32, "E1", "G4"}},
    {"Bass", {33, "E1", "G4"}},
    {"Pick Bass", {34, "E1", "G4"}},
    {"Fretless Bass", {35, "E1", "G4"}},
    {"Synth Bass", {38, "C1", "C5"}},
    {"Violin", {40, "G3", "A7"}},
    {"Cello", {42, "C2", "C6"}},
    {"Plucked Strings", {45, "C2", "C7"}},
    {"Harp", {46, "C1", "G7", true}},
    {"Strings", {48, "C2", "C7"}},
    {"Slow Strings", {49, "C2", "C7"}},
    {"Choir", {52, "C3", "C6"}},
    {"Trumpet", {56, "E3", "C6"}},
    {"Trombone", {57, "E2", "F5"}},
    {"Tuba", {58, "D1", "F4"}},
    {"Muted Trumpet", {59, "E3", "C6"}},
    {"Horn", {60, "B1", "F5"}},
    {"Brass", {61, "E2", "C6"}},
    {"Alto Sax", {65, "C#3", "A5"}},
    {"Oboe", {68, "Bb3", "A6"}},
    {"Bassoon", {70, "Bb1", "E5"}},
    {"Clarinet", {71, "D3", "Bb6"}},
    {"Piccolo", {72, "D5", "C8"}},
    {"Flute", {73, "C4", "D7"}},
    {"Whistle", {78, "C5", "C8"}},
    {"Synth Lead", {81, "C2", "C7"}},
    {"Warm Pad", {89, "C2", "C7"}},
    {"Banjo", {105, "C3", "C6", true}},
    {"Kalimba", {108, "C3", "C7"}},
};

// No key here may be 0, since Instrument takes a drumKey of 0 to mean a melodic instrument.
const std::map<std::string, int> DrumKeys = {
    {"Bass Drum", 35}, {"Kick", 36},     {"Stick", 37}, {"Snare", 38},  {"Clap", 39},     {"Hat", 42},        {"Pedal Hat", 44},
    {"Low Tom", 45},   {"Open Hat", 46}, {"Tom", 47},   {"Crash", 49},  {"High Tom", 50}, {"Ride", 51},       {"Tambourine", 54},
    {"Bell", 56},      {"Bongo", 60},    {"Conga", 63}, {"Shaker", 70}, {"Guiro", 73},    {"Wood Block", 76}, {"Triangle", 81},
};

const std::map<std::string, int> DrumKits = {
    {"Room", 8}, {"Power", 16}, {"Electric", 24}, {"Drum Machine", 25}, {"Jazz", 32}, {"Brush", 40}, {"Concert", 48},
};

} // namespace

std::optional<Instrument> FindInstrument(const std::string& name) {
    if (auto found = MelodicInstruments.find(name); found != MelodicInstruments.end()) {
        const Melodic& melodic = found->second;
        return Instrument{.program = melodic.program,
                          .lowest = KeyOf(melodic.lowest),
                          .highest = KeyOf(melodic.highest),
                          .isStrummed = melodic.isStrummed};
    }
    // A drum without a kit keeps program 0 and the default range.
    if (auto drum = DrumKeys.find(name); drum != DrumKeys.end()) return Instrument{.drumKey = drum->second};
    for (const auto& [kit, program] : DrumKits) {
        // The space belongs to the prefix, and what follows must be a whole drum name, which may
        // have two words: "Power Bass Drum" gives program 16 and key 35.
        if (!name.starts_with(kit + " ")) continue;
        if (auto drum = DrumKeys.find(name.substr(kit.size() + 1)); drum != DrumKeys.end())
            return Instrument{.program = program, .drumKey = drum->second};
    }
    return std::nullopt;
}

int KeyOf(const std::string& note) {
    // The test is for presence, so a note whose key is 0 counts as found.
    if (std::optional<int> key = engine::ParseNote(note)) return *key;
    throw ScoreError{"expected a note such as C#4, found " + note};
}

} // namespace content
