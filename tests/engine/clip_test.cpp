// What moves by data: tweens in layouts, clips and states.
#include "engine/anim/animator.h"
#include "engine/anim/clip_check.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/stored_tween.h"
#include "engine/data/files.h"
#include "engine/scene/template.h"
#include "engine/ui/graphic.h"
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Stagehand : Component { // is called by name
    COMPONENT(Stagehand)
  public:
    // Each call adds a word and a space, so the text shows both which calls came and in what
    // order.
    std::string calls;

    void Call(std::string what) { calls += what + " "; }

    void Done() { calls += "done "; }

    // Both watchers note when their wait is over. A wait with nothing to wait for ends at once,
    // which some tests check without a step in between.
    Async<> Watch(Ref<ClipPlayer> player) {
        co_await player->End();
        calls += "over ";
    }

    Async<> Watch(Ref<Animator> animator, float part) {
        co_await animator->Reach(part);
        calls += "reached ";
    }
};

// Layouts name Call and Done as text, in events and end actions, so these two have to be
// described.
DESCRIBE(Stagehand, Component, METHOD(Call), METHOD(Done));

struct Moving : testing::Test {
    // It is declared before root, so it exists before any object is made and outlives the
    // reference to it.
    Stage stage{{.content = "content"}};
    Ref<Object> root;

    Ref<Object> Show(std::string_view xml) { return root = Template::Read(xml, "test.xml")->Copy(); }

    // Time passes in steps of a tenth of a second. Repeated subtraction leaves a tiny remainder,
    // and the small limit keeps it from causing an extra step: Run(0.5) takes exactly five.
    void Run(double seconds) {
        for (; seconds > 1e-6; seconds -= 0.1) stage.Step(0.1);
    }

    Vec3 ScaleOf(const char* path) { return root->Find(path)->GetPlacement().scale; }

    // It empties the record as it returns it, so each check sees only the calls since the last
    // one.
    std::string Calls() { return std::exchange(root->Get<Stagehand>()->calls, ""); }
};

TEST_F(Moving, AClipTakesAMotionAtItsOwnTargetAndPace) {
    Show(R"(<Object name="Card">
              <ClipPlayer motion="Pulse"><clips name="Fx_Leave" motion="FadeOut" target="Mark" delay="1" length="3"/>
                <clips name="Glint" motion="Shine"/></ClipPlayer>
              <Group name="Mark"/>
            </Object>)");
    Ref<ClipPlayer> player = root->Get<ClipPlayer>();
    Ref<Group> mark = root->Find("Mark")->Get<Group>();
    EXPECT_TRUE(player->Has("Pulse"));
    EXPECT_EQ(player->Length("Fx_Leave"), 3);
    EXPECT_EQ(player->Length("Glint"), 3.2f) << "the motion's pause between two bands of light is missing";
    player->Play("Fx_Leave");
    // The delay of 1 lies within the length of 3, so the fade runs from 1 to 3. Checks at 0.9, 2.0
    // and 3.1 seconds find it not begun, under way and done; a delay added on top would still be
    // fading at 3.1.
    Run(0.9);
    EXPECT_EQ(mark->alpha, 1);
    Run(1.1);
    EXPECT_GT(mark->alpha, 0);
    EXPECT_LT(mark->alpha, 1);
    Run(1.1);
    EXPECT_NEAR(mark->alpha, 0, 1e-3);
}

TEST_F(Moving, AClipMayMoveInSteps) {
    Show(R"(<Object>
              <ClipPlayer whenShown="true">
                <clips name="Turn" loops="true" stepsPerSecond="2"><tracks property="Angles" keys="0: 0; 4: 360 Linear"/></clips>
              </ClipPlayer>
            </Object>)");
    // The clip turns 90 degrees a second but moves only each half second: at 0.4 it still shows
    // its start, and at 0.7 it shows the value for 0.5, which is 45.
    Run(0.4);
    EXPECT_EQ(root->GetPlacement().angles.z, 0);
    Run(0.3);
    EXPECT_EQ(root->GetPlacement().angles.z, 45);
}

TEST_F(Moving, StoredTweensAreDrivenThroughTheirObject) {
    Show(R"(<Object name="Card" pos="10 20">
              <Stagehand/>
              <StoredTween id="IN" kind="Position" from="0 -100" duration="1" ease="Linear" endAction="Done"/>
              <StoredTween id="GROW" target="Picture" from="0.5" to="2" duration="1" delay="0.5" ease="Linear" times="2" loop="ToAndFro"/>
              <Object name="Picture"><StoredTween kind="Alpha" to="0" whenShown="true" times="-1" duration="1" ease="Linear"/></Object>
              <Object name="Hidden" active="false"><StoredTween/></Object>
            </Object>)");
    // Without the last argument only the object's own tweens are found. With it those of its
    // children come too, except for the hidden one's, so Picture adds a third.
    EXPECT_EQ(StoredTween::On(*root).size(), 2);
    EXPECT_EQ(StoredTween::On(*root, "", true).size(), 3);
    // One is its own Alpha tween, the other is GROW, which sits on the root and names Picture as
    // its target.
    EXPECT_EQ(StoredTween::AimedAt(*root->Find("Picture")).size(), 2);
    Ref<StoredTween> in = StoredTween::On(*root, "IN").front(), grow = StoredTween::On(*root, "GROW").front();

    Run(0.5);
    EXPECT_NEAR(root->Find("Picture")->Get<Group>()->alpha, 0.5f, 1e-3) << "the clip plays by itself, without an end";
    EXPECT_FALSE(in->IsPlaying());

    in->Restart();
    // The from value is an offset to the place in the layout: 20 less 100 gives -80, and it
    // applies at once, before a step.
    EXPECT_EQ(root->GetPlacement().position, Vec3(10, -80));
    Run(0.5);
    EXPECT_NEAR(root->GetPlacement().position.y, -30, 1e-3);
    in->Pause();
    Run(1);
    // Forwards goes on from where the pause held it, so the second half takes the remaining half
    // second.
    in->Forwards();
    Run(0.5);
    EXPECT_EQ(root->GetPlacement().position, Vec3(10, 20));
    EXPECT_EQ(Calls(), "done ");
    in->Backwards();
    Run(1);
    EXPECT_EQ(root->GetPlacement().position, Vec3(10, -80));
    in->Complete();
    EXPECT_EQ(root->GetPlacement().position, Vec3(10, 20));
    // The end action ran once, at the end of the forward run. Neither running backwards nor
    // Complete has called it again.
    EXPECT_TRUE(Calls().empty());
    root->SetPosition({300, 0});
    in->Restart();
    EXPECT_EQ(root->GetPlacement().position, Vec3(300, -100)) << "the tween starts beside the new position";

    // After the delay of 0.5 half a second of motion has passed, halfway from 0.5 to 2, which is
    // 1.25. At 2 the motion is 1.5 seconds old and halfway back on its second run, so the value is
    // the same.
    grow->JumpTo(1);
    EXPECT_NEAR(ScaleOf("Picture").x, 1.25f, 1e-4);
    grow->JumpTo(2);
    EXPECT_NEAR(ScaleOf("Picture").y, 1.25f, 1e-4);
    grow->Kill();
    EXPECT_EQ(StoredTween::On(*root).size(), 1);
}

// Open scales the leaf from 1 to 3 in two seconds, with an event at each end. Swing turns it by 90
// degrees each half second and loops, so it does not end by itself. The tracks without a property
// move the scale.
constexpr const char* door = R"(<Object name="Door">
    <Stagehand/>
    <ClipPlayer usual="Open">
      <clips name="Open"><tracks target="Leaf" keys="0: 1; 1: 2 Linear; 2: 3 Linear"/>
        <events time="0" method="Call" argument="creak"/><events time="2" method="Call" argument="bang"/></clips>
      <clips name="Swing" loops="true" length="0.5"><tracks target="Leaf" property="Angles" keys="0: 0; 0.5: 90 Linear"/>
        <events time="0.3" method="Done"/></clips>
    </ClipPlayer>
    <Object name="Leaf"/>
  </Object>)";

TEST_F(Moving, ClipsPlayByNameAndCallMethodsOnTheWay) {
    Ref<ClipPlayer> player = Show(door)->Get<ClipPlayer>();
    Ref<Stagehand> hand = root->Get<Stagehand>();
    EXPECT_FALSE(player->IsPlaying());
    player->Play();
    // The watcher is started while Open plays. It does not report when Open gives way to the
    // queued Swing, but only once the player has stopped.
    hand->RunWhileAlive(hand->Watch(player));
    Run(0.5);
    EXPECT_TRUE(player->IsPlaying("Open"));
    EXPECT_FALSE(player->IsPlaying("Swing"));
    EXPECT_NEAR(ScaleOf("Leaf").x, 1.5f, 1e-4);
    player->SetSpeed(0);
    Run(1);
    EXPECT_NEAR(ScaleOf("Leaf").x, 1.5f, 1e-4);
    player->SetSpeed(1);
    player->Queue("Swing");
    // With the half second before the halt this makes exactly two seconds: Open has reached its
    // last key and event, and Swing takes over.
    Run(1.5);
    EXPECT_EQ(Calls(), "creak bang ");
    EXPECT_EQ(ScaleOf("Leaf").x, 3);
    EXPECT_TRUE(player->IsPlaying("Swing"));
    // Swing passes its event at 0.3 and 0.8, hence two calls. At 1.2 it is 0.2 into its third
    // round, and 0.2 of 0.5 times 90 is 36.
    Run(1.2);
    EXPECT_EQ(Calls(), "done done ");
    EXPECT_NEAR(root->Find("Leaf")->GetPlacement().angles.z, 36, 0.1);
    root->SetActive(false);
    root->SetActive(true);
    Run(0.1);
    EXPECT_EQ(Calls(), "over ") << "a hidden clip plays no more";

    // A name that is not there leaves nothing playing, so the wait for the end is over at once.
    player->Play("Nothing");
    hand->RunWhileAlive(hand->Watch(player));
    EXPECT_EQ(Calls(), "over ");
    EXPECT_EQ(player->Length("Open"), 2);
}

TEST_F(Moving, NothingIsShownAgainInTheMiddleOfAMovement) {
    Ref<ClipPlayer> player = Show(door)->Get<ClipPlayer>();
    player->Play();
    Run(0.5);
    root->SetActive(false);
    root->SetActive(true);
    // A clip that is interrupted by hiding jumps to its end, here scale 3, instead of stopping at
    // 1.5.
    EXPECT_EQ(ScaleOf("Leaf").x, 3);
    player->Play();
    player->SetSpeed(0);
    root->SetActive(false);
    root->SetActive(true);
    EXPECT_EQ(ScaleOf("Leaf").x, 1) << "a clip that is held stays where it is";
}

TEST_F(Moving, ClipsStandStillWithTheGamesTimeUnlessTheySayOtherwise) {
    Ref<ClipPlayer> player = Show(door)->Get<ClipPlayer>();
    player->Play();
    // The player follows the game's time, so the same half second moves nothing until realTime is
    // set.
    TimeStopped stopped;
    Run(0.5);
    EXPECT_EQ(ScaleOf("Leaf").x, 1);
    player->realTime = true;
    Run(0.5);
    EXPECT_NEAR(ScaleOf("Leaf").x, 1.5f, 1e-4);
}

TEST_F(Moving, AnAnimatorAnswersForItsStateAtOnce) {
    Ref<Animator> animator = Show(R"(<Object name="Shop">
        <Stagehand/>
        <Animator>
          <clips name="Idle" loops="true" length="1"/>
          <clips name="Open"><tracks target="Sign" property="Position" keys="0: 0; 1: 0 50 Linear"/></clips>
          <clips name="Sale"><tracks target="Sign" property="Active" keys="0: 0; 1: 1"/></clips>
          <transitions from="Idle" to="Open" when="start"/>
          <transitions from="Open" to="Sale" when="door=2 !closed" after="0.5"/>
          <transitions from="Sale" to="Idle"/>
        </Animator>
        <Object name="Sign" pos="5 5"/>
      </Object>)")
                                 ->Get<Animator>();
    Ref<Stagehand> hand = root->Get<Stagehand>();
    // No state was asked for; the first clip in the layout is the one it starts in.
    EXPECT_EQ(animator->State(), "Idle");
    Run(2.5);
    EXPECT_NEAR(animator->NormalizedTime(), 2.5f, 1e-3) << "the time of a state runs on";
    animator->Play("Open", 1);
    EXPECT_EQ(animator->State(), "Open");
    EXPECT_EQ(animator->NormalizedTime(), 1);
    // Starting at 1 applies the end of the clip at once, and the track's 50 is added to the
    // layout's position of 5 5.
    EXPECT_EQ(root->Find("Sign")->GetPlacement().position, Vec3(5, 55));
    animator->Play("Idle");
    EXPECT_EQ(root->Find("Sign")->GetPlacement().position, Vec3(5, 5)) << "the position is that of the layout";

    animator->Trigger("start");
    // The next transition wants door to be 2 and closed to be off; closed is not set here and
    // counts as off. It may happen only after 0.5 of Open.
    animator->Set("door", 2);
    Run(0.1);
    EXPECT_EQ(animator->State(), "Open");
    // Open has just begun, so 0.3 is reached on the third step from here, and 0.5 on the fifth,
    // when Sale takes over.
    hand->RunWhileAlive(hand->Watch(animator, 0.3f));
    Run(0.2);
    EXPECT_EQ(Calls(), "");
    Run(0.1);
    EXPECT_EQ(Calls(), "reached ");
    Run(0.2);
    EXPECT_EQ(animator->State(), "Sale");
    EXPECT_FALSE(root->Find("Sign")->IsActive());
    // Sale has no condition for leaving, so it returns to Idle when its clip is over. The sign is
    // visible again because Idle has no track that hides it.
    Run(1);
    EXPECT_EQ(animator->State(), "Idle");
    EXPECT_TRUE(root->Find("Sign")->IsActive());
    Run(0.1);
    EXPECT_EQ(animator->State(), "Idle") << "the trigger is used up";

    animator->Play("Missing");
    // An unknown state has no time that could be reached, so the wait ends at once and the watcher
    // does not hang.
    hand->RunWhileAlive(hand->Watch(animator, 1));
    EXPECT_EQ(Calls(), "reached ");
    root->SetActive(false);
    root->SetActive(true);
    // Showing the object again puts the animator back in its first state.
    EXPECT_EQ(animator->State(), "Idle");
}

TEST(ClipLibrary, BringsTheClipsOfAnotherLayout) {
    std::filesystem::path content = std::filesystem::path(testing::TempDir()) / "clips";
    create_directories(content);
    // The style file is written before the stage is made, since the stage is given this folder as
    // its content.
    std::ofstream(content / "style.xml") << "<Styles/>";
    std::ofstream(content / "moves.xml") << R"(<ClipPlayer><clips name="Pop"><tracks keys="0: 0; 1: 1"/></clips></ClipPlayer>)";
    Stage stage({.content = content.string()});
    Ref<ClipPlayer> player =
        Template::Read(R"(<ClipPlayer library="moves" usual="Pop" whenShown="true"/>)", "test.xml")->Copy()->Get<ClipPlayer>();
    EXPECT_TRUE(player->IsPlaying("Pop"));
    // The first key already applies when the clip starts, before a step, so the object does not
    // flash up at full size.
    EXPECT_EQ(player->GetObject().GetPlacement().scale.x, 0);
    stage.Step();
    // Only the copy is left among the roots; reading the clips from the library adds no object of
    // its own.
    EXPECT_EQ(Stage::Roots().size(), 1);
}

TEST(Keys, AreReadOrRefused) {
    Keys keys;
    EXPECT_TRUE(Parse("0: #FF000000; 0.25: #FF0000FF Linear;1:#00FF00", keys));
    // A colour is read as red, green, blue and then alpha, and six digits mean full alpha.
    // Printing gives the four as numbers from 0 to 255, with even spacing whatever the source had.
    EXPECT_EQ(Print(keys), "0: 255 0 0 0; 0.25: 255 0 0 255 Linear; 1: 0 255 0 255");
    // Among the refused are an unknown ease, times that run backwards or below zero, a fifth
    // number, and an empty key after the last semicolon. An empty text is refused as well.
    for (const char* text : {"", ":", "1", "0: ", "0: 1 Fast", "1: 1; 0: 1", "-1: 0", "0: 1 2 3 4 5", "x: 1", "0: 1; ;"})
        EXPECT_FALSE(Parse(text, keys)) << text;
}

TEST(ClipCheck, NamesEachMisspellingWithItsLine) {
    std::string folder = testing::TempDir() + "clip_check";
    WriteFile(folder + "/style.xml", "<Styles/>");
    WriteFile(folder + "/motion.xml",
              "<ClipPlayer><clips name='Pop'/><clips name='Spin'><tracks property='Angles' keys='1: -360'/></clips></ClipPlayer>");
    WriteFile(folder + "/page.xml", R"(<Object>
      <ClipPlayer usual="Opne">
        <clips name="Open" motion="Pop" target="Box"><tracks target="Bx" keys="0: 1"/></clips>
        <clips name="Close" motion="Popp"/>
      </ClipPlayer>
      <Object name="Box"><Animator><clips name="Idle"/><transitions from="Idle" to="Gone"/></Animator></Object>
      <Object name="Wheel" size="9 9"><ClipPlayer motion="Spin"/></Object>
      <Object name="Pendulum" size="9 9" anchor="left"><ClipPlayer motion="Spin"/></Object>
    </Object>)");
    Stage stage({.content = folder});
    // Errors are listed in a fixed order that is not that of the lines: the clips of a player come
    // before its usual clip. Pendulum turns by the same motion as Wheel but names its anchor, so
    // it is not reported.
    EXPECT_THAT(
        FindClipErrors("page", false),
        testing::ElementsAre("page.xml:3: target=\"Bx\": no such object below the clip's", "page.xml:4: motion=\"Popp\": no such motion",
                             "page.xml:2: usual=\"Opne\": no such clip", "page.xml:6: to=\"Gone\": no such clip",
                             "page.xml:7: motion=\"Spin\": the object turns about its pivot, which is not its middle"));
    DeleteAll(folder);
}

} // namespace
