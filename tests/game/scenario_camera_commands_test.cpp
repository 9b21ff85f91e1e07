// The general commands for the camera and the letter box.
#include "engine/device/accelerometer.h"
#include "engine/ui/image.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/stage/camera_manager.h"
#include "tests/game/scenario_stage.h"

namespace game::Narvo {
namespace {

using CameraCommands = StoryStage;

// The views stand at x 100 and 300, the numbers that the tests expect of the camera. The outer
// LetterBox is a sibling of Other, and the inner one holds the two bands.
constexpr const char* Scene = R"(<Camera name="Camera" size="10" isMain="true"/><Image name="Sprite" size="10"/>
    <Narvo::View name="Near" size="1" pos="100 0" viewSize="5"/><Narvo::View name="Far" size="1" pos="300 0" viewSize="7"/>
    <Stage name="Stage"><Object name="Screen" size="1000">
        <Object name="LetterBox"><Object name="LetterBox"><Image name="Top" size="0"/><Image name="Bottom" size="0"/></Object></Object>
        <Object name="Other"/>
    </Object></Stage>)";

TEST_F(CameraCommands, WaitForTheirEffect) {
    // The swipe is expected at 100 because it begins at viewA, and the shake must bring the camera
    // back to 0.
    std::pair<const char*, float> cameraXAfter[] = {
        {"<MoveToView targetView='Far'/>", 300},
        {"<FadeToView targetView='Near'/>", 100},
        {"<StartSwipe viewA='Near' viewB='Far' duration='1'/><StopSwipe/>", 100},
        {"<ShakeCamera duration='1' waitUntilFinished='true'/>", 0},
        {"<FadeSprite spriteRenderer='Sprite' _targetColor='#000000'/>", 0},
        {"<FadeScreen/>", 0},
    };
    for (auto [command, x] : cameraXAfter) {
        Start(std::string(command) + "[a]", Scene);
        // No trace at 0.8 seconds but one at 1.3 means that the command held up the block for
        // about a second.
        Play(0.8);
        EXPECT_EQ(Trace(), "") << command;
        Play(0.5);
        EXPECT_EQ(Trace(), "a") << command;
        EXPECT_NEAR(Child("Camera").GetWorldPosition().x, x, 0.01) << command;
    }
    // This looks at the state that FadeScreen left behind, so FadeScreen has to stay the last
    // case.
    EXPECT_TRUE(NarvoManager::Instance()->GetCameraManager()->IsFading());
}

TEST_F(CameraCommands, WithoutTheirObjectsOnlyContinue) {
    Start("<MoveToView/><FadeToView/><StartSwipe/><ShakeCamera/><FadeSprite/><LetterBox height='5'/><CloseDialog/>[a]");
    EXPECT_EQ(Trace(), "a");
    EXPECT_EQ(Complaints(), "");
}

TEST_F(CameraCommands, StoppingTheBlockStopsItsPan) {
    Start("<MoveToView targetView='Far'/>", Scene);
    Play(0.5);
    main->Stop();
    Play(1);
    // The pan would have reached 300 in the second after the stop. Half the time gives about half
    // the way, 150.
    EXPECT_NEAR(Child("Camera").GetWorldPosition().x, 150, 30);
}

TEST_F(CameraCommands, TheLetterBoxLeavesItsBandFreeAndCollapses) {
    // The first command names no height and must not wait out its nine seconds, or the bands of
    // the second would be missing after Play(1).
    Start(
        "<LetterBox duration='9' waitUntilFinished='true'/>"
        "<LetterBox height='400' positionOnY='100' duration='0.5' color='#102030' waitUntilFinished='true'/>"
        "<Wait/><LetterBox displayType='HIDE' duration='0.5'/>",
        Scene);
    Object& top = Child("Stage/Screen/LetterBox/LetterBox/Top");
    Object& bottom = Child("Stage/Screen/LetterBox/LetterBox/Bottom");
    Play(1);
    // The screen reaches from -500 to 500. A free band of 400 around 100 reaches from -100 to 300,
    // which leaves 200 above and 400 below.
    EXPECT_EQ(top.GetSize().y, 200);
    EXPECT_EQ(bottom.GetSize().y, 400);
    EXPECT_EQ(top.Get<Image>()->GetColor(), Color(0x102030));
    // The letter box has moved behind Other in the order of siblings, where it stood first in the
    // scene.
    EXPECT_EQ(Child("Stage/Screen/LetterBox").SiblingIndex(), 1);
    Play(1.5);
    EXPECT_EQ(top.GetSize().y, 0);
    EXPECT_EQ(bottom.GetSize().y, 0);
}

TEST_F(CameraCommands, AParallaxLayerFollowsAPartOfTheWayToItsBackdrop) {
    Load("", R"(<Camera name="Camera" size="10" isMain="true" shows="@world"/>
        <Object name="World" ref="world"><Image name="Backdrop" size="10" pos="400 400"/><Parallax name="Layer" size="10" backgroundSprite="../Backdrop"/></Object>)");
    Frames(3);
    // The layer goes a quarter of the backdrop's 400 sideways and none of its 400 upwards.
    EXPECT_NEAR(Child("World/Layer").GetPlacement().position.x, 100, 0.01);
    EXPECT_EQ(Child("World/Layer").GetPlacement().position.y, 0);

    Accelerometer::Instance().Report({1, 0, -1});
    Frames(1);
    EXPECT_LT(Child("World/Layer").GetPlacement().position.x, 105) << "the tilt is smoothed";
    Play(1);
    EXPECT_NEAR(Child("World/Layer").GetPlacement().position.x, 112.5, 0.2) << "an eighth of a world unit";
    EXPECT_NEAR(Child("World/Layer").GetPlacement().position.y, 8.8, 0.2);
}

} // namespace
} // namespace game::Narvo
