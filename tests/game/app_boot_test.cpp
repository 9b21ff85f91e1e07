// The game begins, whatever has become of its first film.
#include "engine/core/stage.h"
#include "engine/scene/scenes.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/engine/film.h"
#include "tests/game/content_copy.h"
#include <fstream>
#include <gtest/gtest.h>
#include <thread>

using namespace game;
namespace fs = std::filesystem;

namespace {

// The tests remove and overwrite files below folder. The film's directory is made here because
// opening a file for writing does not create the directories above it.
struct Boot : testing::Test, ContentCopy {
    Boot() { fs::create_directories(folder + "/Movie/Login"); }

    // Each call starts a stage of its own. While something loads, the stage steps by zero seconds,
    // so the result holds the waits of the game and not the speed of the disk. The short sleep
    // keeps the loop from spinning meanwhile.
    double SecondsToTheTitle() { // beyond half a minute: never
        Stage stage({.content = folder});
        Host host;
        host.RunWhileAlive(Scenes::Load("first"));
        while (Time::Real() < 30) {
            if (Stage::IsBusy()) std::this_thread::sleep_for(std::chrono::microseconds(100));
            stage.Step(Stage::IsBusy() ? 0 : 1.0 / Time::FramesPerSecond);
            Ref<Object> title = Object::FindRoot("/LauncherUI");
            if (title && title->IsActive()) break;
        }
        return Time::Real();
    }

    std::string film = folder + "/Movie/Login/190708_Splash_vert_3S_KR_720P.mp4";
};

// Five seconds pass without a film, and a file that is no film counts as none. A film of 3 seconds
// adds its length, 5 + 3 = 8, while one of 60 seconds adds only ten, 5 + 10 = 15.
TEST_F(Boot, ArrivesWithAnyFilm) {
    EXPECT_NEAR(SecondsToTheTitle(), 5, 0.5) << "without a film";
    // The stream is a temporary, so the file is written and closed before the next start reads it.
    std::ofstream(film) << "no film at all";
    EXPECT_NEAR(SecondsToTheTitle(), 5, 0.5);
    FilmMaker(film, 3);
    EXPECT_NEAR(SecondsToTheTitle(), 8, 0.5);
    FilmMaker(film, 60);
    EXPECT_NEAR(SecondsToTheTitle(), 15, 0.5);
}

// Without the logo's layout nearly all of the five seconds fall away, and the start must still go
// on to the title.
TEST_F(Boot, GoesOnWithoutALogo) {
    fs::remove(folder + "/LogoUI.xml");
    EXPECT_LT(SecondsToTheTitle(), 1);
}

TEST_F(Boot, AFailedLoadEndsInOneMessageAndANewStart) {
    fs::remove(folder + "/MainPageUI.xml");
    Stage stage({.content = folder});
    Host host;
    host.RunWhileAlive(Scenes::Load("first"));
    // Steps at least once, then until the scene is there or a minute has passed. The last check of
    // the test turns such a timeout into a failure.
    auto reach = [&stage](int scene) {
        do stage.Step();
        while (CDirector::GetCurrentSceneID() != scene && Time::Real() < 60);
    };
    reach(CSceneId::LAUNCHER);
    CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
    reach(CSceneId::MAIN_PAGE_SCENE);
    // The load fails only after the scene has become current, so the message gets some frames to
    // appear. Neither the loading sign nor the fade may be left over it.
    for (int i = 0; i < 10; ++i) stage.Step();
    ASSERT_EQ(CPopupManager::GetPopupStack().size(), 1);
    EXPECT_FALSE(CStaticCanvas::Instance()->IsLoading());
    EXPECT_FALSE(CStaticCanvas::Instance()->Fade->IsProgress());
    CPopupManager::RemoveAllPopup(); // The game restarts however the popup is closed.
    reach(CSceneId::LOGO_SCENE);
    reach(CSceneId::LAUNCHER);
    // The title leaves the fade closing, and the first logo has not faded yet.
    Utility::RestartGame();
    reach(CSceneId::LOGO_SCENE);
    EXPECT_FALSE(CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE)) << "nothing leads away from a restart";
    for (int i = 0; i < 15; ++i) stage.Step();
    EXPECT_FALSE(CStaticCanvas::Instance()->Fade->IsProgress());
    EXPECT_TRUE(Object::FindRoot("/LogoUI"));
    EXPECT_LT(Time::Real(), 60);
}

TEST_F(Boot, CanEndInTheMidstOfAChange) {
    for (double begin : {0, 1}) // to the logo, and on to the title
        for (int frames = 0; frames < 6; ++frames) {
            Stage stage({.content = folder});
            Host host;
            host.RunWhileAlive(Scenes::Load("first"));
            // A scene number of -1 means that a change is under way. The director is asked for
            // first, because it does not exist in the earliest frames. The stage is then destroyed
            // zero to five frames into the change.
            do stage.Step();
            while (Time::Real() < begin || !CDirector::Instance() || CDirector::GetCurrentSceneID() != -1);
            for (int i = 0; i < frames; ++i) stage.Step();
            EXPECT_EQ(Stage::Failures(), 0);
        } // A fault in the end itself is a crash.
}

TEST_F(Boot, ARestartInAnyFrameOfASlowLoadReachesTheTitle) {
    // 1024 * 1024 pixels of four bytes are 4 << 20 bytes, a picture big enough that its loading
    // spans several frames. The page is replaced by one that needs only this picture.
    WritePng(folder + "/large.png", {1024, 1024, std::vector<unsigned char>(4 << 20, 255)});
    std::ofstream(folder + "/MainPageUI.xml") << "<Image name='MainPageUI' sprite='large'/>";
    for (int frames = 0; frames < 8; ++frames) {
        Stage stage({.content = folder});
        Host host;
        host.RunWhileAlive(Scenes::Load("first"));
        // Time stands still while something loads, so slow loading cannot use up the minute.
        auto reach = [&stage](int scene) {
            do stage.Step(Stage::IsBusy() ? 0 : 0.1);
            while (CDirector::GetCurrentSceneID() != scene && Time::Real() < 60);
        };
        reach(CSceneId::LAUNCHER);
        CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
        for (int i = 0; i < frames; ++i) stage.Step(); // These frames do not wait for the picture.
        Utility::RestartGame();
        reach(CSceneId::LOGO_SCENE);
        reach(CSceneId::LAUNCHER);
        // The wait can also end by its timeout, so the scene is checked again. The page of the
        // abandoned load must not turn up behind the title.
        EXPECT_EQ(CDirector::GetCurrentSceneID(), CSceneId::LAUNCHER) << frames;
        EXPECT_FALSE(Object::FindRoot("/MainPageUI")) << frames;
        EXPECT_EQ(Stage::Failures(), 0) << frames;
    }
}

} // namespace
