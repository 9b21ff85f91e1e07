// The words of a player's line, taken apart.
#pragma once
#include <string>
#include <vector>

namespace content {

// A word such as "C5+E5*2!", with the line of the file in which it stands.
struct Word {
    std::string text;
    int line;
};

using Words = std::vector<Word>;

struct Sign {
    // What sounds, such as "C5+E5", "x" or "1^". It may also be a rest, a bar line or a dynamic, which last no beat.
    std::string notes;
    double beats;
    // Any of ! (accented), ~ (soft) and ' (short).
    std::string marks;
    int line;

    bool Has(char mark) const { return marks.find(mark) != marks.npos; }

    bool IsRest() const { return notes == "-"; }

    bool IsBarLine() const { return notes == "/"; }

    // Returns the velocity that a word such as "mf" sets, or 0 for any other word.
    int Dynamic() const;
};

using Signs = std::vector<Sign>;

// Both throw ScoreError. Without a * and a number, a word lasts `defaultBeats`.
Sign ParseSign(const Word& word, int defaultBeats = 1);
double ParseNumber(const std::string& text, double least, double most);
// Returns a number without idle zeros, such as "7.5".
std::string FormatBeats(double beats);

// Each character of a drum's line lasts half a beat: X accented, x normal, o soft, - silent. Throws ScoreError.
constexpr double DrumBeats = .5;
void AppendDrumSigns(const Word& word, Signs& signs);

double BeatsOf(const Signs& signs);
// Repeats the pattern until it has lasted `beats`, and cuts its last note to fit.
Signs FillWith(const Signs& pattern, double beats);
// Removes the signs ^ and _ from the end of a text, and returns by how many octaves they move it.
int TakeOctaves(std::string& text);

} // namespace content
