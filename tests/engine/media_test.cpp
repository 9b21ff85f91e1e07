// Film and voice files: their events, their time and their pictures.
#include "engine/media/decoder.h"
#include "engine/media/media_player.h"
#include "engine/media/mixer.h"
#include "tests/engine/film.h"
#include "tests/engine/pictures.h"
#include "tests/temp_folder.h"
#include <chrono>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <thread>

using namespace engine;

namespace {

// Begin builds a stage with a player and a listener that notes its news. A test then opens a film,
// lets time go by with Pass and compares the events with Took.
struct Films : testing::Test {
    struct Listener : Host {
        std::string heard;
        int pictures = 0;

        void OnNews(MediaNews news) {
            heard += NameOf(NamesOf(news.event), long(news.event));
            if (news.error != MediaError::None) heard += std::string("(") + NameOf(NamesOf(news.error), long(news.error)) + ")";
            heard += " ";
        }
    };

    // Declared before the stage, so the folder is removed only after the stage and its player are
    // gone.
    TempFolder temp;
    std::filesystem::path folder = temp.folder;
    std::optional<Stage> stage;
    Ref<MediaPlayer> player;
    Listener* listener = nullptr;

    Films() { Begin({.content = folder.string(), .data = folder.string()}); }

    // A test can call this again for a stage with other settings. Listener and player belong to
    // the old stage, so both are fetched anew and bound again.
    void Begin(StageSettings settings) {
        stage.reset();
        stage.emplace(settings);
        listener = &Stage::Get<Listener>();
        player = Object::Create("film")->Add<MediaPlayer>();
        player->happened.Bind(listener, &Listener::OnNews);
        player->picture.BindChanges(listener, [l = listener] { ++l->pictures; });
    }

    std::string Make(const char* name, double seconds, bool hasPicture = true, bool hasSound = true) {
        FilmMaker(folder / name, seconds, hasPicture, hasSound);
        return name;
    }

    // Reading empties the text, so each check sees only the events since the one before.
    std::string Took() { return std::exchange(listener->heard, ""); }

    void Pass(double seconds) { // as fast as it goes: the clock stands still while a decode is under way
        // Only idle steps count, so Pass(0.1) makes five steps of 0.02 however long decoding
        // takes. The 0.001 absorbs rounding, which could otherwise add a sixth.
        for (double passed = 0; passed < seconds - 0.001;) {
            bool busy = Stage::IsBusy();
            if (busy) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage->Step(busy ? 0 : 0.02);
            passed += busy ? 0 : 0.02;
        }
    }
};

TEST_F(Films, TakeTheirTimeAndTellWhatHappens) {
    player->Open(MediaPlace::Data, Make("film.mkv", 2));
    // Open itself reports nothing; the news arrives during later steps.
    EXPECT_EQ(Took(), "");
    Pass(1);
    EXPECT_EQ(Took(), "DataKnown Ready Started ");
    EXPECT_NEAR(player->Length(), 2000, 50);
    EXPECT_NEAR(player->Position(), 1000, 100);
    // The films have 25 pictures a second, so one second shows about 25 and the whole film about
    // 50.
    EXPECT_NEAR(listener->pictures, 25, 3);
    const Sprite& picture = player->picture;
    EXPECT_TRUE(picture.Size() == (Vec2{32, 32}));
    player->Pause();
    Pass(5);
    EXPECT_NEAR(player->Position(), 1000, 100);
    player->Play();
    Pass(1.2);
    EXPECT_EQ(Took(), "Paused Finished ");
    EXPECT_NEAR(listener->pictures, 50, 2);
    player->Play(); // The film begins anew.
    Pass(0.5);
    player->SetActive(false);
    // The film stands at 0.5 s while the player is inactive. If these 5 seconds counted, it would
    // finish; as it is, it reaches only 1.5 s of 2.
    Pass(5);
    player->SetActive(true);
    Pass(1);
    EXPECT_EQ(Took(), "Started ");
    player->Close();
    EXPECT_EQ(Took(), "Stopped ");
    EXPECT_FALSE(picture);
}

TEST_F(Films, PicturesAndSoundStandWhereTheyWereMade) {
    std::string path = folder / Make("film.mkv", 2);
    std::atomic<bool> abandoned = false;
    Decoder pictures({path}, Track::Picture, abandoned), sound({path}, Track::Sound, abandoned);
    MediaPiece picture, tone;
    // The places go forwards and then back, so a decoder must also be able to return to an earlier
    // time.
    for (double from : {0.0, 1.51, 0.3}) {
        pictures.Seek(from);
        sound.Seek(from);
        ASSERT_TRUE(pictures.Next(picture));
        ASSERT_TRUE(sound.Next(tone));
        // The picture must be the one on show at "from", not the next one to begin. At 1.51 that
        // is the picture from 1.48 to 1.52.
        EXPECT_TRUE(picture.time <= from) << picture.time;
        EXPECT_TRUE(picture.time + picture.length > from) << picture.time;
        // The film brightens evenly from 0 to 255 over its 2 seconds: the picture of 1.48 s has
        // about 189.
        EXPECT_NEAR(picture.pixels.rgba[0], 255 * picture.time / 2, 6);
        EXPECT_NEAR(tone.time, from, 0.001);
        // Both channels alternate, so entry 20 belongs to moment 10 of the sound. The tone is a
        // sine of 440 Hz that reaches 0.5.
        EXPECT_NEAR(tone.samples[20], 0.5 * std::sin((from + 10.0 / SoundRate) * 440 * 2 * M_PI), 0.03);
    }
}

TEST_F(Films, PicturesHaveTheColoursAndTheShapeThatTheFileStates) {
    auto firstPicture = [this](const char* name, FilmOptions options) {
        FilmMaker(folder / name, 1, true, false, options);
        std::atomic<bool> abandoned = false;
        MediaPiece piece;
        Decoder({folder / name}, Track::Picture, abandoned).Next(piece);
        return piece.pixels;
    };
    Pixels red = firstPicture("red.mkv", {.isRed709 = true});
    EXPECT_NEAR(red.rgba[0], 224, 4);
    EXPECT_NEAR(red.rgba[1], 32, 4);

    Pixels turned = firstPicture("turned.mp4", {.pixelWidth = 2, .isTurned = true});
    // The 32 by 32 picture has pixels twice as wide as high, which makes 64 by 32, and the quarter
    // turn makes that 32 by 64. The width is asserted because the index below relies on it.
    ASSERT_EQ(turned.width, 32);
    EXPECT_EQ(turned.height, 64);
    EXPECT_LT(turned.rgba[0], 20);
    EXPECT_GT(turned.rgba[31 * 4], 235) << "what was stored on top is at the right";
}

TEST_F(Films, SeekLoopAndSoundAlone) {
    player->Open(MediaPlace::Data, Make("film.mkv", 2), false);
    Pass(0.5);
    EXPECT_EQ(Took(), "DataKnown Ready ");
    EXPECT_EQ(listener->pictures, 1) << "a waiting player shows its first picture";
    player->Seek(1500);
    Pass(0.2);
    EXPECT_EQ(listener->pictures, 2);
    player->Play();
    Pass(0.6);
    EXPECT_EQ(Took(), "Started Finished ");
    // From 1500 to the end is half a second, about 12 pictures, on top of the 2 already shown.
    EXPECT_NEAR(listener->pictures, 2 + 12, 2);
    player->loop = true;
    player->Rewind(true);
    // Seven seconds pass the end of the 2-second film three times, and a loop reports neither
    // Finished nor a new Started.
    Pass(7);
    EXPECT_EQ(Took(), "Started ");

    player->loop = false;
    player->Open(MediaPlace::StreamingAssets, Make("voice.mka", 1, false));
    Pass(0.9);
    // Opening another file ends the one still open, hence Stopped comes first.
    EXPECT_EQ(Took(), "Stopped DataKnown Ready Started ");
    Pass(0.3);
    EXPECT_EQ(Took(), "Finished ");
}

TEST_F(Films, WhateverIsWrongGivesTheErrorLater) {
    std::ofstream(folder / "text.mp4") << "no film";
    Make("film.mkv", 1);
    std::filesystem::create_directories(folder / "below");
    // film.mkv does exist, so "below/../film.mkv" is refused for its way through "..", not because
    // nothing is there.
    for (const char* path : {"none.mp4", "text.mp4", "", "below/../film.mkv", "/etc/hostname", "below\\film.mkv", "below"}) {
        player->Open(MediaPlace::Data, path);
        EXPECT_EQ(Took(), "");
        Pass(0.1);
        EXPECT_EQ(Took(), "Error(LoadFailed) ") << path;
        EXPECT_FALSE(player->IsOpen());
    }
    player->Open(MediaPlace::Address, (folder / "film.mkv").string());
    Pass(0.1);
    EXPECT_EQ(Took(), "DataKnown Ready Started ");

    // Nobody writes into this pipe, so opening it would take for ever.
    std::string pipe = folder / "pipe";
    mkfifo(pipe.c_str(), 0600);
    // The stage's clock stands still while the opening is under way, so patience must run out in
    // real time. Pass keeps stepping by 0 until the player gives up.
    player->patience = 0.3f;
    player->Open(MediaPlace::Address, pipe);
    Pass(0.02);
    EXPECT_EQ(Took(), "Stopped Error(LoadFailed) ");
    // Opening the pipe for writing releases the reader that still waits for it.
    std::ofstream(pipe) << "at last";
}

TEST_F(Films, AFileThatBreaksOffGivesTheError) {
    for (std::string name : {"film.mp4", "film.mkv"}) {
        Make(name.c_str(), 10, true, name == "film.mkv");
        // Two thirds of 10 seconds remain, so playing starts normally and meets the break long
        // before the 11 seconds are over. Finished must not be reported.
        std::filesystem::resize_file(folder / name, std::filesystem::file_size(folder / name) * 2 / 3);
        player->Open(MediaPlace::Data, name);
        Pass(11);
        EXPECT_EQ(Took(), "DataKnown Ready Started Error(DecodeFailed) ") << name;
    }
}

TEST_F(Films, ASoundTrackShorterThanItsFilmIsNoError) {
    FilmMaker(folder / "film.mkv", 3, true, true, {.soundUntil = 1});
    player->Open(MediaPlace::Data, "film.mkv");
    Pass(4);
    EXPECT_EQ(Took(), "DataKnown Ready Started Finished ");
}

TEST_F(Films, AGapInTheSoundSkipsNoPictures) {
    // SDL picks its audio driver from the environment, so this must be set before Begin starts a
    // stage with sound.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Begin({.data = folder.string(), .sounds = true});
    FilmMaker(folder / "film.mkv", 2, true, true, {.gapFrom = 0.2, .gapUntil = 1.8});
    player->Open(MediaPlace::Data, "film.mkv");
    auto start = std::chrono::steady_clock::now();
    // Sound runs by the real clock, so the loop waits 20 ms for each step instead of using Pass.
    while (player->IsOpen() && !listener->heard.ends_with("Finished ")) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        stage->Step(0.02);
    }
    // Without its gap the sound lasts only 0.4 s. A film that skipped over the gap would end far
    // too early.
    EXPECT_GT(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), 1.7);
    EXPECT_EQ(Took(), "DataKnown Ready Started Finished ");
}

TEST_F(Films, SoundLeadsWhereItIsHeard) {
    // This driver writes the sound into a file instead of playing it, so the test can examine what
    // would be heard.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", (folder / "out").c_str(), 1);
    unsetenv("SDL_DISKAUDIODELAY");
    Begin({.data = folder.string(), .sounds = true});
    player->Open(MediaPlace::Data, Make("film.mkv", 1));
    player->SetVolume(50);
    auto start = std::chrono::steady_clock::now();
    while (!listener->heard.ends_with("Finished ")) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        stage->Step(0.019); // Real clocks differ a little, too.
    }
    EXPECT_GT(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), 0.9);
    EXPECT_EQ(Took(), "DataKnown Ready Started Finished ");
    // The stage must end before the file is read, so that the sound device is closed and
    // everything is written.
    stage.reset();
    std::vector<float> heard(std::filesystem::file_size(folder / "out") / 4);
    std::ifstream(folder / "out", std::ios::binary).read(reinterpret_cast<char*>(heard.data()), std::streamsize(heard.size() * 4));
    // The tone reaches 0.5, and volume 50 halves it to 0.25.
    EXPECT_NEAR(*std::max_element(heard.begin(), heard.end()), 0.25f, 0.01f);
    // One second in two channels gives 2 * SoundRate values. The tolerance covers the zeros within
    // the sine and uneven edges.
    EXPECT_NEAR(std::count_if(heard.begin(), heard.end(), [](float s) { return s != 0; }), 2 * SoundRate, SoundRate / 10);
}

TEST_F(Films, TheStagesTimeLeadsWhereThereIsNoSound) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Begin({.data = folder.string(), .sounds = true});
    FilmMaker(folder / "film.mkv", 5, true, true, {.soundFrom = 2, .soundUntil = 3});
    player->Open(MediaPlace::Data, "film.mkv");
    Pass(1);
    // Pass runs faster than real time, and the sound begins only at 2 s, so the position must
    // follow the steps here. After the Seek the same holds behind the sound's end: 3500 + 1000 =
    // 4500.
    EXPECT_NEAR(player->Position(), 1000, 100);
    player->Seek(3500);
    Pass(1);
    EXPECT_NEAR(player->Position(), 4500, 100);
}

// GoogleTest wants one fixture class for each suite, and this test needs the drawing stage in
// place of the one in Films.
struct FilmsSeen : Pictures {};

TEST_F(FilmsSeen, ARawImageShowsThePresentPictureInPlaceOfItsOwn) {
    TempFolder temp;
    std::string path = temp.folder + "/seen.mkv";
    FilmMaker(path, 2, true, false);
    Ref<RawImage> image = Add<RawImage>({-100, -100, 200, 200}, 0x00FF00);
    stage.Step();
    EXPECT_TRUE(At({0, 0}) == Color(0x00FF00));
    // White leaves the film's own colours unchanged, and it is what must show again after Close.
    image->SetColor(0xFFFFFF);
    auto player = Object::Create("film")->Add<MediaPlayer>([image, path](MediaPlayer& player) {
        player.display = image;
        player.place = MediaPlace::Address;
        player.path = path;
        player.opensItself = true;
    });
    const Sprite& picture = player->picture;
    for (int half = 0; half <= 1; ++half) {
        do {
            stage.Step(Stage::IsBusy() ? 0 : 0.02);
        } while (!picture || player->Position() < half * 1000);
        // The film brightens from 0 to 255 in 2 seconds, so it is dark at the start and near 127
        // after one.
        EXPECT_NEAR(At({0, 0}).g, 127 * half, 8);
    }
    player->Close();
    stage.Step();
    EXPECT_TRUE(At({0, 0}) == Color(0xFFFFFF));
}

} // namespace
