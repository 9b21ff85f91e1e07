// What a score says, note by note, and how its mistakes are named.
#include "tools/content/music/score.h"
#include "tests/temp_folder.h"
#include <fstream>
#include <gmock/gmock.h>
#include <sstream>

using namespace content;

namespace {

struct Scores : testing::Test, TempFolder {
    // The unnamed stream closes at the end of its statement, so the text is on disk before
    // ReadScore opens the file. What goes to stderr meanwhile ends up in complaints, which each
    // call replaces.
    Score Read(const std::string& text) {
        Path file = Path(folder) / "piece.txt";
        std::ofstream(file) << text;
        ContentBuilder builder(folder, folder);
        testing::internal::CaptureStderr();
        Score score = ReadScore(builder, file);
        complaints = testing::internal::GetCapturedStderr();
        // The path depends on the temporary folder, so it is cut out wherever it occurs; a
        // complaint then begins with its line, as in ":5: ".
        for (size_t at; (at = complaints.find(file.string())) != complaints.npos;) complaints.erase(at, file.string().size());
        return score;
    }

    std::string complaints;
};

// D5 and F5 struck together at beat 4 read "4: 74 77, ". The comma after the last note stays, so
// expected texts end with it too.
std::string Describe(const Score::Player& player) {
    std::ostringstream text;
    for (const Score::Note& note : player.notes) {
        text << note.start << ":";
        for (int key : note.keys) text << " " << key;
        text << ", ";
    }
    return text.str();
}

TEST_F(Scores, PlayersFollowTheChordsAndEachOther) {
    // Bar 4 makes two bars of four beats here: C lasts through the first, G7/B covers beats 4 and
    // 5, and F beats 6 and 7.
    Score score = Read(
        "# A comment\nTempo 120\nBar 4\nSwing 60\nForm A\n"
        "tune | Flute | 80 | 0\nkeys | Piano | 50 | -30 | C4\nbass | Bass | 60 | 0 | C2\necho | Flute | 40 | 20\nkick | Kick | 70 | 0\n"
        "A | chords | C G7/B*2 F*2\nA | tune | C5*2 E5 G5 / D5+F5*4\nA | keys | x*4 ... a b\nA | bass | 1*3 5_ 3 8 -*2\n"
        "A | echo | = tune ^\nA | kick | x--- --o- ...\n");
    EXPECT_EQ(complaints, "");
    ASSERT_EQ(score.players.size(), 5);
    EXPECT_EQ(Describe(score.players[0]), "0: 72, 2: 76, 3: 79, 4: 74 77, ");
    EXPECT_EQ(Describe(score.players[1]), "0: 55 60 64, 4: 55 59 62 65, 6: 57, 7: 60, ") << "each chord lies close to the one before";
    // The 5_ gives 31, the G below the C of 36. Over G7/B, the 3 gives 47 and the 8 gives 59, both
    // a B.
    EXPECT_EQ(Describe(score.players[2]), "0: 36, 3: 31, 4: 47, 5: 59, ");
    EXPECT_EQ(Describe(score.players[3]), "0: 84, 2: 88, 3: 91, 4: 86 89, ");
    // A sign of a drum line lasts half a beat: the o is the seventh sign and falls on beat 3, and
    // the dots repeat the eight signs from beat 4.
    EXPECT_EQ(Describe(score.players[4]), "0: 36, 3: 36, 4: 36, 7: 36, ");
    EXPECT_DOUBLE_EQ(score.SecondsAt(4), 1);
    EXPECT_DOUBLE_EQ(score.SecondsAt(1), .3) << "swing gives the first of two beats 60 % of their time";
}

TEST_F(Scores, AVariantPlaysTheLinesThatItLacks) {
    // A2 has a line for high only, so at beat 8 low plays its C3 from A again.
    Score score =
        Read("Form A A2\nhigh | Flute | 80 | 0\nlow | Cello | 80 | 0\nA | chords | C\nA | high | C5*8\nA | low | C3*8\nA2 | high | E5*8\n");
    EXPECT_EQ(complaints, "");
    EXPECT_EQ(Describe(score.players.at(0)), "0: 72, 8: 76, ");
    EXPECT_EQ(Describe(score.players.at(1)), "0: 48, 8: 48, ");
}

TEST_F(Scores, AMistakeIsNamedWithItsLinePartAndBar) {
    struct Case {
        std::string line, complaint;
    };

    // The first line adds up to 16 beats but puts its bar line after 3 of 8. The Hm line continues
    // the chords C F above it, hence bar 3.
    for (const Case& c : std::initializer_list<Case>{
             {"A | tune | C5*3 / C5*13", "A, bar 1: expected tune to fill the bar, found 3 beats"},
             {"A | tune | C5*8 / A5*7", "A, bar 2: expected 16 beats of tune, found 15"},
             {"A | tune | C5*8 / A5*9", "A, bar 2: expected 16 beats of tune, found 17"},
             {"A | tune | C5*8 / C3*8", "A, bar 2: expected a note that tune has, found C3"},
             {"A | tune | C5*8 / G5*8", "A, bar 2: expected a note of F on a strong beat, found G5"},
             {"A | tune | C5*8 / H5*8", "A, bar 2: expected a note such as C#4, found H5"},
             {"A | tune | C5*8 / A5*x", "A, bar 2: expected a number from 0.25 to 1000, found x"},
             {"A | kick | x--- x--- ---- ---- x--- x---", "A, bar 2: expected whole bars of kick, found 4 beats more"},
             {"A | chords | Hm", "A, bar 3: expected a chord such as Am7 or D/F#, found Hm"},
             {"A | lute | C5*16", "expected chords or a player of this piece, found lute"},
             {"lute | Lute | 80 | 0", "expected an instrument of tools/content/music/instrument.cpp, found Lute"},
             {"Tmepo 90", "expected Tempo, Bar, Swing or Form, found Tmepo"},
         }) {
        Read("Form A A2\ntune | Flute | 80 | 0\nkick | Kick | 70 | 0\nA | chords | C F\n" + c.line + "\n");
        // The tested line is the fifth of the piece. Further complaints may follow, but the first
        // must match up to its line break.
        EXPECT_THAT(complaints, testing::StartsWith(":5: " + c.complaint + "\n"));
    }
}

} // namespace
