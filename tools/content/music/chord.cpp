/*
 * Parses chord names into a root, a bass and intervals, and turns these into keys to play. Root
 * and bass are pitch classes from 0 for C to 11; Step and Voicing place them in octaves. Step
 * builds upwards from the bass, while Voicing searches the keyboard for the position that lies
 * best after the previous chord.
 */
#include "tools/content/music/chord.h"
#include "engine/media/synthesizer.h"
#include "tools/content/music/instrument.h"
#include <algorithm>
#include <cstdlib>
#include <limits>
#include <map>
#include <numeric>

namespace content {

constexpr int Octave = 12; // In semitones.

// The kind is what follows the root in the name, so an empty one is a major chord. Step picks
// intervals by index, so their order matters.
const std::map<std::string, std::vector<int>> ChordKinds = {
    {"", {0, 4, 7}},
    {"m", {0, 3, 7}},
    {"6", {0, 4, 7, 9}},
    {"m6", {0, 3, 7, 9}},
    {"7", {0, 4, 7, 10}},
    {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}},
    {"mmaj7", {0, 3, 7, 11}},
    {"9", {0, 4, 7, 10, 14}},
    {"m9", {0, 3, 7, 10, 14}},
    {"maj9", {0, 4, 7, 11, 14}},
    {"7b9", {0, 4, 7, 10, 13}},
    {"add9", {0, 4, 7, 14}},
    {"sus2", {0, 2, 7}},
    {"sus4", {0, 5, 7}},
    {"7sus4", {0, 5, 7, 10}},
    {"9sus4", {0, 5, 7, 10, 14}},
    {"dim", {0, 3, 6}},
    {"dim7", {0, 3, 6, 9}},
    {"m7b5", {0, 3, 6, 10}},
    {"aug", {0, 4, 8}},
};

// Lower is better. For keys 60, 64, 67 with middle 60 after 57, 60, 64, the mean is 3.67 away,
// which costs 5.5, and only 67 moves, by 3: 8.5 in all.
static double VoicingCost(const std::vector<int>& keys, int middle, const std::vector<int>& previous) {
    constexpr double WeightOfDistance = 1.5; // Against one semitone that one note moves.
    double distance = std::abs(std::accumulate(keys.begin(), keys.end(), 0.0) / double(keys.size()) - middle);
    double movement = 0;
    for (int key : keys) {
        int nearest = std::numeric_limits<int>::max();
        for (int other : previous) nearest = std::min(nearest, std::abs(key - other));
        if (!previous.empty()) movement += nearest;
    }
    return distance * WeightOfDistance + movement;
}

Chord::Chord(const std::string& name) : name(name) {
    ScoreError mistake{"expected a chord such as Am7 or D/F#, found " + name};
    // Returns the semitones above C of a note without an octave, such as "F#".
    auto pitchClass = [&](const std::string& note) {
        std::optional<int> key = engine::ParseNote(note + "1");
        if (!key) throw mistake;
        return *key % Octave;
    };
    size_t slash = name.find('/');
    std::string above = name.substr(0, slash);
    // Bbm7 splits into Bb and m7, while D/F# has root 2, bass 6 and an empty kind.
    bool hasAccidental = above.size() > 1 && (above[1] == '#' || above[1] == 'b');
    std::string rootName = above.substr(0, hasAccidental ? 2 : 1);
    root = pitchClass(rootName);
    bass = slash == name.npos ? root : pitchClass(name.substr(slash + 1));
    auto kind = ChordKinds.find(above.substr(rootName.size()));
    if (kind == ChordKinds.end()) throw mistake;
    intervals = kind->second;
}

bool Chord::Contains(int key) const {
    int pitchClass = key % Octave;
    // The bass counts even if the chord itself lacks it: C/D contains key 62.
    return pitchClass == bass || std::ranges::any_of(intervals, [&](int interval) { return (root + interval) % Octave == pitchClass; });
}

int Chord::Step(int step, int lowest) const {
    // Finds the first bass key from lowest upwards. The added 144 keeps the remainder from going
    // negative: bass 2 and lowest 40 give 40 + 106 % 12 = 50.
    int bassKey = lowest + (bass + Octave * Octave - lowest) % Octave;
    if (step == 1) return bassKey;
    if (step == 8) return bassKey + Octave;
    if (step != 3 && step != 5 && step != 7) throw ScoreError{"expected one of the steps 1, 3, 5, 7 and 8, found " + std::to_string(step)};
    // Steps 3, 5 and 7 become indices 1, 2 and 3. A triad has no index 3, so step 7 gives its last
    // note.
    size_t index = std::min<size_t>(step / 2, intervals.size() - 1);
    return bassKey + (root + intervals[index] + Octave * Octave - bassKey) % Octave;
}

std::vector<int> Chord::Voicing(int middle, const std::vector<int>& previous) const {
    // With five notes the root is left to the bass.
    bool isRootLeftOut = intervals.size() > 4;
    std::vector<int> position;
    for (int interval : intervals)
        if (interval || !isRootLeftOut) position.push_back((root + interval) % Octave);
    // Sorted pitch classes span less than an octave, so raising the lowest note by one always
    // makes it the highest.
    std::ranges::sort(position);

    std::vector<int> best;
    double lowestCost = std::numeric_limits<double>::max();
    constexpr int HighestKey = 108;
    while (position.back() <= HighestKey) {
        double cost = VoicingCost(position, middle, previous);
        // On a tie the lower position wins, as it is tried first.
        if (cost < lowestCost) {
            lowestCost = cost;
            best = position;
        }
        // The next inversion has its lowest note an octave higher.
        std::ranges::rotate(position, position.begin() + 1);
        // C major goes from 0, 4, 7 to 4, 7, 12 and then 7, 12, 16, until its top passes
        // HighestKey.
        position.back() += Octave;
    }
    return best;
}

} // namespace content
