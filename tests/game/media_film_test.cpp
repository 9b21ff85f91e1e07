// Films: their buttons, subtitles and callbacks, and what becomes of those that cannot be played.
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/media/sound_manager.h"
#include "game/media/video_controller_common.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/media_files.h"

using namespace game;

namespace {

// Plays short generated films in the game's video player and checks what callers, buttons, toggles
// and captions make of them. The fixture's constructor starts the stage, copies the player and
// makes a film of two seconds; a request then hooks its start and finish to a recorder. The tests
// move time with Pass, which does not count decoding, and take the recorded words between their
// checks. A film that cannot be played brings an alert, and the request finishes only when that
// alert is gone.
struct Calls : Host { // of the callbacks of a request
    std::string heard;
    // This player shows the film once more at its end.
    Ref<VideoPlayer_Common> again;

    void OnStart() { heard += "start "; }

    void OnFinish() {
        heard += "finish ";
        // The reference is emptied before Play, so the film is repeated only once. The new request
        // has no callbacks, so its beginning and end are not recorded.
        if (Ref<VideoPlayer_Common> player = std::exchange(again, nullptr))
            player->Play({.VideoPath = "film.mkv", .FileLocation = MediaPlace::Data});
    }

    void OnBack() { heard += "back "; }
};

struct GameFilms : MediaFiles {
    Ref<VideoPlayer_Common> player;
    Calls* calls = nullptr;
    using Data = VideoPlayer_Common::Data;

    GameFilms() {
        // The stage must exist before the recorder is fetched from it.
        Begin({.content = "content", .data = folder});
        calls = &Stage::Get<Calls>();
        Template::Load("static_canvas")->Copy();
        player = Template::Load("UI/Common/Prefabs/VideoPlayer")->Copy()->Get<VideoPlayer_Common>();
        Make("film.mkv", 2);
    }

    // OnBack stays empty; a test that wants it sets it itself.
    Data Request(const std::string& path = "film.mkv") {
        Data request{.VideoPath = path, .UseController = true, .FileLocation = MediaPlace::Data};
        request.OnStart = {calls, &Calls::OnStart};
        request.OnFinish = {calls, &Calls::OnFinish};
        return request;
    }

    Ref<Object> Part(const char* path) { return player->Control()->GetObject().Find(path); }

    // The buttons vanish by their group's alpha, so asking whether the object is active would not
    // tell.
    bool HasButtons() { return Part("Controls")->Get<Group>()->alpha > 0; }

    void Tap() {
        Input::Down(0, {0, 300});
        Input::Up(0, {0, 300});
        stage->Step();
    }

    // Empties the record as well, so each check sees only what came since the one before.
    std::string Took() { return std::exchange(calls->heard, ""); }
};

TEST_F(GameFilms, TellOnceOfTheirBeginningAndTheirEnd) {
    for (int time = 0; time < 2; ++time) { // a second film does not tell the first one's callers
        player->Play(Request());
        Pass(0.5);
        EXPECT_EQ(Took(), "start ");
        EXPECT_EQ(Part("Controls/Bottom/Progress/Now")->Get<Text>()->GetText(), "00:00");
        EXPECT_EQ(Part("Controls/Bottom/Progress/Total")->Get<Text>()->GetText(), "00:02");
        Pass(2);
        EXPECT_EQ(Took(), "finish ");
        EXPECT_FALSE(player->GetMediaPlayer()->IsOpen());
    }
    calls->again = player;
    player->Play(Request());
    // The first showing ends after 2 s and the recorder starts the second from within OnFinish.
    // After 3 s that one is about half through, so it must still be playing.
    Pass(3);
    EXPECT_EQ(Took(), "start finish ");
    EXPECT_TRUE(player->GetMediaPlayer()->IsPlaying());

    Data request = Request();
    request.OnBack = {calls, &Calls::OnBack};
    player->Play(request);
    Pass(0.5);
    // Going back calls OnBack alone; the film does not report a finish as well.
    Part("Controls/Top/Back")->Get<Button>()->Click();
    request.OnBack = {};
    player->Play(request);
    // No time has passed since Play, so this film has not reported a start. The second click must
    // not bring a second finish.
    Part("Controls/Skip")->Get<Button>()->Click();
    Part("Controls/Skip")->Get<Button>()->Click();
    EXPECT_EQ(Took(), "start back finish ") << "skipping finishes the film";
}

TEST_F(GameFilms, MayBeSeenAgainAtTheirEnd) {
    Data request = Request();
    // With the end screen, reaching the end does not finish the request. Rewind starts the film
    // again, which is why two starts are heard in a row, and only Next brings the finish.
    request.UseEndUI = true;
    player->Play(request);
    Pass(2.5);
    // It must not bring the buttons up over the end screen.
    Tap(); // The tap is beside the buttons.
    EXPECT_TRUE(Part("End")->IsActive());
    EXPECT_FALSE(HasButtons());
    Part("End/Buttons/Rewind")->Get<Button>()->Click();
    Pass(1);
    EXPECT_FALSE(Part("End")->IsActive());
    EXPECT_TRUE(player->GetMediaPlayer()->IsPlaying());
    EXPECT_EQ(Took(), "start start ");
    Pass(2);
    Part("End/Buttons/Next")->Get<Button>()->Click();
    EXPECT_EQ(Took(), "finish ");
}

TEST_F(GameFilms, TheirButtonsComeAndGo) {
    Make("long.mkv", 20);
    player->Play(Request("long.mkv"));
    Pass(4.5);
    EXPECT_TRUE(HasButtons());
    Part("Controls/Bottom/Buttons/Mute")->Get<Toggle>()->SetOn(true);
    // Using a button starts the wait anew: 9 s after the beginning the buttons are still there, as
    // only 4.5 s have passed since the toggle. One second later, at 5.5 s, they are gone.
    Pass(4.5);
    EXPECT_TRUE(HasButtons()) << "the buttons stay while the player uses them";
    Pass(1);
    EXPECT_FALSE(HasButtons());
    // They are hidden now, so the taps show, hide and show them. The last one leaves them visible,
    // and after 5.1 s they go without a tap.
    for (bool expected : {true, false, true}) {
        Tap();
        EXPECT_EQ(HasButtons(), expected);
    }
    Pass(5.1);
    EXPECT_FALSE(HasButtons());
    Tap(); // They have hidden by themselves since the last tap.
    Pass(5.1);
    EXPECT_TRUE(HasButtons()) << "now they stay until they are used";
    // This use ends their stay and the usual wait applies again.
    Part("Controls/Bottom/Buttons/Mute")->Get<Toggle>()->SetOn(false);
    Pass(5.1);
    EXPECT_FALSE(HasButtons());
}

TEST_F(GameFilms, ATapDoesNothingWhereTheControllerIsNotAllowed) {
    Data request = Request();
    request.UseController = false;
    player->Play(request);
    Pass(0.5);
    Tap();
    // The group that holds the skip button must stay visible, so the tap may not hide it.
    EXPECT_TRUE(HasButtons()) << "the skip button stays";
}

TEST_F(GameFilms, GoWhereTheirBarStands) {
    Make("long.mkv", 20);
    player->Play(Request("long.mkv"));
    Pass(0.5);
    Ref<Slider> bar = Part("Controls/Bottom/Progress/SeekBar")->Get<Slider>();
    // On a film of 20 s, 0.5 means 10 s. 0.53 would be 10.6 s, which is too close to the present
    // place, so the film stays at 10 s. 0.6 goes to 12 s.
    for (auto [value, second] : {std::pair(0.5f, 10.0), {0.53f, 10.0}, {0.6f, 12.0}}) { // what is that near is no other place
        bar->SetValue(value);
        player->Control()->Seek();
        EXPECT_NEAR(player->GetMediaPlayer()->Position() / 1000, second, 0.05);
    }
}

TEST_F(GameFilms, GoOnAfterAPauseAsTheyWere) {
    // This toggle is on while the film is paused.
    Ref<Toggle> pause = player->Control()->BtnPlay();
    auto isPlaying = [this] { return player->GetMediaPlayer()->IsPlaying(); };
    Data request = Request();
    request.UseSimpleBack = true;
    player->Play(request);
    // A pause that comes and goes during loading must leave no trace: the film starts by itself
    // when it is ready.
    player->SetPaused(true); // The film is still loading.
    player->SetPaused(false);
    Pass(0.5);
    EXPECT_TRUE(isPlaying());
    EXPECT_FALSE(pause->isOn);
    player->SetPaused(true);
    EXPECT_FALSE(isPlaying());
    player->SetPaused(false);
    EXPECT_TRUE(isPlaying());

    request.UseSimpleBack = false;
    player->Play(request);
    Pass(0.5);
    player->SetPaused(true);
    player->SetPaused(false);
    EXPECT_FALSE(isPlaying()) << "with all its buttons, the film waits for the player";
    EXPECT_TRUE(pause->isOn);
    // Here only the toggle sets the film going again; SetPaused(false) has left it paused.
    pause->SetOn(false);
    EXPECT_TRUE(isPlaying());
}

TEST_F(GameFilms, ThePlayToggleShowsWhatTheMediaPlayerDoes) {
    player->Play(Request());
    Pass(0.3);
    for (int time = 0; time < 2; ++time) {
        player->SetPaused(true);
        EXPECT_TRUE(player->GetMediaPlayer()->IsPaused());
        EXPECT_TRUE(player->Control()->BtnPlay()->isOn);
        // Goes past the controller and straight to the media player, so the toggle can only follow
        // by watching it. The second round shows that it does so more than once.
        player->GetMediaPlayer()->Play();
        Pass(0.1);
        EXPECT_FALSE(player->Control()->BtnPlay()->isOn);
    }
}

TEST_F(GameFilms, ResumeDoesNotRestartAFinishedFilm) {
    // This player has no controls and no end screen, so nothing but the player itself decides what
    // a resume does after the end. A restart would be heard as a second start.
    const char* bare = R"(<Object name="Film"><VideoPlayer_Common/><MediaPlayer/><RawImage name="Picture"/></Object>)";
    player = Template::Read(bare, "film")->Copy()->Get<VideoPlayer_Common>();
    Data request = Request();
    request.IsAutoPlay = true;
    player->Play(request);
    Pass(2.5);
    player->SetPaused(true);
    player->SetPaused(false);
    Pass(2.5);
    EXPECT_EQ(Took(), "start finish ");
}

TEST_F(GameFilms, TurnByAQuarterAndBack) {
    Ref<Object> box = player->GetObject().FindDeep("Player");
    Data request = Request();
    request.DefaultRotation = VideoPlayer_Common::Rotations::LANDSCAPE;
    // The second request must set the angle and not add to it, or the box would stand at -180 with
    // its sides exchanged once more.
    for (int time = 0; time < 2; ++time) {
        player->Play(request);
        EXPECT_EQ(box->GetPlacement().angles.z, -90);
        EXPECT_TRUE(box->GetSize() == (Vec2{1920, 1080}));
    }
    Part("Controls/Bottom/Buttons/Rotate")->Get<Button>()->Click();
    EXPECT_EQ(box->GetPlacement().angles.z, 0);
    EXPECT_TRUE(box->GetSize() == (Vec2{1080, 1920}));
}

TEST_F(GameFilms, SubtitlesFollowTheClock) {
    auto line = [](const char* text, const char* times) {
        CSrtData made{.text = text};
        EXPECT_TRUE(made.SetTimes(times));
        return made;
    };
    // 00:01:02,500 is 62 s and 500 ms, so 62,500. The second text lacks the hours in its start,
    // which becomes 0, while its end is still read and the part after the second slash is ignored.
    CSrtData late = line("", "00:01:02,500/00:01:04,000"), wrong = line("", "01:02,500/00:00:04,000/x");
    EXPECT_EQ(late.timeStartMs, 62500);
    EXPECT_EQ(late.timeEndMs, 64000);
    EXPECT_EQ(wrong.timeStartMs, 0);
    EXPECT_EQ(wrong.timeEndMs, 4000);
    // 597 hours are 2,149,200,000 ms, just above the 2,147,483,647 an int can hold. Wrapped round,
    // the time would be negative and the line would come first.
    EXPECT_GT(line("", "597:00:00,000/0").timeStartMs, late.timeEndMs) << "a time beyond an int stays late";
    // Without a slash there is no end time, and the text is refused.
    EXPECT_FALSE(late.SetTimes("00:00:04,000"));

    Ref<VideoCaption> caption = Part("Caption")->Get<VideoCaption>();
    // The third line lies wholly within the second, from 2500 to 3000, and must not replace it.
    // The font tag becomes a color tag, and the underline is dropped.
    caption->SetLines(std::make_shared<const std::vector<CSrtData>>(
        std::vector{line("<font color=\"#FF0000\">one</font>", "00:00:00,000/00:00:02,000"),
                    line("<u>two</u>", "00:00:02,000/00:00:03,500"), line("never", "00:00:02,500/00:00:03,000")}));

    struct {
        double Time;
        // A line's start belongs to it and its end does not: at 2000 the second line has taken
        // over, and at 3500 nothing is shown.
        const char* Text;
    } cases[] = {{0, "<color=\"#FF0000\">one</color>"}, {1999, "<color=\"#FF0000\">one</color>"}, {2000, "two"}, {2700, "two"}, {3500, ""}};

    for (auto [time, text] : cases) {
        caption->ShowAt(time);
        EXPECT_EQ(Part("Caption")->IsActive() ? Part("Caption/Text")->Get<Text>()->GetText() : "", text) << time;
    }
    caption->ShowAt(100);
    // Turning captions off hides the present line, and turning them on brings it back without
    // another ShowAt.
    caption->SetOn(false);
    EXPECT_FALSE(Part("Caption")->IsActive());
    caption->SetOn(true);
    EXPECT_TRUE(Part("Caption")->IsActive());

    Ref<Image> box = Part("Caption")->Get<Image>();
    Pass(0.1);
    EXPECT_FALSE(box->IsEnabled()) << "it returns with the next caption";
    caption->ShowAt(2000);
    Pass(0.1);
    EXPECT_TRUE(box->IsEnabled());
}

TEST_F(GameFilms, WhatCannotBePlayedIsToldAndThenOver) {
    Make("broken.mkv", 0.1);
    // Cut to 100 bytes, the file can be found but not played.
    std::filesystem::resize_file(folder + "/broken.mkv", 100);
    auto answer = [this] {
        // A failed ASSERT_TRUE leaves only this lambda, so the loop still goes on to the next
        // path.
        Ref<Popup> alert = CPopupManager::FindShowPopup(POPUP_TYPE::NETWORK_ERROR);
        ASSERT_TRUE(alert);
        EXPECT_EQ(Took(), "");
        alert->Close();
        Pass(0.1);
        EXPECT_EQ(Took(), "finish ");
    };
    // The last two paths lead out of the data folder and end in the same alert as a missing file.
    for (const char* path : {"missing.mkv", "broken.mkv", "../film.mkv", "/etc/hostname"}) {
        SCOPED_TRACE(path);
        player->Play(Request(path));
        Pass(0.5);
        answer();
    }
    CSoundManager::InitSoundSystem();
    // No file has been made for voice 1, so a voice keeps the same rule: first the alert, then the
    // finish.
    CSoundManager::PlayMobileSound(1, {calls, &Calls::OnFinish});
    Pass(0.5);
    answer();
}

// One tap closes the messages of all requests that were refused together, and a film's message with them.
TEST_F(GameFilms, ABrokenFilmEndsWhateverRemovesItsMessage) {
    player->Play(Request("missing.mkv"));
    Pass(0.5);
    ASSERT_TRUE(CPopupManager::HasErrorPopup());
    EXPECT_EQ(Took(), "");
    // The film must finish when its message goes, even though nobody has closed that popup itself.
    CPopupManager::RemoveErrorPopup();
    Pass(0.1);
    EXPECT_EQ(Took(), "finish ");
}

TEST_F(GameFilms, TheAlertOfABrokenFilmDoesNotEndTheNextOne) {
    player->Play(Request("missing.mkv"));
    Pass(0.5);
    player->Play(Request());
    Pass(0.5);
    // The alert still belongs to the first request. Closing it now must neither report a finish to
    // the caller nor stop the film that is playing.
    CPopupManager::FindShowPopup(POPUP_TYPE::NETWORK_ERROR)->Close();
    Pass(0.1);
    EXPECT_EQ(Took(), "start ");
    EXPECT_TRUE(player->GetMediaPlayer()->IsPlaying());
}

} // namespace
