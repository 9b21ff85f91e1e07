// Music, effects and voices: what the table, the sliders and the screens make of them.
#include "engine/input/input.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/media/music_guards.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_object.h"
#include "game/media/voice_player.h"
#include "game/phone/mobile_manager.h"
#include "tests/engine/film.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/media_files.h"
#include <fstream>
#include <gtest/gtest.h>

using namespace game;

namespace {

using enum SoundCategory;

// Checks effects, music and voices against a small sound table and a generated tone. Begin starts
// the stage, loads the table and then puts the tone under the audio ids that its rows name;
// effects are then chosen by name, and music by place and index. The sound manager holds the
// running music, the pauses and the volumes, while the current screen comes from two other
// singletons that decide what a pause leaves out. Most tests look at the sound objects; one
// measures the samples that were written.
struct GameSounds : MediaFiles {
    void Begin(bool isHeard = false) {
        MediaFiles::Begin({.content = "content", .data = folder, .sounds = isHeard});
        // Two rows share the name SE_BTN_OK, to show which one is taken. Audio ids 0 and 9 get no
        // clip. The nameless row stands before the lobby's music and must not be taken for it.
        SetTable(EDataDefine::DATA_TABLE_SOUND, {"ID", "Location", "Sub_Type", "Audio_ID", "Vol", "Loop"},
                 {{"SE_BTN_Touch", "-1", "0", "1", "", "2"},
                  {"SE_BTN_OK", "-1", "0", "2", "50", "1"},
                  {"SE_BTN_OK", "-1", "0", "3", "0", "0"},
                  {"SE_BTN_Back", "-1", "0", "0", "100", "0"},
                  {"", "1", "1", "9", "100", "1"},
                  {"lobby", "1", "1", "10", "100", "1"},
                  {"phone", "8", "1", "11", "80", "1"},
                  {"lobby at night", "1", "1", "12", "100", "1"}});
        CSoundManager::LoadSoundDataTable();
        CSoundManager::InitSoundSystem();
        // Expected levels below count from full sliders.
        for (SoundCategory category : {Background, Effect, Voice}) CSoundManager::ControlVolume(category, 100);
        Sound tone = Sound::Load(Make("tone.mkv", 0.4, false)); // The tone has half the full level.
        for (long id : {1, 2, 3}) CSoundManager::LoadAudioClip(Effect, id, tone);
        for (long id : {10, 11, 12}) CSoundManager::LoadAudioClip(Background, id, tone);
    }
};

TEST_F(GameSounds, AButtonSoundsBeforeTheTableIsDownloaded) {
    // The base class's Begin is called on purpose, as it loads no sound table. The tap must still
    // make an effect.
    MediaFiles::Begin({.content = "content", .data = folder});
    CSoundManager::InitSoundSystem();
    Input::Instance().tapSound("SE_BTN_OK");
    EXPECT_TRUE(CSoundManager::FindSoundObject(Sound::Silence(1, "touch"), Effect));
}

TEST_F(GameSounds, AnEffectSoundsOnceAndIsGone) {
    Begin();
    // The four differ in how long they live: once ends with its tone of 0.4 s, loop goes on until
    // it is freed, paused cannot reach its end, and clipless has nothing to play and is gone
    // within 0.1 s. The references turn false when their objects are gone.
    Ref<CSoundObject> once = CSoundManager::PlayEffect(SE_BTN_Touch), loop = CSoundManager::PlayEffect(SE_BTN_OK, Repeat::Loop);
    Ref<CSoundObject> paused = CSoundManager::PlayEffect(SE_BTN_Touch), clipless = CSoundManager::PlayEffect(SE_BTN_Back);
    paused->SoundPause(true);
    EXPECT_EQ(loop->GetSoundID(), 2) << "the first row of a name counts";
    Pass(0.1);
    EXPECT_TRUE(once);
    EXPECT_TRUE(loop);
    EXPECT_TRUE(paused);
    EXPECT_FALSE(clipless);
    Pass(1);
    EXPECT_FALSE(once);
    EXPECT_TRUE(loop);
    EXPECT_TRUE(paused);
    EXPECT_FALSE(CSoundManager::PlayEffect(SE_BTN_Cancel)) << "the table has no such sound";
    // Frees by audio id, here that of the looping effect. One step is passed before the reference
    // is checked.
    CSoundManager::FreeEffectSoundObjects(2);
    Pass(0.02);
    EXPECT_FALSE(loop);
    // The loop with id 2 is gone by now, so an object with this id can only come from the tap.
    Input::Instance().tapSound("SE_BTN_OK");
    EXPECT_TRUE(CSoundManager::FindSoundObject(2, Effect)) << "a button may name a sound of its own";
}

TEST_F(GameSounds, MusicGoesOnWhereThePlayerStays) {
    Begin();
    auto play = [this](SoundLocationType location) {
        CSoundManager::PlayBGMSound(location);
        Pass(0.1);
    };
    play(SoundLocationType::MAIN_LOBBY);
    Ref<CSoundObject> lobby = CSoundManager::FindSoundObject(10, Background);
    play(SoundLocationType::MAIN_LOBBY);
    // Two calls with 0.1 s after each give 0.2 s, so the second call did not start the music
    // again.
    EXPECT_NEAR(lobby->GetSoundPlayingTime(), 0.2, 0.03);
    play(SoundLocationType::MOBILE);
    EXPECT_FALSE(lobby);
    EXPECT_TRUE(CSoundManager::FindSoundObject(11, Background));
    EXPECT_TRUE(CSoundManager::IsHaveBGM());
    play(SoundLocationType::STYLING);
    EXPECT_FALSE(CSoundManager::IsHaveBGM()) << "this place has no music";

    play(SoundLocationType::MAIN_LOBBY);
    CSoundManager::PlayEffect(SE_BTN_Touch);
    // Stopping effects also changes what the next call for the same music does: it starts over and
    // stands at 0.1 s, where music that went on would stand at 0.2 s.
    CSoundManager::StopSound(Effect);
    play(SoundLocationType::MAIN_LOBBY);
    EXPECT_NEAR(CSoundManager::FindSoundObject(10, Background)->GetSoundPlayingTime(), 0.1, 0.03) << "the music begins anew";
}

TEST_F(GameSounds, AnIndexChoosesAmongTheMusicOfAPlace) {
    Begin();
    // The index counts the music of all places, without the nameless row: lobby 0, phone 1, lobby
    // at night 2. For the lobby, 1 is therefore the phone's music and 99 is no row, and neither
    // may play.
    for (int ofAnotherPlace : {1, 99}) {
        CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY, SoundSubType::BGM, ofAnotherPlace);
        EXPECT_FALSE(CSoundManager::IsHaveBGM());
    }
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY, SoundSubType::BGM, 2);
    EXPECT_EQ(CSoundManager::CurrentBGM()->GetSoundID(), 12);
    CSoundManager::PlayBGMSound(SoundLocationType::MOBILE);
    EXPECT_EQ(CSoundManager::CurrentBGMIndex(), 1);
    EXPECT_TRUE(CSoundManager::CurrentBGM()->IsSoundPlaying());
}

TEST_F(GameSounds, TheMusicUnderAFilmStaysPausedUntilTheLastGuardHasGone) {
    Begin();
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
    CSoundManager::PlayEffect(SE_BTN_OK, Repeat::Loop);
    {
        // The guard holds the music alone, so the effect goes on after the application pause.
        // Neither the end of that pause nor the end of an inner guard may release the music; only
        // the end of this scope does.
        MusicPaused film;
        CSoundManager::AllSoundPause(true);
        CSoundManager::AllSoundPause(false);
        EXPECT_TRUE(CSoundManager::IsPause(Background)) << "after an application pause";
        EXPECT_FALSE(CSoundManager::IsPause(Effect));
        { MusicPaused effect; }
        EXPECT_TRUE(CSoundManager::IsPause(Background)) << "after a second guard";
    }
    EXPECT_FALSE(CSoundManager::IsPause(Background));
}

TEST_F(GameSounds, TheMusicIsSilentWhileAVoiceIsHeard) {
    Begin();
    MakeVoice(1, 0.5);
    CSoundManager::PlayBGMSound(SoundLocationType::MOBILE);
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MOBILE;
    CMobileManager::Instance().CurrentUIType = MOBILE_UI_TYPE::SMS;
    auto isSilent = [] { return CSoundManager::CurrentBGM()->IsPause(); };
    Ref<VoicePlayer> voice = CSoundManager::PlayMobileSound(1);
    Pass(0.3);
    EXPECT_TRUE(isSilent());
    CSoundManager::AllSoundPause(true);
    // The general resume must leave the music alone while the voice still holds it back.
    CSoundManager::AllSoundPause(false);
    CSoundManager::GameSoundPause(false);
    EXPECT_TRUE(isSilent()) << "after an application pause";
    voice->PlayPause(false);
    // The voice lasts 0.5 s, so it ends within this second and gives the music back.
    Pass(1);
    EXPECT_FALSE(isSilent());
}

TEST_F(GameSounds, OnSomeScreensOnlyAPartGoesOnAfterAPause) {
    Begin();
    CSoundManager::PlayBGMSound(SoundLocationType::MOBILE);
    CSoundManager::PlayEffect(SE_BTN_OK, Repeat::Loop);
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MOBILE;
    // On both screens a pause leaves voices out. On the way back SMS keeps the effects paused
    // while CALL lets them go on. CALL comes second, so it also has to release the effect that SMS
    // left paused.
    for (MOBILE_UI_TYPE screen : {MOBILE_UI_TYPE::SMS, MOBILE_UI_TYPE::CALL}) {
        CMobileManager::Instance().CurrentUIType = screen;
        CSoundManager::AllSoundPause(true);
        EXPECT_TRUE(CSoundManager::IsPause(Background));
        EXPECT_TRUE(CSoundManager::IsPause(Effect));
        EXPECT_FALSE(CSoundManager::IsPause(Voice));
        CSoundManager::AllSoundPause(false);
        EXPECT_FALSE(CSoundManager::IsPause(Background));
        EXPECT_EQ(CSoundManager::IsPause(Effect), screen == MOBILE_UI_TYPE::SMS);
    }
}

// Measured in what SDL's disk driver writes.
TEST_F(GameSounds, AllFollowTheSlidersWhileTheySound) {
    std::string output = folder + "/out";
    // SDL reads these variables when it opens the audio device, so they must be set before Begin.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", output.c_str(), 1);
    unsetenv("SDL_DISKAUDIODELAY");
    Begin(true);
    auto written = [&] { return std::filesystem::file_size(output); };

    struct Part {
        const char* Name;
        size_t From, To;
        float Peak;
    };

    std::vector<Part> parts;
    auto listen = [&](const char* name, float peak) {
        auto wait = [&](double seconds) {
            // One frame is 8 bytes, two channels of 32-bit floats, so 0.2 s at 48,000 frames are
            // 76,800 bytes. The file grows in real time, so the loop sleeps and steps until it is
            // long enough.
            for (size_t end = written() + size_t(seconds * 48000) * 8; written() < end; stage->Step(0.02))
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
        };
        wait(0.2); // The output still holds earlier sound.
        size_t from = written();
        wait(0.2);
        parts.push_back({name, from, written(), peak});
    };

    // The tone's peak is 0.5, so a slider at 60 gives 0.3 and one at 20 gives 0.1.
    CSoundManager::ControlVolume(Background, 60);
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
    listen("music at 60", 0.3f);
    CSoundManager::ControlVolume(Background, 20);
    listen("music at 20", 0.1f);
    CSoundManager::StopSound(Background);
    // Slider and table multiply: 0.5 for the tone, 0.5 for the table and 0.8 for the slider give
    // 0.2. At 40 it is 0.1.
    CSoundManager::ControlVolume(Effect, 80);
    CSoundManager::PlayEffect(SE_BTN_OK, Repeat::Loop); // The table plays this effect at 50.
    listen("effect at 80", 0.2f);
    CSoundManager::ControlVolume(Effect, 40);
    listen("effect at 40", 0.1f);
    CSoundManager::StopSound(Effect);
    CSoundManager::ControlVolume(Voice, 50);
    // Long enough to sound through both measurements, which take 0.8 s together.
    MakeVoice(77, 5);
    Ref<VoicePlayer> voice = CSoundManager::PlayMobileSound(77);
    while (voice->GetPlayerStatus() != MEDIA_VOICE_EVENT::EVENT_PLAYBACK_STARTED) Pass(0.02);
    listen("voice at 50", 0.25f);
    CSoundManager::ControlVolume(Voice, 10);
    listen("voice at 10", 0.05f);
    // Ends the stage, and with it the sound output, before the file is measured and read.
    stage.reset();
    unsetenv("SDL_AUDIODRIVER");

    std::vector<float> heard(written() / 4);
    std::ifstream(output, std::ios::binary).read(reinterpret_cast<char*>(heard.data()), std::streamsize(heard.size() * 4));
    for (const Part& part : parts) {
        float peak = 0;
        // From and To are offsets in bytes; divided by 4 they index the float samples of both
        // channels.
        for (size_t i = part.From / 4; i < part.To / 4; ++i) peak = std::max(peak, std::abs(heard[i]));
        EXPECT_NEAR(peak, part.Peak, 0.01f) << part.Name;
    }
}

struct Heard : Host {
    int ends = 0, captions = 0;
    long next = 0;

    void OnEnd() {
        ++ends;
        // next is cleared before the new voice starts, so the chain ends after one follower. The
        // same callback is passed on, so the follower's end is counted too.
        if (next) CSoundManager::PlayMobileSound(std::exchange(next, 0), {this, &Heard::OnEnd});
    }

    void OnCaption() { ++captions; }
};

TEST_F(GameSounds, VoicesFollowOneAnother) {
    Begin();
    MakeVoice(1, 0.5);
    MakeVoice(2, 0.5);
    Heard& heard = Stage::Get<Heard>();
    heard.next = 2;
    Ref<VoicePlayer> voice = CSoundManager::PlayMobileSound(1, {&heard, &Heard::OnEnd});
    Pass(0.4);
    EXPECT_TRUE(voice->IsPlaying());
    // No music has been started, so a voice alone counts as music here.
    EXPECT_TRUE(CSoundManager::IsHaveBGM());
    EXPECT_NEAR(voice->GetTotalTime(), 500, 50);
    CSoundManager::AllSoundPause(true);
    EXPECT_TRUE(voice->IsPause());
    EXPECT_TRUE(CSoundManager::IsPause(Background));
    // Far longer than the 0.1 s left of the voice, so an end heard now would mean that the pause
    // did not hold it.
    Pass(2);
    EXPECT_EQ(heard.ends, 0);
    CSoundManager::AllSoundPause(false);
    // The first voice needs about 0.1 s to end. Its callback starts the second, which lasts 0.5 s
    // and is still playing when the 0.6 s are over.
    Pass(0.6);
    EXPECT_EQ(heard.ends, 1);
    // The same player has taken up the next voice; no second one was made for it.
    EXPECT_EQ(voice->CurrentResourceId(), 2);
    EXPECT_TRUE(voice->IsPlaying());
    Pass(1);
    EXPECT_EQ(heard.ends, 2);
    EXPECT_FALSE(voice->IsPlaying());
    EXPECT_EQ(voice->GetPlayerStatus(), MEDIA_VOICE_EVENT::EVENT_STOPPED);
    CSoundManager::PlayMobileSound(1);
    Pass(1);
    EXPECT_TRUE(voice->IsPlaying()) << "nobody waits for this voice, so nobody closes it";
    EXPECT_EQ(voice->GetPlayerStatus(), MEDIA_VOICE_EVENT::EVENT_STOPPED);
    // Starting music removes the player that was left open.
    CSoundManager::PlayBGMSound(SoundLocationType::MAIN_LOBBY);
    Pass(0.02);
    EXPECT_FALSE(voice);
}

TEST_F(GameSounds, AVoicePausedBeforeItsStartWaitsAndGoesOn) {
    Begin();
    MakeVoice(1, 0.3);
    // In the first round the pause comes straight after the request, in the second only once the
    // voice reports that it is playing.
    for (bool waitsForTheFile : {false, true}) {
        Heard heard;
        Ref<VoicePlayer> voice = CSoundManager::PlayMobileSound(1, {&heard, &Heard::OnEnd});
        while (waitsForTheFile && !voice->IsPlaying()) stage->Step(0.02);
        voice->PlayPause(true);
        Pass(1);
        // A whole second passes over a voice of 0.3 s, so the pause must have held it before its
        // end.
        EXPECT_EQ(heard.ends, 0);
        voice->PlayPause(false);
        Pass(1);
        EXPECT_EQ(heard.ends, 1);
    }
}

TEST_F(GameSounds, TheWordsOfAVoiceComeOnce) {
    Begin();
    MakeVoice(1, 0.3);
    Heard& heard = Stage::Get<Heard>();
    for (int voices = 1; voices <= 2; ++voices) {
        CSoundManager::PlayMobileSound(1)->ShowCaption({&heard, &Heard::OnCaption});
        // The words do not come at once: right after the request only those of the earlier voices
        // have been counted. After two voices the count is 2, so the second did not call the first
        // one's callback again.
        EXPECT_EQ(heard.captions, voices - 1);
        Pass(1);
        EXPECT_EQ(heard.captions, voices);
    }
}

TEST_F(GameSounds, EveryPercentReachesTheVoiceAsItIs) {
    Begin();
    Ref<VoicePlayer> voice = CSoundManager::GetVoicePlayer();
    for (int percent = 1; percent <= 100; ++percent) {
        // Going through 0 makes every percent a real change, so a value left from the round before
        // cannot pass.
        CSoundManager::ControlVolume(Voice, 0);
        CSoundManager::ControlVolume(Voice, float(percent));
        // The comparison is exact because a way through a fraction could lose one: in double
        // arithmetic 0.29 * 100 lies just below 29 and would be cut to 28.
        EXPECT_EQ(voice->GetObject().InChildren<MediaPlayer>()->volume, percent);
    }
}

} // namespace
