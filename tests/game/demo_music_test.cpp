// Measures the music of the demo world as the game plays it.
#include "engine/data/files.h"
#include "engine/media/decoder.h"
#include <algorithm>
#include <cmath>
#include <ebur128.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <numeric>

namespace engine {
namespace {

// Decodes each piece of music into interleaved stereo samples and measures its loudness, peak,
// width, treble and loop. The helpers take left and right samples in turn, so they rely on an even
// number of samples. The test compares most results with the energy of the whole piece, which
// makes those limits independent of its volume.
constexpr const char* Music = BUILT_CONTENT "/builtin/sounds/music";

std::vector<float> Decode(const std::string& path) {
    std::atomic<bool> isAbandoned = false;
    Decoder decoder({.address = path}, Track::Sound, isAbandoned);
    std::vector<float> stereo;
    for (MediaPiece piece; decoder.Next(piece);) stereo.insert(stereo.end(), piece.samples.begin(), piece.samples.end());
    return stereo;
}

double LoudnessOf(const std::vector<float>& stereo) {
    // The integrated mode is what ebur128_loudness_global needs. Frames are counted below, not
    // samples, hence the division by 2.
    ebur128_state* state = ebur128_init(2, SoundRate, EBUR128_MODE_I);
    double loudness = 0;
    ebur128_add_frames_float(state, stereo.data(), stereo.size() / 2);
    ebur128_loudness_global(state, &loudness);
    ebur128_destroy(&state);
    return loudness;
}

// The mean square. No samples would mean 0 / 0, so the test first asserts that there are some.
double Energy(const std::vector<float>& samples) {
    return std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.0) / double(samples.size());
}

// Returns the left channel minus the right one.
std::vector<float> Difference(const std::vector<float>& stereo) {
    std::vector<float> difference;
    for (size_t i = 0; i < stereo.size(); i += 2) difference.push_back(stereo[i] - stereo[i + 1]);
    return difference;
}

// Returns what lies above a frequency, through two second-order Butterworth filters.
std::vector<float> HighPass(std::vector<float> stereo, double frequency) {
    // The quality is 1/√2, which turns the usual sin(w) / (2Q) into sin(w) / √2.
    double w = 2 * M_PI * frequency / SoundRate, alpha = std::sin(w) / std::sqrt(2), a0 = 1 + alpha;
    double b = (1 + std::cos(w)) / 2 / a0, a1 = -2 * std::cos(w) / a0, a2 = (1 - alpha) / a0;
    for (int pass = 0; pass < 2; ++pass)
        for (size_t side = 0; side < 2; ++side) {
            // Starts anew for each side and pass, or one channel would leak into the other.
            double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
            for (size_t i = side; i < stereo.size(); i += 2) {
                double x = stereo[i], y = b * (x - 2 * x1 + x2) - a1 * y1 - a2 * y2;
                // Keeps the unfiltered sample, since stereo[i] is overwritten below.
                x2 = std::exchange(x1, x);
                y2 = std::exchange(y1, y);
                stereo[i] = float(y);
            }
        }
    return stereo;
}

// Returns how sharply the wave bends at each frame, if the music follows itself. A click is a sharp bend.
std::vector<float> Bends(const std::vector<float>& stereo) {
    std::vector<float> bends;
    size_t size = stereo.size();
    // The second difference of the left channel: 0, 0, 1 bends by 1. The remainder wraps the last
    // two frames around to the start.
    for (size_t i = 0; i < size; i += 2) bends.push_back(std::abs(stereo[i] - 2 * stereo[(i + 2) % size] + stereo[(i + 4) % size]));
    return bends;
}

TEST(DemoMusic, IsEvenlyLoudWideBrightAndSeamless) {
    int pieces = 0;
    for (const auto& file : std::filesystem::directory_iterator(Music)) {
        SCOPED_TRACE(file.path().stem().string());
        std::vector<float> stereo = Decode(file.path());
        ASSERT_FALSE(stereo.empty());
        ++pieces;
        EXPECT_NEAR(LoudnessOf(stereo), -20, .5) << "LUFS";
        EXPECT_LT(std::abs(*std::ranges::max_element(stereo, {}, [](float sample) { return std::abs(sample); })), 1) << "it would clip";
        // A hundredth of the energy is 20 dB below the whole; the 1e-5 below is 50 dB.
        EXPECT_GT(Energy(Difference(stereo)), Energy(stereo) * .01) << "both channels should differ";
        EXPECT_GT(Energy(HighPass(stereo, 8000)), Energy(stereo) * 1e-5) << "nothing sounds above 8 kHz";

        std::vector<float> bends = Bends(stereo);
        // Has to be read before nth_element reorders the bends. The last two of these eight reach
        // across the seam.
        float atSeam = *std::max_element(bends.end() - 8, bends.end());
        // Of 1,000,000 bends this is number 999,000, so the seam must be smoother than the
        // sharpest thousandth.
        auto sharp = bends.begin() + ptrdiff_t(bends.size() * 999 / 1000);
        std::nth_element(bends.begin(), sharp, bends.end());
        EXPECT_LT(atSeam, *sharp) << "its end does not fit its beginning";
    }
    // An empty folder would otherwise pass.
    EXPECT_GT(pieces, 0);
}

} // namespace
} // namespace engine
