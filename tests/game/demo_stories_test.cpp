// Plays every story of the demo world to its end, from the packages and tables that the content compiler has made.
#include "engine/data/files.h"
#include "engine/data/packages.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/base_path.h"
#include "game/player/state/player.h"
#include "game/scenario/narvo/core/block.h"
#include "game/scenario/narvo/dialog/menu_dialog.h"
#include "game/scenario/narvo/dialog/say.h"
#include "game/scenario/narvo/dialog/writer.h"
#include "game/scenario/scenario_controller.h"
#include "tests/game/game_screen.h"
#include "tests/temp_folder.h"
#include <gmock/gmock.h>
#include <thread>

namespace game::Narvo {
namespace {

namespace fs = std::filesystem;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

// Installs the built tables and packages into a temporary folder and plays each story package once
// per language. The test loads a package's first scene, starts the story and in each frame acts
// for the reader: it picks an option, leaves a closing panel or asks for the next line. Meanwhile,
// handlers bound in the constructor check each spoken line and fail the test on a logged warning.
// A story must report that it is complete before its time runs out.
constexpr const char* Resources = BUILT_CONTENT "/cdn/resources/android";

// Each language takes another way through the choices.
struct Reader {
    std::string language;
    size_t option;

    // The language becomes the name of the test instance.
    friend void PrintTo(const Reader& reader, std::ostream* out) { *out << reader.language; }
};

struct DemoStories : TempFolder, GameScreen, testing::WithParamInterface<Reader> {
    // TempFolder comes first among the bases, so folder exists when the screen is built.
    DemoStories() : GameScreen({.content = BUILT_CONTENT "/builtin", .data = folder, .language = GetParam().language}) {
        Install(BUILT_CONTENT "/cdn/gd", BasePath::TablesPath());
        Install(Resources, BasePath::ResourcesPath());
        CPlayer::Instance().NickName = "Comet";
        engine::Stage::Logged().Bind(&listener, [](const LogLine& line) { EXPECT_LT(line.level, LogLevel::Warning) << line.text; });
        BlockSignals::Instance().OnCommandExecute.Bind(&listener, [this](const BlockSignals::CommandExecution& execution) {
            if (auto* say = dynamic_cast<Say*>(execution.command.Get())) CheckLine(*say);
        });
    }

    // Links the files where the patcher would put them. It drops the endings of tables and packages.
    static void Install(const fs::path& from, const fs::path& to) {
        for (fs::path file : FilesBelow(from)) {
            fs::path link = to / file.lexically_relative(from);
            // Packages are later loaded by names without an ending, so the links must lack it too.
            if (link.extension() == ".ab" || link.extension() == ".bytes") link.replace_extension();
            fs::create_directories(link.parent_path());
            // A link's relative target counts from the link's own folder, so the content path has
            // to be absolute.
            fs::create_symlink(file, link);
        }
    }

    static std::vector<std::string> StoryPackages() {
        std::vector<std::string> packages;
        // The package's name is its path below Resources without the ending.
        for (fs::path file : FilesBelow(Resources))
            if (file.filename() == "scenario.ab") packages.push_back(file.lexically_relative(Resources).replace_extension());
        return packages;
    }

    void CheckLine(const Say& say) {
        ++lineCount;
        // A lookup that fails returns the key itself, so equal strings mean a missing text.
        EXPECT_NE(say.storyText, say.stringKey) << "the table lacks this line";
        EXPECT_NE(say.storyText, "") << say.stringKey;
    }

    // Like the game at full speed, it lets no time pass while a film or a picture is being decoded.
    void Step() {
        // Steps of no time let finished decoding arrive without moving the story on.
        while (engine::Stage::IsBusy()) {
            stage.Step(0);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        stage.Step();
    }

    // The routine owns the work and must live until it has finished. There is no time limit here.
    void Await(Async<> work) {
        Routine routine;
        routine = std::move(work);
        while (routine.IsRunning()) Step();
    }

    void Choose(MenuDialog& menu) const {
        std::vector<Ref<Button>> options = menu.GetObject().AllInChildren<Button>();
        for (Ref<Button> option : options) {
            std::string label = option->GetObject().InChildren<Text>()->GetText();
            EXPECT_THAT(label, Not(HasSubstr("{")));
            EXPECT_THAT(label, Not(EndsWith("..."))) << "it is cut off";
        }
        // The remainder keeps the choice in range: option 2 of two options is option 0. With no
        // options it would divide by zero, so Advance asks for the displayed count first.
        options[GetParam().option % options.size()]->Click();
    }

    // Does what a hasty reader would do in this frame.
    void Advance(const Object& root) const {
        // Returns at once, so that no line is skipped in the frame of a choice.
        if (Ref<MenuDialog> menu = root.InChildren<MenuDialog>(); menu && menu->DisplayedOptionsCount() > 0) return Choose(*menu);
        for (Ref<Object> panel : root.Find("Stage/Screen/SafeArea")->Children())
            if (panel->IsActive() && panel->GetName().starts_with("SceneClear")) panel->Find("BtnNext")->Get<Button>()->Click();
        if (Ref<SayDialog> dialog = SayDialog::ActiveSayDialog()) dialog->GetWriter().OnNextLineEvent();
    }

    // Returns whether the story has reported that it is complete.
    bool ReadToEnd() {
        constexpr double LongestStorySeconds = 600;
        Ref<ScenarioController> story = ScenarioController::Instance();
        // Shared with the callback, which may still be called after a timeout, when this method
        // has returned.
        auto outcome = std::make_shared<std::optional<bool>>();
        story->StartScenario({}, [outcome](bool isComplete) { *outcome = isComplete; });
        // The limit counts real time, so slow decoding uses it up as well.
        for (double end = Time::Real() + LongestStorySeconds; !*outcome && Time::Real() < end; Step()) Advance(story->GetObject());
        // A timeout and a story that reports it is not complete both give false.
        return outcome->value_or(false);
    }

    // The handlers above are bound to this host.
    Host listener;
    int lineCount = 0;
};

TEST_P(DemoStories, PlayToTheirEnd) {
    std::vector<std::string> packages = StoryPackages();
    ASSERT_FALSE(packages.empty());
    for (const std::string& package : packages) {
        SCOPED_TRACE(package);
        // Counts anew, so that a story without lines cannot hide behind the one before.
        lineCount = 0;
        Await(Scenes::Load(Packages::LoadNow(package)->Scenes().at(0), Loading::Alone, AssetOrigin::Package));
        EXPECT_TRUE(ReadToEnd());
        EXPECT_GT(lineCount, 0);
        // Replaces the story's scene before its package is unloaded.
        Await(Scenes::Load("void"));
        Packages::Unload(package);
    }
}

// Three options cover menus of up to three choices, each in one language only.
INSTANTIATE_TEST_SUITE_P(In, DemoStories, testing::Values(Reader{"en", 0}, Reader{"ko", 1}, Reader{"ja", 2}),
                         testing::PrintToStringParamName());

} // namespace
} // namespace game::Narvo
