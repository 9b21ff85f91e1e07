/*
 * Takes the words of a player's line apart and does the sums on their lengths. ParseSign turns a
 * word into one sign, while AppendDrumSigns makes a sign of each character. BeatsOf then measures
 * a list of signs, and FillWith repeats it to a wanted length.
 */
#include "tools/content/music/sign.h"
#include "tools/content/music/instrument.h"
#include <algorithm>
#include <charconv>
#include <map>
#include <sstream>

namespace content {

int Sign::Dynamic() const {
    static const std::map<std::string, int> velocities = {{"pp", 44}, {"p", 58}, {"mp", 72}, {"mf", 84}, {"f", 98}, {"ff", 112}};
    auto found = velocities.find(notes);
    return found == velocities.end() ? 0 : found->second;
}

double ParseNumber(const std::string& text, double least, double most) {
    double value = 0;
    const char* end = text.data() + text.size();
    auto [last, error] = std::from_chars(text.data(), end, value);
    // The whole text must be a number, so "2x" fails, and so does "nan", for which both
    // comparisons are false.
    if (error == std::errc() && last == end && value >= least && value <= most) return value;
    throw ScoreError{"expected a number from " + FormatBeats(least) + " to " + FormatBeats(most) + ", found " + text};
}

std::string FormatBeats(double beats) {
    std::ostringstream text;
    text << beats;
    return text.str();
}

Sign ParseSign(const Word& word, int defaultBeats) {
    constexpr double LeastBeats = .25, MostBeats = 1000;
    // In "C5+E5*2!" the marks start at 7, so they must follow the length. A word of marks alone
    // gives 0, as npos + 1 wraps.
    size_t marksAt = word.text.find_last_not_of("!~'") + 1;
    std::string notes = word.text.substr(0, marksAt);
    size_t star = notes.find('*');
    Sign sign{.notes = notes.substr(0, star), .beats = double(defaultBeats), .marks = word.text.substr(marksAt), .line = word.line};
    if (star != notes.npos) sign.beats = ParseNumber(notes.substr(star + 1), LeastBeats, MostBeats);
    if (sign.IsBarLine() || sign.Dynamic()) sign.beats = 0;
    return sign;
}

void AppendDrumSigns(const Word& word, Signs& signs) {
    for (char sign : word.text) {
        std::string marks;
        if (sign == 'X') marks = "!";
        else if (sign == 'o') marks = "~";
        else if (sign != 'x' && sign != '-') throw ScoreError{"expected X, x, o or - for a drum, found " + word.text};
        signs.push_back({.notes = sign == '-' ? "-" : "x", .beats = DrumBeats, .marks = marks, .line = word.line});
    }
}

double BeatsOf(const Signs& signs) {
    double beats = 0;
    for (const Sign& sign : signs) beats += sign.beats;
    return beats;
}

Signs FillWith(const Signs& pattern, double beats) {
    Signs filled;
    // Such a pattern would never use up `beats`, and an empty one has no sign to take.
    if (BeatsOf(pattern) == 0) return filled;
    for (size_t i = 0; beats > 0; ++i) {
        Sign sign = pattern[i % pattern.size()];
        // A pattern of 2 and 1 beats fills 4 beats as 2, 1, 1.
        sign.beats = std::min(sign.beats, beats);
        beats -= sign.beats;
        filled.push_back(sign);
    }
    return filled;
}

int TakeOctaves(std::string& text) {
    size_t end = text.find_last_not_of("^_") + 1;
    auto signs = text.begin() + ptrdiff_t(end);
    // "1^^_" gives 2 - 1 = 1 and leaves "1".
    auto octaves = std::count(signs, text.end(), '^') - std::count(signs, text.end(), '_');
    text.resize(end);
    return int(octaves);
}

} // namespace content
