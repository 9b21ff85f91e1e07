/*
 * Checks that notes come out at their pitch and time, by counting cycles in the mixed samples, and
 * that parsing refuses malformed or too costly recipes.
 */
#include "engine/media/synthesizer.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr int Rate = 8000;

std::vector<float> Mix(std::initializer_list<const char*> recipes) {
    std::vector<SynthTrack> tracks;
    for (const char* recipe : recipes) tracks.push_back(ParseSynthTrack(recipe));
    return MixSynthTracks(tracks, Rate);
}

// Each rise through zero is one cycle. Starting one later keeps samples[i - 1] in range when from
// is 0.
int CyclesBetween(const std::vector<float>& samples, double from, double to) {
    int cycles = 0;
    for (size_t i = size_t(from * Rate) + 1; i < size_t(to * Rate); ++i) cycles += samples[i - 1] < 0 && samples[i] >= 0;
    return cycles;
}

TEST(Synthesizer, PlaysEachNoteAtItsPitchAndTime) {
    std::vector<float> samples = Mix({"sine | 0 | 0.5 | 1 | 50 | A4 - Bb3*2 C#5"});
    ASSERT_EQ(samples.size(), 5.5 * Rate) << "five beats and the fade";
    EXPECT_NEAR(CyclesBetween(samples, 0, 1), 440, 1);
    // Looks only at the rest's second half, as the fade of 0.5 seconds may reach into the first.
    EXPECT_EQ(CyclesBetween(samples, 1.5, 2), 0);
    EXPECT_NEAR(CyclesBetween(samples, 2, 3), 233, 1);
    EXPECT_NEAR(CyclesBetween(samples, 4, 5), 554, 1);
}

TEST(Synthesizer, RefusesWhatIsNoRecipe) {
    for (const char* recipe :
         {"", "sine | 0 | 1 | 1 | 50", "saw | 0 | 1 | 1 | 50 | A4", "sine | x | 1 | 1 | 50 | A4", "sine | 0 | nan | 1 | 50 | A4",
          "sine | 0 | 1 | 0 | 50 | A4", "sine | 0 | 1 | 1 | 50 | A4 ...", "sine | 0 | 1 | 1 | 50 | Ax4", "sine | 0 | 1 | 1 | 50 | A4*1e9"})
        EXPECT_THROW(ParseSynthTrack(recipe), RecipeError) << recipe;
    std::string hugeChord = "bell | 0 | 1 | 1 | 50 | A4*200";
    // Puts a note before the star each time, giving one chord of 101 notes held for 200 beats.
    for (int note = 0; note < 100; ++note) hugeChord.insert(hugeChord.find('*'), "+A4");
    EXPECT_THROW(ParseSynthTrack(hugeChord), RecipeError) << "mixing it would take minutes";
}

} // namespace
