// Scenes: whatever asks for one, it comes whole or not at all.
#include "engine/data/files.h"
#include "engine/render/pictures.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include <gtest/gtest.h>
#include <unistd.h>

using namespace engine;

namespace {

// Asks for scenes from inside a component that may itself belong to the scene being replaced, and
// checks which objects, events and pictures remain. The scenes come from small files in a folder
// of their own, and are loaded by coroutines that go on only while the stage is stepped. So a test
// starts a load, lets the stage settle, and then looks at the tree.
struct Door : Component {
    COMPONENT(Door)
  public:
    std::string failure;

    // Only a missing scene is caught, and its message is kept for the test to read. The name is
    // taken by value, since the coroutine goes on after the caller's argument may be gone.
    Async<> Open(std::string scene, Loading how = Loading::Alone) {
        try {
            co_await Scenes::Load(scene, how);
        } catch (const SceneMissing& error) {
            failure = error.what();
        }
    }
};

DESCRIBE(Door, Component);

struct LoadedScenes : testing::Test {
    // The process number keeps test runs at the same time out of each other's files.
    std::string content = testing::TempDir() + "scenes" + std::to_string(getpid());

    LoadedScenes() {
        // A load of the town leads through three files: the layout, the template "sky" and its
        // picture "blue". The shop needs nothing else.
        WriteFile(content + "/town.xml", "<Object name='Town'><Use name='Sky' template='sky'/></Object>");
        WriteFile(content + "/sky.xml", "<Image name='Sky' sprite='blue' active='false'/>");
        WriteFile(content + "/shop.xml", "<Object name='Shop'/>");
        WriteFile(content + "/blue.png", ToPng({2, 1, {0, 0, 255, 255, 0, 0, 255, 255}}));
    }

    ~LoadedScenes() override { DeleteAll(content); }

    void Settle(Stage& stage) {
        // Stops after four steps in a row with nothing left to do; as long as the stage is busy,
        // the count goes back to 4. The short sleep gives work outside the frame some time to
        // finish.
        for (int more = 4; more; more = Stage::IsBusy() ? 4 : more - 1) {
            stage.Step();
            usleep(Stage::IsBusy() ? 500 : 0);
        }
    }
};

TEST_F(LoadedScenes, ComeThoughWhoeverAskedGoesWithTheOldOne) {
    Stage stage{{.content = content}};

    struct Ears : Host {
        std::string heard;
    };

    // The listener belongs to the stage, because the objects of the old scene go when the town
    // comes.
    Ears& ears = Stage::Get<Ears>();
    Scenes::Instance().loaded.Bind(&ears, [&ears](std::string name) { ears.heard += "+" + name; });
    Scenes::Instance().changed.Bind(&ears, [&ears](std::string name) { ears.heard += "=" + name; });
    Object::Create("kept")->KeepAlive();
    Ref<Door> door = Object::Create("old")->Add<Door>();
    // The load runs on the door, which is destroyed by the very scene it asked for; the scene must
    // come whole all the same.
    door->RunWhileAlive(door->Open("town"));
    EXPECT_LT(Scenes::Instance().progress, Scenes::PreparedProgress);
    Settle(stage);
    EXPECT_FALSE(door);
    EXPECT_TRUE(Object::FindRoot("kept"));
    EXPECT_EQ(Scenes::ActiveName(), "town");
    EXPECT_EQ(Scenes::Instance().progress, 1);
    EXPECT_EQ(Object::FindRoot("/town/Sky")->Get<Image>()->GetSprite().Size(), (Vec2{2, 1}));

    Object::FindRoot("/town/Sky")->Destroy();
    stage.Step();
    WriteFile(content + "/blue.png", ToPng({1, 1, {0, 0, 255, 255}}));
    // The file now holds a smaller picture, so a size of 2 by 1 would mean that the old one was
    // still kept.
    EXPECT_EQ(Pictures::Find("blue").Size(), (Vec2{1, 1})) << "nobody keeps a picture that nobody shows";

    door = Object::Create("new")->Add<Door>();
    door->RunWhileAlive(door->Open("shop", Loading::OnTop));
    Settle(stage);
    EXPECT_TRUE(Scenes::IsLoaded("shop"));
    EXPECT_EQ(Scenes::ActiveName(), "town");
    door->RunWhileAlive(Scenes::Unload("shop"));
    door->RunWhileAlive(door->Open("none"));
    Settle(stage);
    EXPECT_FALSE(Object::FindRoot("shop"));
    EXPECT_TRUE(Object::FindRoot("town"));
    EXPECT_EQ(door->failure, "no layout \"none\"");
    // The town is told as loaded before it is told as the change. The shop, which came on top, is
    // only loaded, and the missing scene tells nothing.
    EXPECT_EQ(ears.heard, "+town=town+shop");
}

TEST_F(LoadedScenes, ArePreparedUnseen) {
    Stage stage{{.content = content}};
    Ref<Door> door = Object::Create("old")->Add<Door>();
    door->RunWhileAlive(Scenes::Prepare("town"));
    Settle(stage);
    EXPECT_EQ(Scenes::Instance().progress, Scenes::PreparedProgress);
    EXPECT_TRUE(door);
    EXPECT_FALSE(Object::FindRoot("town"));
    door->RunWhileAlive(door->Open("town"));
    // Two frames must do, without settling, because the files were read beforehand.
    for (int i = 0; i < 2; ++i) stage.Step();
    EXPECT_TRUE(Object::FindRoot("town"));
}

TEST_F(LoadedScenes, AnAbandonedLoadShowsAndDestroysNothing) {
    for (Loading how : {Loading::Alone, Loading::OnTop}) {
        Stage stage{{.content = content}};
        Ref<Object> old = Object::Create("old");
        Async<> load = Scenes::Load("town", how);
        load.Begin();
        // Dropping the handle ends the coroutine in the middle of the load.
        load = {};
        Settle(stage);
        EXPECT_TRUE(old);
        EXPECT_FALSE(Object::FindRoot("town"));
    }
}

TEST_F(LoadedScenes, ASlowLoadThatIsOvertakenNeverArrives) {
    // The picture has 4 << 20 bytes, 4 for each of its 1024 by 1024 pixels, so that the town takes
    // long enough to be overtaken.
    WriteFile(content + "/blue.png", ToPng({1024, 1024, std::vector<unsigned char>(4 << 20, 255)}));
    for (Loading how : {Loading::Alone, Loading::OnTop}) {
        Stage stage{{.content = content}};
        // Declared after the stage, the host and its coroutines go before it.
        Host host;
        host.RunWhileAlive(Scenes::Load("town", how));
        // The shop is to stand alone, so even a town asked for on top must not turn up later.
        host.RunWhileAlive(Scenes::Load("shop"));
        Settle(stage);
        EXPECT_TRUE(Object::FindRoot("shop"));
        EXPECT_FALSE(Object::FindRoot("town"));
    }
}

} // namespace
