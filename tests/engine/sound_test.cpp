// Sounds: as they are heard, measured in what SDL's disk driver writes, and as they pass unheard.
#include "engine/media/audio_source.h"
#include "engine/media/mixer.h"
#include "tests/temp_folder.h"
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace {

// The sound is 16-bit mono, and height is the peak as a part of full level. It has to stay within
// 1, or the samples no longer fit their type.
std::string Tone(double seconds, double height, int rate = 48000) { // a wav file of 440 Hz
    std::vector<std::int16_t> samples(size_t(seconds * rate));
    for (size_t i = 0; i < samples.size(); ++i) samples[i] = std::int16_t(32767 * height * std::sin(i * 440 * 2 * M_PI / rate));
    std::uint32_t size = std::uint32_t(samples.size() * 2);

    // Written out as raw bytes, so the order and sizes of the fields are the file format. They
    // line up without padding to 44 bytes; all leaves out the first 8 of these, hence size + 36.
    struct {
        char riff[4]{'R', 'I', 'F', 'F'};
        std::uint32_t all;
        char wave[8]{'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        std::uint32_t head = 16;
        std::uint16_t kind = 1, channels = 1;
        std::uint32_t rate, bytes;
        std::uint16_t frame = 2, bits = 16;
        char data[4]{'d', 'a', 't', 'a'};
        std::uint32_t size;
    } header{.all = size + 36, .rate = std::uint32_t(rate), .bytes = std::uint32_t(rate) * 2, .size = size};

    return std::string(reinterpret_cast<char*>(&header), sizeof header) + std::string(reinterpret_cast<char*>(samples.data()), size);
}

Sound ToneSound(double seconds, double height, int rate = 48000) {
    return Sound::Read(std::make_shared<std::string>(Tone(seconds, height, rate)), "tone");
}

struct Folder : TempFolder {
    std::filesystem::path path = folder;

    // The stream is a temporary and closes at the end of its statement, so the file is complete
    // when its path is returned.
    std::string Write(const std::string& name, const std::string& bytes) {
        std::ofstream(path / name, std::ios::binary) << bytes;
        return (path / name).string();
    }
};

struct Listened : Folder { // a stage in real time, whose output goes to a file at ten times the speed
    // Optional so that it can be made after the environment is set, and ended before the output is
    // read.
    std::optional<Stage> stage;
    Ref<AudioSource> source;

    Listened() {
        // These have to be set before the stage opens its sound output, which is why emplace comes
        // last.
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", (path / "out").c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "2", 1);
        stage.emplace(StageSettings{.sounds = true});
        source = Object::Create("source")->Add<AudioSource>();
    }

    // Goes by the growth of the file, not by the clock: a frame is two floats, so 8 bytes. The
    // stage keeps stepping meanwhile, so the game's side of the sounds moves on too.
    void Wait(double seconds) { // as the output counts them
        size_t size = Size() + size_t(seconds * SoundRate) * 8;
        while (Size() < size) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage->Step(0.02);
        }
    }

    size_t Size() const {
        // Until the driver has made the file, the size can't be read. That counts as 0; the error
        // value of file_size would be a huge number.
        std::error_code error;
        size_t size = std::filesystem::file_size(path / "out", error);
        return error ? 0 : size;
    }

    std::vector<float> Heard() { // the left side
        // Ends the stage first, so that nothing is written any more while the file is read. Call
        // this last: neither Wait nor the source can be used afterwards.
        stage.reset();
        std::vector<float> both(Size() / 4), left;
        std::ifstream(path / "out", std::ios::binary).read(reinterpret_cast<char*>(both.data()), std::streamsize(both.size() * 4));
        // Left and right samples alternate, so every second one is taken.
        for (size_t i = 0; i < both.size(); i += 2) left.push_back(both[i]);
        return left;
    }
};

// Peak(heard, 0.9) looks at the last tenth only.
float Peak(const std::vector<float>& samples, double from = 0, double to = 1) { // parts of the whole
    float peak = 0;
    for (size_t i = size_t(from * samples.size()); i < size_t(to * samples.size()); ++i) peak = std::max(peak, std::abs(samples[i]));
    return peak;
}

float Jump(const std::vector<float>& samples) { // the largest step: a click is one
    float jump = 0;
    for (size_t i = 1; i < samples.size(); ++i) jump = std::max(jump, std::abs(samples[i] - samples[i - 1]));
    return jump;
}

// The largest step between two samples of a tone at full level.
constexpr float ToneStep = 440 * 2 * M_PI / 48000;

TEST(SoundOutput, LevelsReachWhatPlaysAndNothingClicks) {
    Listened listened;
    AudioSource& source = *listened.source;
    // 440 Hz for 0.25 seconds is 110 whole cycles, so the tone itself has no step where it loops.
    // The rate of 44100 makes the mixer convert it as well.
    source.SetSound(ToneSound(0.25, 0.5, 44100));
    source.SetLoop(true);
    source.Play();
    listened.Wait(0.5);
    Mixer::SetLevel("effects", 0.5f);
    listened.Wait(0.5);
    source.Pause();
    listened.Wait(0.2);
    source.Play();
    // Jumps within the tone while it plays, which would click if the samples were simply cut.
    source.SetPosition(0.1);
    listened.Wait(0.2);
    source.Stop();
    listened.Wait(0.2);
    std::vector<float> heard = listened.Heard();
    EXPECT_NEAR(Peak(heard), 0.5f, 0.01f);
    // Finds the last sample that isn't zero. After Stop, more than a tenth of a second has to be
    // pure silence.
    size_t last = heard.size();
    while (last && heard[last - 1] == 0) --last;
    EXPECT_GT(heard.size() - last, SoundRate / 10);
    // Without the silence, the last tenth lies in the tone played after the pause, where the level
    // of 0.5 has turned the peak of 0.5 into 0.25.
    heard.resize(last);
    EXPECT_NEAR(Peak(heard, 0.9), 0.25f, 0.01f);
    // At a peak of 0.5 the tone moves by at most about 0.029 a sample. The factor 1.3 allows about
    // 0.037, far less than a hard cut at the peak would give.
    EXPECT_LT(Jump(heard), 0.5f * ToneStep * 1.3f);
}

TEST(SoundOutput, ARecipeIsHeard) {
    Listened listened;
    EXPECT_FALSE(Sound::Synthesize("no recipe"));
    Sound sound = Sound::Synthesize("sine | 0 | 0.2 | 0.1 | 90 | A4 C5");
    // Two notes of 0.1 seconds and a fade of 0.2.
    EXPECT_NEAR(sound.Length(), 0.4, 0.001);
    listened.source->PlayOnce(sound);
    listened.Wait(0.5);
    EXPECT_GT(Peak(listened.Heard()), 0.2);
}

TEST(SoundOutput, ManyAtOnceGrowDenseButNeverHarsh) {
    Listened listened;
    Sound click = ToneSound(0.05, 0.5);
    for (int i = 0; i < 60; ++i) { // a second of them
        // Four clicks start together and last 0.05 seconds, three rounds of the loop. So about
        // twelve overlap, and their plain sum could reach 6, while the output must stay within 1.
        for (int side = 0; side < 4; ++side) listened.source->PlayOnce(click);
        listened.Wait(1 / 60.0);
    }
    listened.Wait(0.1);
    // The 0.1 seconds waited are twice the length of a click, so even the last ones are over.
    EXPECT_FALSE(listened.source->IsPlaying());
    std::vector<float> heard = listened.Heard();
    EXPECT_GT(Peak(heard), 0.8f);
    EXPECT_LE(Peak(heard), 1);
}

TEST(SoundOutput, LongOnesAreDecodedWhileTheyPlay) {
    Listened listened;
    AudioSource& source = *listened.source;
    source.SetSound(Sound::Load(listened.Write("music.wav", Tone(12, 0.5, 44100))));
    EXPECT_EQ(source.GetSound().Name(), "music");
    EXPECT_NEAR(source.Length(), 12, 0.01);
    // One second before the end, so the loop is reached without playing all twelve. These are 5280
    // whole cycles, so the tone joins its own beginning smoothly.
    source.SetPosition(11);
    source.SetLoop(true);
    // The wait below also passes over a position of exactly 0, so it ends only once the sound has
    // moved on from its start.
    source.Play();
    while (source.Position() > 10 || source.Position() == 0) listened.Wait(0.02); // The sound ends and begins again.
    source.SetLoop(false);
    // With the loop off, half a second is left and then the sound ends by itself.
    source.SetPosition(11.5);
    while (source.IsPlaying()) listened.Wait(0.02);
    std::vector<float> heard = listened.Heard();
    EXPECT_NEAR(Peak(heard), 0.5f, 0.01f);
    EXPECT_LT(Jump(heard), 0.5f * ToneStep * 1.3f);
}

// The order of the members matters: the folder must exist before the stage takes its path as
// content, and the stage before the source and the listener. The stage isn't asked for sounds, so
// time passes by its steps alone.
struct Unheard : testing::Test {
    Folder folder;
    Stage stage{{.content = folder.path.string()}};
    Ref<AudioSource> source = Object::Create("source")->Add<AudioSource>();

    struct Listener : Host {
        int ended = 0;
    };

    Listener& listener = Stage::Get<Listener>();

    Unheard() {
        source->ended.Bind(&listener, [l = &listener] { ++l->ended; });
    }

    void Pass(double seconds) {
        // Fifty steps make a second. Adding 0.5 rounds the count, so a product just below a whole
        // number loses no step.
        for (int i = 0; i < int(seconds * 50 + 0.5); ++i) stage.Step(0.02);
    }
};

TEST_F(Unheard, SoundsTakeTheirTimeAndEnd) {
    TimeStopped guard; // Sounds go on while the game's time stands still.
    source->SetSound(ToneSound(1, 0.5));
    source->Play();
    Pass(0.5);
    EXPECT_NEAR(source->Position(), 0.5, 0.03);
    source->Pause();
    // Longer than the whole sound, so a pause that let time run on would show.
    Pass(3);
    EXPECT_TRUE(source->IsPaused());
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    // Brings the position to 0.9 of 1 second; the next 0.2 pass the end.
    Pass(0.4);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(listener.ended, 0);
    Pass(0.2);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(listener.ended, 1);

    // At twice the pitch the second is over after 0.5, so 0.6 is enough.
    source->SetPitch(2);
    source->Play();
    Pass(0.6);
    EXPECT_EQ(listener.ended, 2);
    source->SetLoop(true);
    source->Play();
    // Twenty rounds at this pitch, and none of them counts as an end.
    Pass(10);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(listener.ended, 2);
    source->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    source->SetActive(true);
    // The game's time is still stopped here, so without InRealTime the volume wouldn't move.
    source->VolumeTo(0, 1).InRealTime();
    Pass(0.5);
    EXPECT_NEAR(source->volume, 0.5f, 0.05f);
}

TEST(SoundOutput, AMachineWithoutSoundOutputIsNoReasonToWait) {
    // Names a driver that doesn't exist, so no output can be opened. The ten steps below make 0.2
    // seconds, in which a sound of 0.1 has to end all the same.
    setenv("SDL_AUDIODRIVER", "none such", 1);
    Stage deaf({.sounds = true});
    Ref<AudioSource> alone = Object::Create("source")->Add<AudioSource>();
    alone->SetSound(ToneSound(0.1, 0.5));
    alone->Play();
    for (int i = 0; i < 10; ++i) deaf.Step(0.02);
    EXPECT_FALSE(alone->IsPlaying());
}

TEST_F(Unheard, LayoutsNameBuiltInSoundsAndMissingOnesAreSilence) {
    folder.Write("tap.wav", Tone(0.5, 0.5, 44100));
    folder.Write("broken.ogg", "OggS and no more");
    int lines = 0;
    Stage::Logged().Bind(&listener, [&lines] { ++lines; });
    Sound tap, same, missing, broken;
    EXPECT_TRUE(Parse("tap", tap));
    EXPECT_TRUE(Parse("tap", same));
    EXPECT_EQ(tap, same);
    EXPECT_NEAR(tap.Length(), 0.5, 0.001);
    // Asked for three times each, but the count below expects one logged line per name, not one
    // per request.
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(Parse("UI/none", missing));
        EXPECT_TRUE(Parse("broken", broken));
    }
    Pass(0.02);
    EXPECT_EQ(lines, 2);
    EXPECT_EQ(missing.Name(), "none");
    // What can't be loaded becomes a second of silence, so whoever waits for its end is still
    // told.
    EXPECT_EQ(missing.Length(), 1);
    EXPECT_EQ(broken.Length(), 1);
    source->SetSound(missing);
    source->Play();
    Pass(1.1);
    EXPECT_EQ(listener.ended, 1);
}

} // namespace
