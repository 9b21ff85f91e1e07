/*
 * Checks the samples that Babble makes of a line: they must hold one burst of sound per syllable
 * and last as long as ReadingTime says. ReadingTime itself is checked on one sentence in three
 * languages.
 */
#include "tools/content/babble.h"
#include <gtest/gtest.h>

using namespace content;

namespace {

constexpr int Rate = 16000;

// Counts the stretches of sound that are separated by at least 10 ms of silence.
int CountSyllables(const std::vector<float>& samples) {
    // Starting with a full second of silence lets a sound in the very first sample count.
    int syllables = 0, silence = Rate;
    for (float sample : samples) {
        // At 16000 samples a second, 10 ms are 160 zeros in a row. A shorter run, as where a wave
        // crosses zero, does not split a syllable.
        syllables += sample != 0 && silence >= Rate / 100;
        silence = sample == 0 ? silence + 1 : 0;
    }
    return syllables;
}

TEST(Babble, SoundsEachSyllableWithinTheReadingTime) {
    std::pair<const char*, int> cases[] = {
        {"Good morning, manager!", 6}, {"안녕하세요?", 5}, {"おはよう。", 4}, {"<b>Don't</b> go", 2}, {"...", 0}, {"", 0},
    };
    for (const auto& [line, syllables] : cases) {
        std::vector<float> samples = Babble({.legato = .7}, line, Rate);
        EXPECT_EQ(CountSyllables(samples), syllables) << line;
        EXPECT_NEAR(double(samples.size()) / Rate, ReadingTime(line), .001) << line;
    }
}

TEST(Babble, TheSameSentenceTakesAboutAsLongInEveryLanguage) {
    for (const char* line : {"Give us one chance, please.", "기회를 한 번만 주세요.", "一度だけチャンスをください。"})
        EXPECT_NEAR(ReadingTime(line), 2.1, .4) << line;
}

} // namespace
