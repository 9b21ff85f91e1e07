// Speech without words. Each syllable of a line becomes a short sung vowel, so that a character seems to say the line.
#pragma once
#include <string>
#include <vector>

namespace content {

struct BabbleVoice {
    double pitch = 220; // of the lowest syllable, in hertz
    double range = 7; // how far the melody rises above that, in semitones
    double formants = 1; // scales the resonances of the mouth: a child has about 1.3, a large adult 0.9
    double legato = .8; // the share of each syllable's time in which it sounds
};

// Returns how many seconds it takes to read a line in Latin, Korean or Japanese script. Tags in <> take no time.
double ReadingTime(const std::string& line);
// Returns mono samples that last the line's reading time. The same voice and line always give the same samples.
std::vector<float> Babble(const BabbleVoice& voice, const std::string& line, int sampleRate);

} // namespace content
