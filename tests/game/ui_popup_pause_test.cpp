// Leaving the game for a moment, and the canvas on which that and the back key come in.
#include "engine/device/native_bridge.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/records/reward_db.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Leaves the game and comes back, and checks what stops meanwhile: the sounds, the time and a
// running mission, which waits behind a question. Whether leaving asks anything depends on the
// scene and the contents in the shared parameters, so the tests set these before they call Leave.
// Leave and Return each run a frame, in which the pause is dealt with. The later tests turn to the
// canvas that takes in these events: its notice, its request indicator and its fade.
struct Pauses : GameScreen {
    CPauseManager& pauses = CPauseManager::Instance();
    CSharedParameter& shared = CSharedParameter::Instance();

    Pauses() {
        CSoundManager::InitSoundSystem();
        // Some music has to be playing in the background, as IsSilent asks about that category.
        CSoundManager::PlayMusic(Sound::Silence(100, "music"), 1, 1, true);
        shared.CurrentScene = CSceneId::MAIN_PAGE_SCENE;
        stage.Step();
    }

    void Leave() {
        Stage::Pause(true);
        stage.Step();
    }

    void Return() {
        Stage::Pause(false);
        stage.Step();
    }

    void PlayMission() {
        shared.CurrentContents = CONTENTS_TYPE::MAINSTREAM_MISSION;
        NavigationManager::SetForceCurrentContentsUIID(CUIId::MAIN_STREAM_MISSON);
    }

    static bool IsSilent() { return CSoundManager::IsPause(SoundCategory::Background); }

    static Ref<Popup> Question() { return CPopupManager::FindShowPopup(POPUP_TYPE::PAUSE); }
};

TEST_F(Pauses, WhereNothingPlaysOnlyTheSoundsStop) {
    Leave();
    EXPECT_TRUE(IsSilent());
    Return();
    EXPECT_FALSE(IsSilent());
    EXPECT_FALSE(Question());

    PlayMission();
    // Undoes half of PlayMission: the screen is still that of a mission, but the contents say that
    // it is only being entered.
    shared.CurrentContents = CONTENTS_TYPE::MAINSTREAM_MISSION_ENTER;
    Leave();
    EXPECT_FALSE(Question()) << "a mission that has not begun is not paused";
    Return();

    shared.CurrentScene = CSceneId::LAUNCHER;
    Leave();
    EXPECT_TRUE(IsSilent()) << "the title's music does not play in the background";
    Return();

    // In this scene leaving does not even stop the sounds.
    shared.CurrentScene = CSceneId::LOGO_SCENE;
    Leave();
    EXPECT_FALSE(IsSilent());
}

TEST_F(Pauses, AMissionWaitsForTheAnswer) {
    PlayMission();
    // An open popup must not hide the question: it is closed when the mission is paused.
    Ref<Popup> other = CPopupManager::ShowOneButton("message", "ok");
    Leave();
    Return();
    stage.Step();
    EXPECT_FALSE(other);
    EXPECT_TRUE(Question());
    EXPECT_TRUE(CPauseManager::GetPauseState());
    EXPECT_TRUE(pauses.isMissionPauseState);
    EXPECT_TRUE(Time::IsStopped());
    EXPECT_TRUE(IsSilent());
    Leave();
    Return();
    EXPECT_EQ(CPopupManager::GetPopupStack().size(), 1) << "leaving again opens no second question";

    // The back key answers the question in favour of playing on, and everything that the pause had
    // stopped has to be released together.
    CPopupManager::BackKeyEvent();
    stage.Step();
    EXPECT_FALSE(Question());
    EXPECT_FALSE(CPauseManager::GetPauseState()) << "the back key goes on with the mission";
    EXPECT_FALSE(pauses.isMissionPauseState);
    EXPECT_FALSE(Time::IsStopped());
    EXPECT_FALSE(IsSilent());
    EXPECT_FALSE(pauses.IsStopEvent);
}

TEST_F(Pauses, WhatWasDrawnWaitsAndStepsBackWhenThePlayerLeavesIt) {
    RewardDB twoCards;
    // Two cards make the reveal last longer than the 1.5 seconds played below, so its end there
    // comes from the answer and not from the time.
    for (long card : {5, 6}) twoCards.mcards.push_back({.gdid = card});
    Ref<PopupGachaResult> drawn = GachaPopups::ShowPopupGachaResult();
    drawn->SetData(twoCards, CASH_TYPE::GEM, false, {});
    Leave();
    Return();
    ASSERT_TRUE(Question());
    Question()->Close(SecondButton);
    Play(1.5);
    EXPECT_FALSE(drawn->IsPlayingEfxAction()) << "the reveal of both cards would take longer";
    EXPECT_FALSE(IsSilent());
}

TEST_F(Pauses, EndWithTheirPopupWhateverClosesIt) {
    PlayMission();
    Leave();
    EXPECT_TRUE(Time::IsStopped());
    // The loading screen comes up while the question is open. The pause must end with it, or time
    // would stay stopped with nothing left to answer.
    canvas->LoadingActivate(true);
    Return();
    EXPECT_FALSE(CPauseManager::GetPauseState()) << "a return counts even while a screen loads";
    EXPECT_FALSE(pauses.isMissionPauseState);
    EXPECT_FALSE(Time::IsStopped());
    EXPECT_FALSE(IsSilent());
    Leave();
    EXPECT_FALSE(Question()) << "leaving while a screen loads pauses nothing";
    EXPECT_FALSE(IsSilent());
}

TEST_F(Pauses, TheBadgeGoesOnceThePlayerHasComeToStay) {
    int cleared = 0;
    // Adds 1 for a call that clears the badge and 0 for any other native call.
    NativeBridge::Instance().called = [&cleared](const NativeCall& call) { cleared += call.operation == "SetBadgeCount"; };
    Leave();
    Return();
    Play(4);
    EXPECT_EQ(cleared, 0) << "the badge stays until the player has signed in";
    shared.IsSessionOn = true;
    // Each return starts the wait anew, so two stays of 2 seconds do not add up. The 2 seconds
    // after the loop make the last stay 4 seconds long, and the badge goes once.
    for (int i = 0; i < 2; ++i) {
        Leave();
        Return();
        Play(2);
    }
    EXPECT_EQ(cleared, 0);
    Play(2);
    EXPECT_EQ(cleared, 1);
}

TEST_F(Pauses, ANoticeComesAgainUntilItEnds) {
    Ref<Object> toast = canvas->toast_layer_object->FindDeep("Toast");
    // Counts how often the notice appears within this time.
    auto showings = [&](double minutes) {
        int count = 0;
        // Starts from the present state, so a notice that is already on the screen is not counted
        // as a new one.
        bool shown = toast->IsActive();
        // Only a change from hidden to shown counts; a notice that stays up over many steps of 0.1
        // seconds is one showing.
        for (double end = Time::Real() + minutes * 60; Time::Real() < end; stage.Step(0.1))
            if (std::exchange(shown, toast->IsActive()) < toast->IsActive()) ++count;
        return count;
    };
    auto notice = [&](std::string gap, std::string seconds, std::string language) {
        // The clock gives milliseconds and the notice wants seconds. It ends in 310 seconds: with
        // a gap of 2 minutes it comes at 0, 120 and 240, and the next, at 360, would be too late.
        std::string end = std::to_string(Time::Utc() / 1000 + 310);
        MainPageDB top;
        // The message holds a backslash and an n as two characters once the JSON is read; the
        // toast has to turn them into a line break.
        top.realtime_notice = Json::Parse(R"({"end_ts": )" + end + R"(, "gap_time": )" + gap + R"(, "show_time": ")" + seconds +
                                          R"(", "language": [{"lang_code": ")" + language + R"(", "message": "Hello\\nthere"}]})");
        CMainPageDataManager::Instance().MainTopDB = top;
        canvas->SetRealTimeNotice();
        // A second call must not repeat the notice.
        canvas->SetRealTimeNotice();
    };
    std::string language = CDNConfigManager::GetLanguage(COptionParameter::GetCurrentLanguageIndex());
    notice("2", "5", language);
    EXPECT_EQ(showings(20), 3) << "the notice comes now, and after two and four minutes";
    EXPECT_EQ(toast->Find("Text")->Get<Text>()->GetText(), "Hello\nthere");
    // Without a gap the notice comes once and is not repeated endlessly.
    notice("0", "5", language);
    EXPECT_EQ(showings(20), 1);
    // A duration that is no number drops the whole notice, and so does a notice without the
    // player's language below.
    notice("2", "soon", language);
    EXPECT_EQ(showings(5), 0);
    notice("2", "5", "??");
    EXPECT_EQ(showings(5), 0);
}

TEST_F(Pauses, TheIndicatorShowsUntilTheLastRequestHasEnded) {
    auto first = std::make_unique<NetworkLoading>(), second = std::make_unique<NetworkLoading>();
    EXPECT_TRUE(canvas->networkLoadingObject->IsActive());
    first.reset();
    EXPECT_TRUE(canvas->networkLoadingObject->IsActive());
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    second.reset();
    // The state falls as soon as the last request ends, while the object is hidden in a later
    // frame. A request that follows before that frame keeps it on, so the indicator does not
    // flicker.
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
    second = std::make_unique<NetworkLoading>();
    stage.Step();
    EXPECT_TRUE(canvas->networkLoadingObject->IsActive()) << "another request has followed at once";
    second.reset();
    stage.Step();
    EXPECT_FALSE(canvas->networkLoadingObject->IsActive());
}

TEST_F(Pauses, ANewFadeEndsTheOneBefore) {
    struct Watcher : Host {
        Async<> Watch(Tween fade) {
            co_await fade;
            // Reached only when the fade runs to its end; a fade that is stopped early never
            // resumes this coroutine.
            ++ended;
        }

        int ended = 0;
    } watcher;

    Ref<CFade> fade = canvas->Fade;
    // Fades go on while time is stopped.
    TimeStopped time;
    EXPECT_FALSE(fade->IsProgress());
    fade->StartFadeAnim(FADE_TYPE::IN, 0.2f);
    // Replaces the fade started one line above, which nobody awaits, and the watcher waits for
    // this one.
    watcher.RunWhileAlive(watcher.Watch(fade->StartFadeAnim(FADE_TYPE::OUT, 0.2f)));
    EXPECT_TRUE(fade->isFadeing);
    EXPECT_TRUE(fade->GetObject().Get<Image>()->IsTouchable());
    Play(0.3);
    EXPECT_EQ(watcher.ended, 1);
    EXPECT_TRUE(fade->IsProgress());
    EXPECT_TRUE(fade->isFadeing) << "the screen stays covered until the next fade";
    watcher.RunWhileAlive(watcher.Watch(fade->StartFadeAnim(FADE_TYPE::OUT, 0.2f)));
    // Stops the second watched fade before it has run. The 0.3 seconds below would have been
    // enough for its 0.2, so a count that stays at 1 shows that it did not finish.
    fade->WaitForFadeIn();
    Play(0.3);
    EXPECT_EQ(watcher.ended, 1) << "whoever waited for the stopped fade is ended too";
    EXPECT_FALSE(fade->IsProgress());
    EXPECT_FALSE(fade->isFadeing);
    EXPECT_FALSE(fade->GetObject().Get<Image>()->IsTouchable());
}

} // namespace
