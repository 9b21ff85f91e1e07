/*
 * Plays short stories in the shared scene and checks what portraits, pictures, backgrounds,
 * filters, effects and the camera look like at chosen moments. Each scene test calls Begin, which
 * builds a fresh scene and starts the block Main, then lets time pass in whole frames with Play,
 * Tap or Frames and looks at the objects. The trace shows how far the block has got: a letter
 * appears once the commands before it let the block go on. Times are therefore chosen a little
 * before or after the moment when something should happen.
 */
#include "engine/anim/particles.h"
#include "engine/media/audio_source.h"
#include "engine/ui/button.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/dialog/dialog_input.h"
#include "game/scenario/narvo/stage/camera_manager.h"
#include "game/scenario/narvo/stage/play_video.h"
#include "game/scenario/scenario_controller.h"
#include "tests/game/scenario_scene.h"

namespace game::Narvo {
namespace {

using Stages = StoryScene;

constexpr const char* ShowAnn = R"(<Portrait display="Show" character="@ann" portrait="icons/star" toPosition="@left"/>)";
constexpr const char* ShowBob = R"(<Portrait display="Show" character="@bob" portrait="icons/star" toPosition="@right"/>)";
// ImageShow puts its pictures here under the name popup_ and the sprite's name, such as
// popup_gift. A box template also lives here, so an empty stage still counts one child.
constexpr const char* Popups = "Stage/Screen/SafeArea/PopupImage";

TEST_F(Stages, AllButTheSpeakerAreDimmed) {
    Begin(std::string(ShowAnn) + ShowBob + R"(<Say character="@ann" storyText="{s=0}Hi"/><Say character="@bob" storyText="Ho"/>)");
    Play(1);
    EXPECT_EQ(Actor("ann").State.portraitImage->GetColor(), Color());
    EXPECT_EQ(Actor("bob").State.portraitImage->GetColor(), Stage::GetActiveStage()->dimColor);
    // The tap ends ann's line and lets bob speak, which swaps the two colours.
    Tap();
    Play(1);
    EXPECT_EQ(Actor("ann").State.portraitImage->GetColor(), Stage::GetActiveStage()->dimColor);
    EXPECT_EQ(Actor("bob").State.portraitImage->GetColor(), Color());
}

TEST_F(Stages, ReplaceTakesThePlaceOfTheOther) {
    // bob is given no position of his own, so standing at left shows that he took it over from
    // ann. Facing left is a mirrored figure, with a scale of -1 in x.
    Begin(ShowAnn +
          std::string(R"(<Portrait display="Replace" character="@bob" replacedCharacter="@ann" portrait="icons/star" facing="Left"/>)"));
    Play(1);
    EXPECT_FALSE(root->Find("Stage/Character/SafeArea/ann"));
    const Object& bob = At("Stage/Character/SafeArea/bob");
    EXPECT_EQ(bob.GetWorldPosition(), At("Stage/Character/Positions/left").GetWorldPosition());
    EXPECT_EQ(bob.GetPlacement().scale.x, -1);
}

TEST_F(Stages, APortraitThatReturnsWhileItFadesStays) {
    // The second Show runs while the figure is still fading out. When that fade would have ended,
    // it must neither remove the picture nor leave it transparent.
    Begin(ShowAnn + std::string(R"(<Wait _duration="1"/><Portrait display="Hide" character="@ann"/>)") + ShowAnn);
    Play(3);
    ASSERT_TRUE(Actor("ann").State.portraitImage);
    EXPECT_EQ(Actor("ann").State.portraitImage->GetColor(), Color());
}

TEST_F(Stages, ABounceGoesUpFromWhereTheFigureStandsAndEndsAtItsTarget) {
    Begin(ShowAnn + std::string(R"(<Portrait display="Show" character="@ann" toPosition="@right" move="true" bounce="true" bounceCount="2"
        bounceHeight="100" useDefaultSettings="false" moveDuration="2" waitUntilFinished="true"/>[a])"));
    const Object& ann = At("Stage/Character/SafeArea/ann");
    // Two bounces in two seconds take a second each. So the figure is near the full height of 100
    // after 0.5 seconds, back at the ground after 1 second, and at its target after 2, when the
    // command lets the block go on.
    Play(0.5);
    float ground = At("Stage/Character/Positions/left").GetPlacement().position.y;
    EXPECT_NEAR(ann.GetPlacement().position.y - ground, 97, 3);
    Play(0.5);
    EXPECT_NEAR(ann.GetPlacement().position.y - ground, 0, 8);
    EXPECT_EQ(Trace(), "");
    Play(1.2);
    EXPECT_EQ(ann.GetPlacement().position, At("Stage/Character/Positions/right").GetPlacement().position);
    EXPECT_EQ(Trace(), "a");
}

TEST_F(Stages, AFigureIsNeverTransparentWhileItsFaceChanges) {
    Begin(ShowAnn +
          std::string(R"(<Wait _duration="1"/><Portrait display="Show" character="@ann" portrait="icons/heart" toPosition="@left"/>)"));
    // The wait ends about here, so the loop below watches the change of faces frame by frame.
    Play(1);
    const Object& ann = *Actor("ann").State.portraitImage->ObjectRef();
    for (int i = 0; i < 15; ++i) {
        Frames(1);
        // During the change, a child named after the figure carries the old face. In each frame
        // either the figure or this child has to be fully opaque, or the background would shine
        // through.
        Ref<Object> old = ann.Find("ann(Clone)");
        EXPECT_TRUE(Actor("ann").State.portraitImage->GetColor().Alpha() == 1 || (old && old->Get<Image>()->GetColor().Alpha() == 1));
    }
    EXPECT_EQ(SpriteName(Actor("ann").State.portraitImage->sprite), "heart");
    EXPECT_FALSE(ann.Find("ann(Clone)"));
}

TEST_F(Stages, APortraitThatIsPlacedWhileItMovesStaysThere) {
    for (const char* bounce : {"false", "true"}) {
        // The first Show places ann at left, the second moves her to right for a second, and the
        // third puts her back at left halfway. After two seconds the move would long be over, so
        // any step it still made would show in the position. Bouncing is tried as well as the
        // plain move.
        Begin(Format(R"({0}<Portrait display="Show" character="@ann" toPosition="@right" move="true" bounce="{1}" useDefaultSettings="false"
              moveDuration="1"/><Wait _duration="0.5"/>{0})",
                     ShowAnn, bounce));
        Play(2);
        EXPECT_EQ(At("Stage/Character/SafeArea/ann").GetPlacement().position, At("Stage/Character/Positions/left").GetPlacement().position);
    }
}

TEST_F(Stages, AMirroredPortraitGrowsUpright) {
    Begin(R"(<Portrait display="Show" character="@ann" toPosition="@left" facing="Left"/><PortraitScale character="@ann" scaleFactor="2"
        scaleTweenDuration="0.5"/>)");
    Play(1);
    // Mirroring is kept in the sign of x, so the factor 2 has to turn -1 into -2 and leave y
    // positive. Setting all axes to the same number would turn the figure round or upside down.
    EXPECT_EQ(At("Stage/Character/SafeArea/ann").GetPlacement().scale, Vec3(-2, 2, 2));
}

TEST_F(Stages, CommandsWaitAsLongAsTheySay) {
    // The picture's own move does not hold up the block: the case that names it as gift, without
    // the item id 7, goes on at once.
    std::string picture = R"(<ImageShow itemId="7" sprite="icons/gift" move="FROM_LEFT" moveDuration="1"/>)";
    // Each case pairs commands with the seconds until the block goes on. A figure that is not on
    // the stage, such as bob, takes no time even if the command should wait. PortraitScale holds
    // the block when waitUntilFinished is left out and not when it is true, the reverse of
    // ShakePortrait. A dissolve without a renderer takes no time either.
    std::pair<std::string, double> cases[] = {
        {R"(<Portrait display="Hide" character="@bob" waitUntilFinished="true"/>)", 0},
        {R"(<PortraitScale character="@ann" scaleFactor="2" scaleTweenDuration="1" waitUntilFinished="true"/>)", 0},
        {R"(<PortraitScale character="@ann" scaleFactor="2" scaleTweenDuration="1"/>)", 1},
        {R"(<ShakePortrait characterName="ann" amount="5 5 0" duration="1" waitUntilFinished="true"/>)", 1},
        {R"(<ShakePortrait characterName="bob" duration="1" waitUntilFinished="true"/>)", 0},
        {R"(<ControlStage display="Hide" useDefaultSettings="false" fadeDuration="1" waitUntilFinished="true"/>)", 1},
        {R"(<BackgroundImageChange currentBackground="@background" sprite="icons/map" changeType="SLIDE_IN_FROM_TOP" duration="0.005"/>)",
         0},
        {R"(<BackgroundImageChange currentBackground="@background" sprite="icons/map" changeType="SLIDE_IN_FROM_TOP" duration="1"/>)", 1},
        {R"(<ScreenChangeDissolve m_Animator="@dissolve"/>)", 0},
        {R"(<ScreenChangeDissolve m_Animator="@dissolve" spriteRenderer="@background"/>)", 1},
        {R"(<TransitionGradation m_Animator="@wipe" m_CurrentSpriteObj="@background" m_TransitionSprite="icons/map"/>)", 1},
        {picture + R"(<ImageDisappear commandItemIdAndImageName="7|gift" type="FADE_OUT" delay="1" duration="1"/>)", 2},
        {picture + R"(<ImageDisappear commandItemIdAndImageName="7|gift" type="MOVE_OUT_TO_TOP" duration="1" waitUntilFinished="true"/>)",
         2},
        {picture + R"(<ImageDisappear commandItemIdAndImageName="gift" type="FADE_OUT" duration="1"/>)", 0},
        {R"(<SceneClearCommand waitForClick="false" another2="true"/>)", 2.5},
        {R"(<SceneTitleCommand/><PlayVideo/>)", 0},
    };
    for (const auto& [commands, seconds] : cases) {
        Begin(ShowAnn + commands + "[a]");
        int frames = 0;
        // The limit of 300 frames, ten seconds at 30 frames a second, turns a command that never
        // goes on into a failed check instead of an endless loop.
        for (; Trace().empty() && frames < 300; ++frames) Frames(1);
        EXPECT_NEAR(frames / 30.0, seconds, 0.2) << commands;
    }
}

TEST_F(Stages, AnOverlapClearsTheStageAndCoversTheView) {
    std::string change = R"(<BackgroundImageChange currentBackground="@background" )";
    Begin(change + R"(sprite="icons/map"/>)" + ShowAnn + R"(<ImageShow sprite="icons/gift" scale="0"/>)" + change +
          R"(sprite="icons/home" changeType="OVERLAP" duration="1"/>[a])");
    // A scale of 0 in the command shows the picture at its normal size.
    EXPECT_EQ(At(Popups).Find("popup_gift")->GetPlacement().scale.x, 1);
    Play(1.2);
    EXPECT_EQ(Trace(), "a");
    EXPECT_EQ(At("Stage/Character/SafeArea").ChildCount(), 0);
    EXPECT_EQ(At(Popups).ChildCount(), 1) << "the box template stays";
    // The overlap may use a second background meanwhile, but at the end one is left, still named
    // Background and with the new sprite.
    EXPECT_EQ(At("Backgrounds").ChildCount(), 1);
    const Object& background = At("Backgrounds/Background");
    EXPECT_EQ(SpriteName(background.Get<Image>()->sprite), "home");
    EXPECT_NEAR(background.GetSize().x * background.GetPlacement().scale.x, 2048, 1);
}

TEST_F(Stages, ALineWithoutASpeakerIsSeenAfterAnOverlap) {
    // The overlap clears the stage with ann on it, so the next line can't rely on a speaker to
    // bring the dialog back. Both commands that write lines are tried, and the text alone isn't
    // enough: the dialog must also be opaque.
    std::string overlap = R"(<Say character="@ann" storyText="{s=0}Hi"/><BackgroundImageChange currentBackground="@background"
        sprite="icons/home" changeType="OVERLAP" duration="0.5"/>)";
    for (std::string line : {R"(<Say storyText="{s=0}Ho"/>)", R"(<Conversation conversationText="{s=0}Ho"/>)"}) {
        Begin(overlap + line);
        Play(0.5);
        Tap();
        Play(2);
        EXPECT_EQ(Line(), "Ho") << line;
        EXPECT_EQ(Dialog().GetCanvasGroup().alpha, 1) << line;
    }
}

TEST_F(Stages, SepiaOfTheBackgroundGoesThroughTheFilterCamera) {
    Begin(R"(<CameraFilterOn targetCamera="@rear" filterType="SEPIA"/><Wait _duration="1"/><CameraFilterOff targetCamera="@rear"/>)");
    ASSERT_EQ(CameraFilter::Enabled().size(), 1u);
    // The command names the rear camera, yet the filter sits on another one, which shows the
    // background and leaves the characters unchanged.
    const CameraFilter& filter = *CameraFilter::Enabled().front();
    EXPECT_EQ(filter.GetObject().GetName(), "filterCam");
    EXPECT_TRUE(filter.Covers(At("Backgrounds/Background")));
    EXPECT_FALSE(filter.Covers(At("Stage/Character")));
    Play(1.2);
    EXPECT_TRUE(CameraFilter::Enabled().empty());
}

// An inactive template with two parts: Fx is done after about 0.2 + 0.3 = 0.5 seconds, its child
// Late after about 0.2 + 1 = 1.2. The checks at 0.8 and 1.3 seconds lie on both sides of Late's
// end.
constexpr const char* Effect = R"(<Particles name="Fx" ref="fx" duration="0.2" lives="0.3" active="false">
    <Particles name="Late" duration="0.2" lives="1"/></Particles>)";

TEST_F(Stages, AnEffectGoesWhenItsLastPartHasStopped) {
    Begin(R"(<SpawnParticle Particle="@fx" layer="SCREEN" depth="FRONT" WaitUntilFinish="true"/>[a])", Effect);
    Play(0.8);
    EXPECT_EQ(Trace(), "");
    Play(0.5);
    EXPECT_EQ(Trace(), "a");
    EXPECT_FALSE(root->Find("Stage/Screen/Fx"));
}

TEST_F(Stages, AnEffectsSoundPlaysOnThePartThatItNames) {
    for (const char* playType : {"LOOP", "ONESHOT", "EMIT"}) {
        // The effect itself loops in all three rounds; only the way its sound is played changes.
        // The sound names Late, so Fx must not get a source.
        Begin(Format(R"(<SpawnParticle Particle="@fx" layer="SCREEN" depth="FRONT" playType="LOOP">
                          <audioClipList particleName="Late" audioClip="sounds/effects/magic" playType="{0}" volume="0.5"/>
                        </SpawnParticle>)",
                     playType),
              Effect);
        Play(0.3);
        EXPECT_FALSE(At("Stage/Screen/Fx").Get<AudioSource>());
        EXPECT_TRUE(At("Stage/Screen/Fx/Late").Get<AudioSource>()->IsPlaying()) << playType;
    }
}

TEST_F(Stages, AScriptCanShowTheTitlePanel) {
    // The raw string needs the delimiter xml because the script contains a bracket followed by a
    // quote, which would end a plain raw string.
    Begin(R"xml(<ExecuteLua luaScript="local panel = luautils:Find('Screen'):Find('SafeArea/SceneTitle')
                                       panel:SetActive(true) panel:SetData('One Ticket')"/>)xml");
    Frames(2);
    Object& panel = At("Stage/Screen/SafeArea/SceneTitle");
    EXPECT_EQ(panel.Find("Title/Text")->Get<Text>()->GetText(), "One Ticket");
    panel.Find("BtnNext")->Get<Button>()->Click();
    EXPECT_EQ(panel.Get<DialogInput>()->clickMode, ClickMode::ClickOnButton);
}

TEST_F(Stages, ALoopingEffectStandsBehindItsCharacterUntilItIsEnded) {
    // Left open after the equals sign, so that each use adds the character's name and closes the
    // tag.
    std::string spawn = R"(<SpawnParticle Particle="@fx" layer="CHARACTER" depth="BACK" playType="LOOP" selectedCharacterName=)";
    Begin(ShowAnn + spawn + "\"bob\"/>" + spawn + R"("ann"/><DestoryParticle particleObjectName="Fx" delayTime="2"/>[a])", Effect);
    const Object& portraits = At("Stage/Character/SafeArea");
    // The delay of DestoryParticle does not hold up the block. The effect is still there after 1.9
    // seconds and gone after 2.2.
    EXPECT_EQ(Trace(), "a");
    Play(1.9);
    ASSERT_EQ(portraits.ChildCount(), 2) << "a character who is not on the stage gets none";
    // Earlier children are drawn first, so the effect has to come before ann to stand behind her.
    EXPECT_EQ(portraits.Child(0)->GetName(), "Fx");
    Play(0.3);
    EXPECT_EQ(portraits.ChildCount(), 1);
}

TEST_F(Stages, TheCameraPansAlongAPathAndMovesWhatItShows) {
    Begin("");
    Ref<View> left = At("Views/left").Get<View>(), right = At("Views/right").Get<View>();
    NarvoManager::Instance()->GetCameraManager()->PanToPath(Camera::Main(), {left, right}, 2);
    Play(1);
    EXPECT_NEAR(At("ScenarioCamera").GetWorldPosition().x, -200, 10);
    Play(1.1);
    // The scenery is moved and scaled to frame a view. Seen through the transform of Backgrounds,
    // the last view of the path must therefore lie at the origin.
    Vec2 centre = At("Backgrounds").ToWorld() * right->GetObject().GetWorldPosition();
    EXPECT_NEAR(centre.Length(), 0, 0.01) << "the view is in the middle of the screen";
    // A view half as large as the natural size, for example, shows the scenery at twice its scale.
    EXPECT_FLOAT_EQ(At("Backgrounds").GetPlacement().scale.x, Camera::NaturalSize / right->viewSize);
    EXPECT_EQ(CameraManager::CalcCameraSize({}, *left, *left), left->viewSize) << "two views at one place";
}

TEST(StoryFilms, LieInTheFolderOfTheirStory) {
    // The first two parts of the scene name become folders and the third is not used. Of the
    // movie's path only the file name remains. Photo albums have one folder for all.
    EXPECT_EQ(PlayVideo::MoviePath("a_b_c", "movies/intro.mp4"), "Download/resources/mission/a/b/scenario_resource/intro.mp4");
    EXPECT_EQ(PlayVideo::MoviePath("photo_albums_1", "x.mp4"), "Download/resources/photo_albums/rewards/scenarios/movies/x.mp4");
}

} // namespace
} // namespace game::Narvo
