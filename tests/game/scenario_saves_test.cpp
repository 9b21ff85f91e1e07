// Save points, their file and the save menu.
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/saves/save_data.h"
#include "game/scenario/narvo/saves/save_manager.h"
#include "tests/game/scenario_stage.h"
#include "tests/temp_folder.h"
#include <gmock/gmock.h>

namespace game::Narvo {
namespace {

// Three save points a second apart, with n at 0, 1 and 2.
constexpr const char* Story = R"(<Flowchart name="story" ref="flowchart">
    <IntegerVariable ref="n" key="n"/><BooleanVariable ref="heard" key="heard"/><SaveData flowcharts="@flowchart"/>
    <Block blockName="Main">
        <SavePoint isStartPoint="true"/><Wait/>
        <SetVariable variable="@n" setOperator="Add" integerData="1"/>
        <SavePoint keyMode="BlockNameAndCustom" customKey="two" fireEvent="false"/><Wait/>
        <SetVariable variable="@n" setOperator="Add" integerData="1"/>
        <SavePoint keyMode="Custom" customKey="three"/>
    </Block>
    <Block><SavePointLoaded savePointKeys="MAIN_TWO"/><SetVariable variable="@heard" booleanData="true"/></Block>
</Flowchart>)";

// Milliseconds since 1970 in UTC. The stage's clock starts here, which fixes the date in the save
// point descriptions.
constexpr std::int64_t NewYear2027 = 1798761600000;

// TempFolder has to stay the first base: bases are constructed in this order, and StoryStage
// already needs the folder for its settings.
struct Saves : TempFolder, StoryStage {
    Saves() : StoryStage({.content = folder, .data = folder, .now = NewYear2027}) {
        WriteFile(folder + "/story.xml", Story);
        // The temporary folder is also the content folder, so the shared files are linked into it.
        // The path is relative to the working directory, which must therefore hold content.
        for (const char* name : {"style.xml", "motion.xml", "Prefabs"})
            std::filesystem::create_symlink(std::filesystem::absolute("content") / name, folder + "/" + name);
        saves = NarvoManager::Instance()->GetSaveManager();
        saves->RunWhileAlive(Scenes::Load("story"));
        // The two waits of a second are over by then, so all three save points have run and n is
        // 2.
        Play(2.5);
    }

    // The flowchart of the loaded scene, looked up anew on each call. The inherited member
    // flowchart is another one and stays null until a test calls Start or Load.
    static Flowchart& Chart() { return *Object::FindRoot("story")->Get<Flowchart>(); }

    Ref<SaveManager> saves;
};

TEST_F(Saves, RewindRestoresTheVariablesAndResumesBehindTheSavePoint) {
    ASSERT_EQ(saves->NumSavePoints(), 3);
    saves->Rewind();
    Play(0.3);
    EXPECT_EQ(Chart().GetIntegerVariable("n"), 1);
    // The save point holds heard as false, so only the block with SavePointLoaded can have set it.
    // Its key MAIN_TWO matches Main_two despite the case.
    EXPECT_TRUE(Chart().GetBooleanVariable("heard"));
    EXPECT_EQ(saves->NumSavePoints(), 2) << "the start point must not run again";
    saves->FastForward();
    Play(0.3);
    EXPECT_EQ(Chart().GetIntegerVariable("n"), 2);

    saves->Rewind();
    // Long enough for the wait behind the second save point to end and the third one to run again.
    Play(1.5);
    EXPECT_EQ(saves->NumRewoundSavePoints(), 0) << "a new save point drops the rewound ones";
}

TEST_F(Saves, TheFileHoldsTheHistoryAndBringsItBack) {
    saves->Save("slot");
    // Each save point is itself a JSON text inside the history, hence the second parse below.
    auto history = Json::Parse(*ReadFile(folder + "/NarvoSaves/slot.json")).As<SaveHistory>();
    auto point = Json::Parse(history.savePoints.at(1)).As<SavePointData>();
    EXPECT_EQ(point.savePointKey, "Main_two");
    EXPECT_EQ(point.savePointDescription, "00:00 01 January, 2027");
    EXPECT_EQ(point.saveDataItems.at(0).data, R"({"flowchartName":"story","stringVars":[],"intVars":[{"key":"n","value":1}],)"
                                              R"("floatVars":[],"boolVars":[{"key":"heard","value":false}]})");
    EXPECT_EQ(point.saveDataItems.at(1).dataType, "NarrativeLogData");

    saves->ClearHistory();
    // A value that no save point holds, so the 2 at the end can only come from the file.
    Chart().SetIntegerVariable("n", 9);
    saves->Load("slot");
    Play(0.3);
    EXPECT_EQ(saves->NumSavePoints(), 3);
    EXPECT_EQ(Chart().GetIntegerVariable("n"), 2);
}

TEST_F(Saves, ADamagedFileOrAKeyThatIsAPathChangesNothing) {
    WriteFile(folder + "/NarvoSaves/bad.json", "{\"savePoints\": [");
    // From NarvoSaves, the key ../outside would lead to this file. Its text shows that Save did
    // not write it and Delete did not remove it.
    WriteFile(folder + "/outside.json", "kept");
    saves->Load("bad");
    saves->Save("../outside");
    saves->Delete("../outside");
    Play(0.3);
    EXPECT_EQ(saves->NumSavePoints(), 3);
    EXPECT_EQ(ReadFile(folder + "/outside.json"), "kept");
}

TEST_F(Saves, TheMenuSavesAndRestartsOnceItIsOpen) {
    Ref<Object> menu = Template::Load("Prefabs/SaveMenu")->Copy();
    auto button = [&menu](const char* path) { return menu->Find(path)->Get<Button>(); };
    Frames(2);
    EXPECT_FALSE(button("Buttons/Save")->IsUsable());
    button("MenuButton")->Click();
    Play(0.3);
    EXPECT_EQ(menu->Find("Buttons")->Get<Group>()->GetAlpha(), 1);
    EXPECT_TRUE(button("Buttons/Save")->IsUsable());
    EXPECT_FALSE(button("Buttons/Load")->IsUsable());
    button("Buttons/Save")->Click();
    button("Buttons/Restart")->Click();
    // Shorter than the first wait, so after the restart only the start point has run and n is
    // still 0.
    Play(0.3);
    EXPECT_TRUE(button("Buttons/Load")->IsUsable());
    EXPECT_EQ(saves->NumSavePoints(), 1);
    EXPECT_EQ(Chart().GetIntegerVariable("n"), 0);
}

TEST_F(Saves, LoadSceneContinuesOnlyIfTheSceneIsMissing) {
    Start("<LoadScene _sceneName='nowhere'/>[a]<LoadScene _sceneName='story'/>[b]");
    // The trace is read after the scene has changed, so this flowchart has to outlive the change.
    flowchart->GetObject().KeepAlive();
    Play(0.5);
    EXPECT_EQ(Trace(), "a");
    EXPECT_EQ(Chart().GetIntegerVariable("n"), 0);
    EXPECT_FALSE(Object::FindRoot("SceneLoader"));
}

} // namespace
} // namespace game::Narvo
