// The general commands and the event handlers.
#include "engine/anim/animator.h"
#include "engine/device/scripted_device.h"
#include "engine/input/cursor.h"
#include "engine/input/input.h"
#include "engine/input/keyboard.h"
#include "engine/physics/body.h"
#include "engine/ui/graphic.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/scenario/narvo/commands/music_manager.h"
#include "game/scenario/narvo/commands/rect_transform_extension.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/script/task.h"
#include "game/settings/option_parameter.h"
#include "tests/game/scenario_stage.h"
#include <gmock/gmock.h>

namespace game::Narvo {
namespace {

struct Commands : StoryStage {
    // Press and release come with no frame between them. The frames afterwards let the handlers
    // and the blocks that they start run, so a caller can read the trace at once.
    void Tap(Vec2 place) {
        Input::Down(0, place);
        Input::Up(0, place);
        Frames(3);
    }

    // The pointer jumps to its end in one move, so nothing on the way is touched. The frames
    // before the move let the press take hold first, and those after it let the drag be noticed
    // before the release.
    void Drag(Vec2 from, Vec2 to) {
        Input::Down(0, from);
        Frames(2);
        Input::Move(0, to);
        Frames(3);
        Input::Up(0, to);
        Frames(1);
    }
};

TEST_F(Commands, CalculateTheirResult) {
    // Some results need a second look. Round takes 2.5 to the even 2. Repeat wraps 0.5 by the
    // range's length of 2 to 2.5, and PingPong reflects 3.5 at the upper end 3 to 2.5. LerpAngle
    // takes the short way of 20 degrees from 350 and stops at 360 without wrapping to 0. InvLerp
    // gives (8 - 2) / (4 - 2) = 3 unless it is clamped to 1.
    std::pair<const char*, float> cases[] = {
        {"Abs inValue='-2'", 2},
        {"Exp inValue='1'", 2.71828f},
        {"Inv inValue='4'", 0.25f},
        {"Neg inValue='4'", -4},
        {"Sign inValue='0'", 1},
        {"Sqrt inValue='9'", 3},
        {"Log mode='Base10' inValue='100'", 2},
        {"Round inValue='2.5'", 2},
        {"Round function='Ceil' inValue='-1.5'", -1},
        {"Trig function='Rad2Deg' inValue='1'", 57.29578f},
        {"Curve inValue='0.25'", 0.25f},
        {"Curve curve='0: 10; 2: 20 Linear' inValue='1'", 15},
        {"Clamp lower='1' upper='3' value='7'", 3},
        {"Clamp mode='Repeat' lower='1' upper='3' value='0.5'", 2.5f},
        {"Clamp mode='PingPong' lower='1' upper='3' value='3.5'", 2.5f},
        {"Lerp percentage='2'", 1},
        {"Lerp mode='LerpUnclamped' percentage='2'", 2},
        {"Lerp mode='LerpAngle' a='350' b='10' percentage='0.5'", 360},
        {"InvLerp a='2' b='4' value='8'", 1},
        {"InvLerp clampResult='false' a='2' b='4' value='8'", 3},
        {"Map value='0.5' newRangeLower='10' newRangeUpper='20'", 15},
        {"MinMax function='Max' inLHSValue='1' inRHSValue='2'", 2},
        {"Pow baseValue='2' exponentValue='3'", 8},
    };
    for (auto [command, result] : cases) {
        // The result goes through the variable x, so the reference of the output field is tested
        // along with the arithmetic.
        Start(Format("<{0} outValue.floatRef='@x'/>", command));
        EXPECT_NEAR(flowchart->GetFloatVariable("x"), result, 1e-4) << command;
    }
}

TEST_F(Commands, HaveTheirEffectBeforeTheNextOne) {
    // The lid sits at the box's own position and has scale 3 1 1 inside 2 2 1, hence the position
    // 3 4 0 and the lossy scale 6 2 1 below.
    const char* scene =
        R"(<Object name="Box" ref="box" size="10" pos="3 4" scale="2 2 1"><Object name="Lid" ref="lid" size="10" scale="3 1 1"/></Object>
        <Toggle name="Switch" ref="switch"/><Slider name="Slider" ref="slider"/><GameObjectVariable ref="made" key="made"/>
        <Block blockName="Heard"><MessageReceived message="hello"/>[h]</Block><Block ref="other" blockName="Other">[o]</Block>)";
    // Each trace shows that a command was done before the next one ran. Setting ChildCount changes
    // nothing, so the count stays 1. Of the two messages just the lower-case one is heard, and its
    // block writes h before the sender goes on to the dot. StopAllBlocks also ends the calling
    // block, so its a is missing. RandomInteger excludes its upper bound, which leaves 4 as the
    // one possible result. HasBlock is given the trace itself, which holds Other by then.
    std::pair<const char*, const char*> cases[] = {
        {"<ToInt inValue='3.5' outValue.integerRef='@n'/>[{$n}]", "4"},
        {"<Vector3Arithmetic operation='Div' lhs='2 6 9' rhs='2 3 3' output.vector3Ref='@v'/>[{$v}]", "1 2 3"},
        {"<Vector3Normalise vec3In='0 0 5' vec3Out.vector3Ref='@v'/><Vector3Fields vec3.vector3Ref='@v' z.floatRef='@x'/>[{$x}]", "1"},
        {"<TransformProperty transformData='@lid' inOutVar='@v'/>[{$v}]", "3 4 0"},
        {"<TransformProperty property='LossyScale' transformData='@lid' inOutVar='@v'/>[{$v}]", "6 2 1"},
        {"<TransformProperty getOrSet='Set' property='ChildCount' transformData='@box' inOutVar='@n'/>"
         "<TransformProperty property='ChildCount' transformData='@box' inOutVar='@n'/>[{$n}]",
         "1"},
        {"<SpawnObject _sourceObject='@lid' _parentTransform='@box' _newlySpawnedObject.gameObjectRef='@made'/>[{$made}]", "Lid(Clone)"},
        {"<SetToggleState toggle='@switch' value='true'/><GetToggleState toggle='@switch' toggleState='@b'/>[{$b}]", "True"},
        {"<SendMessage _message='Hello'/><SendMessage messageOLD='hello' messageTarget='AllFlowcharts'/>[.]", "h."},
        {"<InvokeEvent invokeType='DynamicString' stringParameter='Other'><stringEvent target='.' method='ExecuteBlock'/></InvokeEvent>",
         "o"},
        {"<CallMethod targetObject='.' methodName='StopAllBlocks'/>[a]", ""},
        {"<InvokeMethod targetObject='.' targetComponentAssemblyName='Narvo.Flowchart' targetMethod='SetIntegerVariable'>"
         "<methodParameters objValue.typeFullname='string' objValue.stringValue='n'/>"
         "<methodParameters objValue.typeFullname='int' objValue.intValue='7'/></InvokeMethod>[{$n}]",
         "7"},
        {"[Other]<InvokeMethod targetObject='.' targetComponentAssemblyName='Flowchart' targetMethod='HasBlock' saveReturnValue='true' "
         "returnValueVariableKey='b' returnValueType='bool'><methodParameters objValue.typeFullname='string' variableKey='trace'/>"
         "</InvokeMethod>[{$b}]",
         "OtherTrue"},
        {"<RandomInteger variable='@n' minValue='4' maxValue='5'/>[{$n}]", "4"},
        {"<NarvoPriorityIncrease/><NarvoPriorityReset/><NarvoPriorityDecrease/><NarvoPriorityCount outVar='@n'/>[{$n}]", "-1"},
    };
    for (auto [commands, trace] : cases) {
        Start(commands, scene);
        EXPECT_EQ(Trace(), trace) << commands;
    }
    EXPECT_EQ(Complaints(), "");
}

TEST_F(Commands, WithoutTheirInputsOnlyContinue) {
    for (const char* command : {"PlaySound",       "StopMusic",      "ControlAudio",    "PlaySynthSound",
                                "MoveTo",          "ShakeScale",     "RotateCoded",     "StopTweensCoded",
                                "FadeUI",          "ShowSprite",     "SetSortingLayer", "SetClickable2D",
                                "SetCollider",     "SetActive",      "Destroy",         "SpawnObject",
                                "ReadTextFile",    "PlayAnimState",  "SetAnimBool",     "AddForce2D",
                                "SetInteractable", "SetSliderValue", "GetKey",          "TransformProperty",
                                "CallMethod",      "InvokeEvent",    "InvokeMethod",    "DebugLog",
                                "SetLanguage",     "SetVariable",    "SaveVariable",    "Jump"}) {
        // The commands have no attributes at all, so each one meets its references empty and must
        // neither wait nor complain.
        Start(Format("<{0}/>[a]", command));
        EXPECT_EQ(Trace(), "a") << command;
        // A summary is also asked of commands that are not filled in yet, so it has to cope with
        // empty references.
        EXPECT_NO_THROW(main->commandList.front()->GetSummary()) << command;
    }
    EXPECT_EQ(Complaints(), "");
}

TEST_F(Commands, OfDownloadedStoriesReachOnlyWebPagesAndDescribedMethods) {
    // The scripted device has to be in place before Start, because the commands run there and
    // their calls are to be recorded.
    engine::Stage::Use<Device>(std::make_unique<ScriptedDevice>());
    Start(
        "<OpenURL url='sms:123'/><OpenURL url='file:///etc/passwd'/><OpenURL url='https://example.com/'/>"
        "<InvokeMethod targetObject='.' targetComponentAssemblyName='Flowchart' targetMethod='Remove'/>[a]");
    // The list must match exactly: the sms and file addresses may not reach the device in any
    // form.
    EXPECT_THAT(static_cast<ScriptedDevice&>(Device::Instance()).calls, testing::ElementsAre("open https://example.com/"));
    // A refused command does not end the block; the next one still runs.
    EXPECT_EQ(Trace(), "a");
    EXPECT_THAT(Complaints(), testing::HasSubstr("no method Flowchart.Remove"));
}

TEST_F(Commands, TweensEndAtTheirTarget) {
    // The end is read from one channel of the object, since the same tween means something else in
    // world space than in its parent's.
    struct Case {
        const char* command;
        Channel channel;
        Vec3 end;
    };

    // The object stands at 10 0 in a parent at 100 0 and is turned by 90 degrees. So isLocal puts
    // 5 6 at 105 6 in the world, and an offset of 5 0 along its own axes adds 5 to y, while in
    // world space it adds 5 to x. The mark lies straight below, which makes the angle -90. A full
    // turn is added as 90 + 360 = 450 and not wrapped. A target transform goes before a target
    // position. From, punch and shake tweens end where the object was.
    Case cases[] = {
        {"MoveTo _toPosition='5 6'", Channel::WorldPosition, {5, 6}},
        {"MoveTo _toPosition='5 6' isLocal='true'", Channel::WorldPosition, {105, 6}},
        {"MoveTo _toPosition='5 6' _toTransform='@mark'", Channel::WorldPosition, {110, -50}},
        {"MoveFrom _fromPosition='5 6'", Channel::LocalPosition, {10, 0}},
        {"MoveAdd _offset='5 0'", Channel::LocalPosition, {10, 5}},
        {"MoveAdd _offset='5 0' space='World'", Channel::LocalPosition, {15, 0}},
        {"RotateTo _toRotation='0 0 30'", Channel::LocalAngles, {0, 0, 30}},
        {"RotateAdd _offset='0 0 360'", Channel::LocalAngles, {0, 0, 450}},
        {"ScaleAdd _offset='1 2'", Channel::Scale, {2, 3, 1}},
        {"LookTo _toTransform='@mark'", Channel::LocalAngles, {0, 0, -90}},
        {"PunchScale _amount='1 1'", Channel::Scale, {1, 1, 1}},
        {"ShakePosition _amount='9 9'", Channel::LocalPosition, {10, 0}},
        {"MoveCoded _toPosition='1 2' _absAdd='Additive'", Channel::LocalPosition, {11, 2}},
        {"MoveCoded _toPosition='1 2' _toFrom='From'", Channel::LocalPosition, {10, 0}},
        {"RotateCoded rotateMode='LookAt2D' _toTransform='@mark'", Channel::LocalAngles, {0, 0, -90}},
        {"ScaleCoded _toScale='2 2 2'", Channel::Scale, {2, 2, 2}},
    };
    for (const Case& c : cases) {
        Start(Format("<{0} _targetObject='@it'/>[a]", c.command), R"(<Object name="Mark" ref="mark" size="1" pos="110 -50"/>
            <Object name="Base" size="1" pos="100 0"><Object name="It" ref="it" size="1" pos="10 0" angle="90"/></Object>)");
        // The trace must be empty at 0.9 seconds and filled at 1.1, so the command waits for a
        // tween of one second.
        Play(0.9);
        EXPECT_EQ(Trace(), "") << c.command;
        Play(0.2);
        EXPECT_EQ(Trace(), "a") << c.command;
        Vec3 off = ReadChannel(Child("Base/It"), c.channel) - c.end;
        EXPECT_LT(std::hypot(off.x, off.y, off.z), 0.01f) << c.command;
    }
}

TEST_F(Commands, AStoppedTweenLetsItsCommandGoOnAndAStoppedBlockItsTween) {
    const char* move = "<MoveTo _targetObject='@it' _toPosition='100 0' _tweenName='walk' easeType='21'/>[a]";
    const char* scene = "<Object name='It' ref='it' size='1'/><Block blockName='Halt'><StopTween _tweenName='walk'/></Block>";
    Start(move, scene);
    Play(0.5);
    // The tween is found by its name from another block. The trace at 0.7 seconds can come just
    // from this stop, as the tween would have run until 1.
    flowchart->ExecuteBlock("Halt");
    Play(0.2);
    EXPECT_EQ(Trace(), "a");
    EXPECT_NEAR(Child("It").GetPlacement().position.x, 50, 1);

    Start(move, scene);
    // Here the block is stopped and not the tween: the object still arrives at 100, but the
    // command after the tween does not run.
    main->Stop();
    Play(1.2);
    EXPECT_EQ(Trace(), "");
    EXPECT_EQ(Child("It").GetPlacement().position.x, 100);
}

TEST_F(Commands, MusicFadesFromTheOptionsVolumeBeforeTheNextBegins) {
    // The option counts to 100 and the source to 1, so 60 makes 0.6 the full volume in this test.
    COptionParameter::SetSoundVolume(SOUND_TYPE::BGM, 60);
    MusicManager& music = *NarvoManager::Instance()->GetMusicManager();
    AudioSource& source = *music.GetObject().Get<AudioSource>();
    music.PlayMusic(Sound::Silence(9, "first"), true, 0, 0);
    music.PlayMusic(Sound::Silence(9, "second"), true, 1, 0);
    Play(0.5);
    EXPECT_EQ(source.GetSound().Name(), "first");
    // The change of music first fades the old piece out for a second. Halfway through, the first
    // is still playing at half of 0.6.
    EXPECT_NEAR(source.volume, 0.3, 0.01);
    Play(0.6);
    EXPECT_EQ(source.GetSound().Name(), "second");
    EXPECT_FLOAT_EQ(source.volume, 0.6f);

    music.StopMusic(1);
    Play(0.5);
    // This stop comes while the volume is down to about 0.3. Taking that as the volume to restore
    // would leave later music too quiet.
    music.StopMusic(1);
    Play(1.1);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_FLOAT_EQ(source.volume, 0.6f) << "a second stop must not keep the half-faded volume";

    // The change to the first of these is still waiting for its fade when the second begins at
    // once. The waiting change must be dropped, or it would replace the last piece a second later.
    music.PlayMusic(Sound::Silence(9, "overtaken"), true, 1, 0);
    music.PlayMusic(Sound::Silence(9, "last"), true, 0, 0);
    Play(1.1);
    EXPECT_EQ(source.GetSound().Name(), "last");
}

TEST_F(Commands, ALoopStopsTheOtherSourcesOfItsTag) {
    // Load leaves the main block unstarted, because the sources need their sounds and have to be
    // playing before the command runs.
    Load("<ControlAudio control='PlayLoop' _audioSource='A' fadeDuration='1' endVolume='0.5' waitUntilFinished='true'/>[a]",
         "<AudioSource name='A' tag='music'/><AudioSource name='B' tag='music'/><AudioSource name='C'/>");
    for (Ref<AudioSource> source : engine::Stage::FindAll<AudioSource>()) {
        source->SetSound(Sound::Silence(9, "tune"));
        source->Play();
    }
    flowchart->ExecuteBlock(main);
    Play(1.1);
    EXPECT_EQ(Trace(), "a");
    EXPECT_EQ(Child("A").Get<AudioSource>()->volume, 0.5f);
    // B shares the tag of A and is stopped, while C has no tag and plays on.
    EXPECT_FALSE(Child("B").Get<AudioSource>()->IsPlaying());
    EXPECT_TRUE(Child("C").Get<AudioSource>()->IsPlaying());
}

TEST_F(Commands, ForcesMoveABodyUntilItIsStopped) {
    // An impulse of 1 times 4 on a mass of 2 gives a speed of 2 units, or 200 a second at 100 to
    // the unit. Gravity is off so that nothing else moves the ball.
    Start(
        "<AddForce2D rb='@ball' forceMode='Impulse' force='1 0' forceScaleFactor='4'/><AddTorque2D rb='@ball' force='1'/><Wait/>"
        "<StopMotionRigidBody2D rb='@ball' motionToStop='Velocity'/>",
        "<Body name='Ball' ref='ball' size='10' mass='2' gravityScale='0'/>");
    Play(2);
    // Without the stop the ball would be near 400 after two seconds.
    EXPECT_NEAR(Child("Ball").GetWorldPosition().x, 200, 10);
    // Stopping the velocity leaves the spin from the torque.
    EXPECT_GT(Child("Ball").Get<Body>()->GetAngularVelocity(), 0);
}

TEST_F(Commands, ContactsStartTheBlocksOfTheirKindPhaseAndTag) {
    // The ghost starts lower than the stone, so it passes through the flowchart's object first and
    // gives t and x before the stone lands with c. It is a trigger, so the collision handler for
    // its tag must stay silent.
    Load("", R"(<Collider/>
        <Block><Trigger2D tagFilter="ghost"/>[t]</Block><Block><Trigger FireOn="4"/>[x]</Block>
        <Block><Collision2D tagFilter="stone"/>[c]</Block><Block><Collision tagFilter="ghost"/>[wrong]</Block>
        <Body name="Ghost" tag="ghost" size="20" pos="0 100"><Collider isTrigger="true"/></Body>
        <Body name="Stone" tag="stone" size="20" pos="0 600"><Collider shape="Circle"/></Body>)");
    // The flowchart's object needs a size before its collider can be met by the falling bodies.
    flowchart->GetObject().Place({.size = {100, 100}});
    Play(2);
    EXPECT_EQ(Trace(), "txc");
}

TEST_F(Commands, UpdateTickFiresOnTheStepsThatItNames) {
    std::pair<int, const char*> cases[] = {{0, ""}, {1, "ttt"}, {4, "ttt"}};
    for (auto [steps, ticks] : cases) {
        Load("", Format(R"(<Block><UpdateTick FireOn="{0}"/>[t]</Block>)", steps));
        Frames(2);
        // The first two frames are for starting up. What they traced is cut off, and just the
        // three frames after them are counted, one t for each.
        size_t before = Trace().size();
        Frames(3);
        EXPECT_EQ(Trace().substr(before), ticks) << steps;
    }
}

TEST_F(Commands, AFieldIsSelectedWhenShownAndItsHandlerFiresWhenEditingEnds) {
    // The field starts inactive, so that making it active later is what selects it.
    Load("", R"(<Block><EndEdit targetInputField="Field"/>[e]</Block>
        <InputField name="Field" size="400 100" active="false"><SelectOnEnable/><Text name="Text"/></InputField>)");
    Frames(2);
    Ref<InputField> field = Child("Field").Get<InputField>();
    field->SetActive(true);
    Frames(2);
    EXPECT_TRUE(field->IsFocused());
    // Gaining the focus must not count as the end of editing.
    EXPECT_EQ(Trace(), "");
    // Taking the focus away ends the editing and starts the block.
    Input::Focus(nullptr);
    Frames(2);
    EXPECT_EQ(Trace(), "e");
}

TEST_F(Commands, InfoTextIsShownWhileItIsEnabled) {
    Load("", R"(<InfoText name="Info" info="Take two"/>)");
    Frames(2);
    // The text is looked up in the whole stage on each call, so the test does not depend on where
    // InfoText puts it.
    auto isShown = [] {
        return std::ranges::any_of(engine::Stage::FindAll<Text>(), [](Ref<Text> text) { return text->GetText() == "Take two"; });
    };
    EXPECT_TRUE(isShown());
    Child("Info").SetActive(false);
    Frames(2);
    EXPECT_FALSE(isShown());
}

TEST_F(Commands, HandlersHearTheSceneKeysAndWidgets) {
    // One flowchart holds all the handlers, and each writes its own letters, so the final trace
    // also proves the order and that no handler fired twice.
    Load("", R"(<Block><GameStarted waitForFrames="3"/>[s]</Block><Block><FlowchartEnabled/>[e]</Block>
        <Block><KeyPressed keyCode="left"/><GetKey keyCode="right" keyCodeNameNegative="left" outValue="@n"/>[{$n}]</Block>
        <Block><KeyPressed keyCode="left" keyPressType="KeyUp"/>[u]</Block><Block><ApplicationState FireOn="4"/>[p]</Block>
        <Block><ButtonClicked targetButton="Button"/>[b]</Block><Block><ToggleChanged targetToggle="Toggle" toggleState="@b"/>[{$b}]</Block>
        <Block><TransformChanged FireOn="1"/>[c]</Block>
        <Button name="Button" size="100"/><Toggle name="Toggle" size="100" pos="200 0"/>)");
    Frames(2);
    EXPECT_EQ(Trace(), "e");
    // GameStarted waits for three frames, so its s is missing after two and comes with this one.
    Frames(1);
    EXPECT_EQ(Trace(), "es");
    Keyboard::Down("Left");
    Frames(2);
    // The smooth axis does not jump to -1 with the key but has gone a fifth of the way after two
    // frames.
    EXPECT_NEAR(Keyboard::SmoothAxis("Horizontal"), -0.2, 0.01);
    Keyboard::Up("Left");
    Frames(1);
    // Pausing and resuming together give one p, since the handler names just one of the changes.
    engine::Stage::Pause(true);
    engine::Stage::Pause(false);
    Tap({0, 0});
    Tap({200, 0});
    // Losing a child is a change of the flowchart's transform, and nothing before it in this test
    // was: c comes last.
    Child("Button").Destroy();
    Frames(2);
    EXPECT_EQ(Trace(), "es-1upbTruec");
}

TEST_F(Commands, AClickableObjectTakesTapsAndShowsItsCursorWhileEnabled) {
    engine::Stage::Use<Device>(std::make_unique<ScriptedDevice>());
    Load("<SetClickable2D targetClickable2D='Door' activeState='false'/>", R"(<Block><ObjectClicked clickableObject="Door"/>[c]</Block>
        <Clickable2D name="Door" size="100" hoverCursor="hand"><Collider shape="Circle"/></Clickable2D>)");
    // The point 45 45 lies inside the square of 100 but about 64 from the centre, outside the
    // circle of radius 50. The collider's shape decides, so this tap does not count.
    Tap({45, 45});
    Tap({0, 0});
    EXPECT_EQ(Trace(), "c");
    Cursor::Hover(Vec2{0, 0});
    Frames(1);
    EXPECT_TRUE(Cursor::Picture());
    Cursor::Hover(std::nullopt);
    Frames(1);
    EXPECT_FALSE(Cursor::Picture());
    // The main block has not run until here, so the taps and the hovering above met an enabled
    // object.
    flowchart->ExecuteBlock(main);
    Tap({0, 0});
    EXPECT_EQ(Trace(), "c");
}

TEST_F(Commands, ADragCompletesOverItsTargetAndElseReturns) {
    Load("", R"(<Block><DragStarted draggableObject="Key"/>[s]</Block><Block><DragCancelled draggableObject="Key"/>[c]</Block>
        <Block><DragEntered draggableObject="Key" targetObject="Lock"/>[e]</Block>
        <Block><DragCompleted draggableObject="Key" targetObject="Lock"/>[!]</Block>
        <Draggable2D name="Key" size="100" returnOnCompleted="false"><Collider isTrigger="true"/></Draggable2D>
        <Collider name="Lock" size="100" pos="300 0" isTrigger="true"/>)");
    // This drop is far from the lock, so the drag is cancelled.
    Drag({10, 0}, {10, 300});
    EXPECT_EQ(Trace(), "sc");
    // The key needs about a second to glide back. The second drag takes hold at 10 0 again and
    // would miss a key that is still away.
    Play(1.1);
    EXPECT_NEAR(Child("Key").GetWorldPosition().y, 0, 0.01);
    Drag({10, 0}, {310, 0});
    Play(1.1);
    EXPECT_EQ(Trace(), "scse!");
    // The key was held 10 to the right of its centre and keeps that distance, so a release at 310
    // leaves it at 300. It stays there because returnOnCompleted is false.
    EXPECT_NEAR(Child("Key").GetWorldPosition().x, 300, 0.01);
}

TEST_F(Commands, AnimatorParametersDriveItsTransitions) {
    // The same transition takes an integer or a trigger as its condition. A trigger that is set
    // and reset before the animator's next frame has no effect, so the last case stays shut.
    std::pair<const char*, const char*> cases[] = {
        {"<PlayAnimState animator='Door' stateName='open'/>", "open"},
        {"<SetAnimInteger _animator='Door' _parameterName='go' value='1'/>", "open"},
        {"<SetAnimTrigger _animator='Door' _parameterName='go'/>", "open"},
        {"<SetAnimTrigger _animator='Door' _parameterName='go'/><ResetAnimTrigger _animator='Door' _parameterName='go'/>", "shut"},
    };
    for (auto [commands, state] : cases) {
        Start(commands,
              R"(<Animator name="Door"><clips name="shut"/><clips name="open"/><transitions from="shut" to="open" when="go"/></Animator>)");
        Frames(2);
        EXPECT_EQ(Child("Door").Get<Animator>()->State(), state) << commands;
    }
}

TEST_F(Commands, StatesOnDifferentAnimatorLayersPlaySideBySide) {
    // The nested animator is layer 1. Both layers have a walk, to 50 in layer 0 and to -50 in
    // layer 1, so x tells which one played. Without a layer the state is searched for: grow is
    // found in layer 1, and walk is taken from layer 0. Layer 2 does not exist and nothing moves.
    // One trigger drives the transitions of both layers.
    struct {
        const char* commands;
        float x, scale;
    } cases[] = {
        {"<PlayAnimState animator='Cat' stateName='walk' layer='0'/><PlayAnimState animator='Cat' stateName='grow' layer='1'/>", 50, 2},
        {"<PlayAnimState animator='Cat' stateName='grow'/>", 0, 2},
        {"<PlayAnimState animator='Cat' stateName='walk'/>", 50, 1},
        {"<PlayAnimState animator='Cat' stateName='walk' layer='1'/>", -50, 1},
        {"<PlayAnimState animator='Cat' stateName='walk' layer='2'/>", 0, 1},
        {"<SetAnimTrigger _animator='Cat' _parameterName='go'/>", 50, 2},
    };

    for (auto [commands, x, scale] : cases) {
        Start(commands, R"(<Animator name="Cat">
            <clips name="sit"/><clips name="walk"><tracks property="Position" keys="0: 0; 0.2: 50 0"/></clips>
            <transitions from="sit" to="walk" when="go"/>
            <Animator>
              <clips name="rest"/><clips name="grow"><tracks property="Scale" keys="0: 1; 0.2: 2"/></clips>
              <clips name="walk"><tracks property="Position" keys="0: 0; 0.2: -50 0"/></clips>
              <transitions from="rest" to="grow" when="go"/>
            </Animator></Animator>)");
        // The tracks end at 0.2 seconds and hold their last key, which allows the exact
        // comparison.
        Play(0.4);
        EXPECT_EQ(Child("Cat").GetPlacement().position.x, x) << commands;
        EXPECT_EQ(Child("Cat").GetPlacement().scale.x, scale) << commands;
    }
}

TEST_F(Commands, SpritesAreShownFadedAndSorted) {
    Start(
        "<ShowSprite spriteRenderer='Back' _visible='false'/><SetSpriteOrder targetSprites='@front' orderInLayer='5'/>"
        "<SetSortingLayer targetObject='Back' sortingLayer='Foreground'/><Wait/><FadeUI targetObjects='@back'/>[a]",
        "<Image name='Back' ref='back'><Object name='Holder'><Image name='Dot' touchable='false'/></Object></Image><Image name='Front' "
        "ref='front'/>");
    Ref<Graphic> dot = Child("Back/Holder/Dot").Get<Graphic>();
    // Hiding reaches through the holder, which has no graphic itself, down to the dot.
    EXPECT_EQ(dot->GetColor().a, 0);
    // Front has the higher order, but Back was moved to another sorting layer. The dot is not
    // touchable and so is not hit in place of Back.
    EXPECT_EQ(Input::HitsAt({0, 0}).at(0)->GetName(), "Back") << "the layer counts before the order";
    Play(2.2);
    EXPECT_EQ(Trace(), "a");
    EXPECT_EQ(dot->GetColor().a, 255);
}

TEST_F(Commands, PointerAndVisibilityHandlersWatchTheFlowchartsObject) {
    Load(
        "",
        R"(<Collider/><Block><Mouse FireOn="64"/>[c]</Block><Block><Mouse FireOn="8"/>[l]</Block><Block><Render FireOn="64"/>[i]</Block>)");
    // The handlers name no object and watch the flowchart's own, which must have a size before the
    // tap can hit it.
    flowchart->GetObject().Place({.size = {100, 100}});
    Tap({0, 0});
    // Moving the object far out of view is what the render handler reports with i.
    flowchart->GetObject().SetPosition({5000, 0});
    Frames(1);
    EXPECT_EQ(Trace(), "cli");
}

TEST_F(Commands, AnExecuteHandlerRunsTheScriptBesideIt) {
    // The bindings give the script the flowchart under the name chart. Nothing else starts Main
    // here, so the number of letters is the number of times that the script ran.
    Load("[a]", R"-(<LuaScript name="Script" luaScript="chart:ExecuteBlock('Main')"><ExecuteHandler executeMethods="3"/>
        <LuaBindings><boundObjects key="chart" obj="@flowchart"/></LuaBindings></LuaScript>)-");
    Play(2.5);
    EXPECT_EQ(Trace(), "aaa");
}

TEST_F(Commands, ATaskWaitsWhilePausedAndTellsThatItWasStopped) {
    int steps = 0;
    // The optional tells a handler that was not called from one that was called with false.
    std::optional<bool> wasStopped;
    Task task([&steps] { return ++steps < 10; });
    task.Finished().Bind(&engine::Stage::Get<Host>(), [&wasStopped](bool stopped) { wasStopped = stopped; });
    Frames(2);
    task.Pause();
    Frames(2);
    task.Stop();
    Frames(1);
    // The two steps are from before the pause: neither the paused frames nor the stop may advance
    // the task.
    EXPECT_EQ(steps, 2);
    EXPECT_EQ(wasStopped, true);
}

TEST_F(Commands, ATaskThatIsRestartedAtOnceStillAdvancesOnceAFrame) {
    int steps = 0;
    std::vector<bool> endings;
    Task task([&steps] { return ++steps < 5; });
    // The handler is bound before Stop, so that it hears the end of the first run too.
    task.Finished().Bind(&engine::Stage::Get<Host>(), [&endings](bool stopped) { endings.push_back(stopped); });
    task.Stop();
    task.Start();
    Frames(3);
    // If the stopped run were still advancing beside the new one, the count would be beyond 3 by
    // now.
    EXPECT_EQ(steps, 3);
    // The function returns false at its fifth step, so these frames include the end of the run.
    Frames(3);
    EXPECT_EQ(endings, (std::vector{true, false})) << "the first run was stopped, and the second came to its end";
}

TEST_F(Commands, AnotherPivotLeavesTheRectangleInPlace) {
    Ref<Object> object = Object::Create("box");
    object->SetScale({2, 2, 1});
    // At scale 2 the rectangle reaches from -100 to 100 around its centre. The new pivot is its
    // upper left corner, so the position has to move there for the rectangle to stay.
    RectTransformExtension::SetPivot(*object, {0, 1});
    EXPECT_EQ(object->GetWorldPosition(), (Vec2{-100, 100}));
}

} // namespace
} // namespace game::Narvo
