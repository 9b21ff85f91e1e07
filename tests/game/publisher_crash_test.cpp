// Crash reports, through the bridge and the desktop's reporter into their file.
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"
#include "engine/text/utf.h"
#include "game/data/shared_parameter.h"
#include "game/publisher/crash/exception_report.h"
#include "game/publisher/crash/view_logger.h"
#include "game/publisher/crash/zq_crash.h"
#include "game/publisher/crash_report.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/game_screen.h"
#include "tests/game/publisher_fixture.h"
#include "tests/temp_folder.h"
#include <gmock/gmock.h>
#include <thread>

namespace game {
namespace {
using testing::HasSubstr;

// Each line of the file is one report. A missing file counts as no reports, and an empty piece,
// such as a final newline leaves after the split, is skipped and not parsed.
std::vector<Json> ReportsIn(const std::string& folder) {
    std::vector<Json> reports;
    for (const std::string& line : Split(ReadFile(folder + "/logs/crashes.jsonl").value_or(""), "\n"))
        if (!line.empty()) reports.push_back(Json::Parse(line));
    return reports;
}

// Bases are built in the order listed, so TempFolder stands first: GameScreen already needs the
// folder as its data path.
struct Crashes : TempFolder, GameScreen {
    Crashes() : GameScreen({.content = "content", .data = folder}) { Play(0.1); }
};

// The wait for a frame comes before the throw, so the exception leaves a resumed coroutine and not
// the call to Fail.
struct Broken : Host {
    Async<> Fail() {
        co_await NextFrame();
        throw std::out_of_range("no row, token=abc");
    }
};

TEST_F(Crashes, AReportShowsTheWayThere) {
    for (CONTENTS_TYPE contents : {CONTENTS_TYPE::GACHA, CONTENTS_TYPE::SHOP}) CSharedParameter::Instance().CurrentContents = contents;
    ViewLogger::ChangeView("door");
    // BASE_POPUP is shown twice in a row but the expected list names it once, so a repeat of the
    // latest popup type adds no breadcrumb.
    for (POPUP_TYPE type : {POPUP_TYPE::CAPTURE_ALERT, POPUP_TYPE::BASE_POPUP, POPUP_TYPE::BASE_POPUP}) {
        CPopupManager::ShowOneButton("a", "b", type);
        Play(0.1);
    }
    ZQCrash::SetUserKey("7");
    CCorvaneCrashReport::ReportCrashLog("Invalid files", "a.png");
    std::vector<Json> reports = ReportsIn(folder);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0]["description"].Text(), "a.png");
    EXPECT_EQ(reports[0]["player"].Text(), "7");
    EXPECT_EQ(reports[0]["breadcrumbs"].Print(), R"(["[Change Content] GACHA -> SHOP","[Change Content] SHOP -> door",)"
                                                 R"("[Show Popup] CAPTURE_ALERT","[Show Popup] BASE_POPUP"])");
}

TEST_F(Crashes, SceneChangesLeaveBreadcrumbsFromTheSecondSceneOn) {
    Object::Create("Director")->Add<CDirector>();
    // Three scenes give two breadcrumbs, as the first has none before it. The raw 50 appears in
    // the trail as its number, the other two by name.
    constexpr int Scenes[] = {CSceneId::LOGO_SCENE, CSceneId::LAUNCHER, 50};
    for (int scene : Scenes) CDirector::RegisterScene(scene, std::make_unique<EmptyScene>());
    for (int scene : Scenes) {
        CDirector::ChangeScene(scene);
        Play(1);
    }
    CCorvaneCrashReport::ReportCrashLog("a", "b");
    EXPECT_EQ(ReportsIn(folder).at(0)["breadcrumbs"].Print(),
              R"(["[Change Scnene] LOGO_SCENE -> LAUNCHER","[Change Scnene] LAUNCHER -> 50"])");
}

// The description joins the type and the message and masks the token's value, so token=abc becomes
// token=***. The stack must name Broken, whose coroutine failed.
TEST_F(Crashes, AFailedHandlerIsReportedOnceAndAnErrorLineIsNot) {
    CCorvaneCrashReport::Instance()->Init();
    Broken screen;
    screen.RunWhileAlive(screen.Fail());
    Log(LogLevel::Error, "only a line");
    Play(0.2);
    std::vector<Json> reports = ReportsIn(folder);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0]["description"].Text(), "std::out_of_range: no row, token=***");
    EXPECT_THAT(reports[0]["stack"].Text(), HasSubstr("Broken"));
}

TEST_F(Crashes, AFailingReporterHarmsNobody) {
    int calls = 0;
    // The handler calls LeaveBreadcrumb from inside itself and then throws. A count of one shows
    // that the inner call does not come back to the plugin, which would recurse without end.
    NativeBridge::Instance().Provide("corvane.crash.Plugin", "leaveBreadcrumb", [&calls](const NativeCall&) -> NativeValue {
        ++calls;
        CCorvaneCrashReport::LeaveBreadcrumb("again");
        throw std::runtime_error("the reporter is broken");
    });
    EXPECT_NO_THROW(CCorvaneCrashReport::LeaveBreadcrumb("once"));
    EXPECT_EQ(calls, 1);
}

TEST(CrashReport, NestedExceptionsComeInnermostFirst) {
    try {
        try {
            throw std::range_error("inner");
        } catch (...) {
            std::throw_with_nested(std::runtime_error("outer"));
        }
    } catch (const std::exception& exception) {
        // Element 2 holds the text: the inner type and message, a blank line, the outer one, then
        // the stack passed in. With an empty stack the whole element is empty.
        std::string text = std::get<std::string>(ReportWithText(exception, "  at here").at(2));
        EXPECT_THAT(text, testing::StartsWith("std::range_error : inner\r\n\r\n"));
        EXPECT_THAT(text, testing::EndsWith(" : outer\r\n  at here"));
        EXPECT_EQ(ReportWithText(exception, "").at(2), NativeValue(""));
    }
}

TEST(CrashReport, AnExceptionThatEscapesFromAThreadIsReportedOnce) {
    testing::GTEST_FLAG(death_test_style) = "threadsafe";
    // The child runs this test anew, so the folder cannot be named after the process.
    std::string folder = "build/crash_test";
    DeleteAll(folder);
    // The block runs in a child process, which dies when the exception leaves the thread and
    // std::terminate is called. The parent learns of the report from the file left in the folder.
    EXPECT_DEATH(
        {
            Stage stage({.content = "content", .data = folder});
            CCorvaneCrashReport::Instance()->Init();
            for (int i = 0; i < 60; ++i) CCorvaneCrashReport::LeaveBreadcrumb("screen " + std::to_string(i));
            std::thread([] { throw std::out_of_range("no table, token=abc"); }).join();
        },
        "no table");
    std::vector<Json> reports = ReportsIn(folder);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0]["description"].Text(), "out_of_range: no table, token=***");
    EXPECT_THAT(reports[0]["stack"].Text(), HasSubstr("  at "));
    // Sixty breadcrumbs are left and the first one kept is number 10, which leaves 10 to 59, the
    // newest fifty.
    EXPECT_EQ(reports[0]["breadcrumbs"][0].Text(), "screen 10");
    DeleteAll(folder);
}

} // namespace
} // namespace game
