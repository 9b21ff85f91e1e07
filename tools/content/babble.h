// Speech without words. Each syllable of a line becomes a short sung vowel, so that a character seems to say the line.
#pragma once
#include <string>
#include <vector>

namespace content {

struct BabbleVoice {
    // The pitch of the lowest syllable, in hertz.
    double pitch = 220;
    // How far the melody rises above the lowest pitch, in semitones.
    double range = 7;
    // Scales the formants: a child has about 1.3, a large adult 0.9.
    double formants = 1;
    // The fraction of each syllable's time in which it sounds.
    double legato = .8;
};

// Returns how many seconds it takes to read a line in Latin, Korean or Japanese script. Tags in <> take no time.
double ReadingTime(const std::string& line);
// Returns mono samples that last the line's reading time. The same voice and line always give the same samples.
std::vector<float> Babble(const BabbleVoice& voice, const std::string& line, int sampleRate);

} // namespace content
