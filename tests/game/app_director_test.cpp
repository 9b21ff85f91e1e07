// Scenes change one at a time, whole, and can be left at any moment.
#include "engine/core/stage.h"
#include "engine/ui/graphic.h"
#include "game/app/core/director.h"
#include "game/app/core/ui_fader.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Shared by all scenes of a test. Lines are added until Frame::Lines takes them out.
struct Diary : engine::Singleton<Diary> {
    std::vector<std::string> lines;
};

void Note(const std::string& line) { Diary::Instance().lines.push_back(line); }

// A scene that writes down what the director does with it. Its routine never ends by itself and
// uses the scene, so it has to be stopped before the scene goes.
class SmallScene : public CBaseScene {
  public:
    // A next below zero means that the scene asks for no other scene when it leaves.
    explicit SmallScene(std::string name, int next = -1) : name(std::move(name)), next(next) {}

    // Needed besides OnFinish, since a scene can be destroyed without having been left, or, like
    // the refused copy below, without ever having started.
    ~SmallScene() override { steps.Stop(); }

    void OnStart(int previous) override {
        Note(name + " after " + std::to_string(previous));
        // A root object under the scene's name shows later whether the change has cleared the old
        // scene away.
        Object::Create(name);
        steps = Work();
    }

    void OnFinish() override {
        // Asks for a change in the middle of a change, which the director has to refuse.
        if (next >= 0) Note(CDirector::ChangeScene(next) ? "changes while it leaves" : "refused");
        steps.Stop();
        Note("left " + name);
    }

    void OnUpdate() override { ++frames; }

    void OnAppExit() override { Note("exit " + name); }

    int frames = 0;

  private:
    Async<> Work() {
        for (;;) co_await NextFrame();
    }

    std::string name;
    int next;
    Routine steps;
};

// The stage is a member, so it exists before the constructor's body creates the director. The
// first change is only asked for here; Settle steps until it is done.
struct Frame {
    Frame() {
        Object::Create("Director")->Add<CDirector>();
        CDirector::RegisterScene(50, std::make_unique<SmallScene>("one", 52));
        CDirector::RegisterScene(51, std::make_unique<SmallScene>("two"));
        CDirector::RegisterScene(52, std::make_unique<SmallScene>("three"));
        CDirector::ChangeScene(50);
    }

    void Settle() {
        while (CDirector::GetCurrentSceneID() < 0) stage.Step();
    }

    // Hands the lines over and leaves the diary empty, so each check sees only what came after the
    // one before.
    std::vector<std::string> Lines() { return std::exchange(Diary::Instance().lines, {}); }

    Stage stage;
};

TEST(Director, ChangesOneSceneAtATime) {
    Frame frame;
    EXPECT_FALSE(CDirector::RegisterScene(51, std::make_unique<SmallScene>("copy")));
    frame.Settle();
    // The number -9999 is what the first scene is told, as no scene came before it.
    EXPECT_EQ(frame.Lines(), std::vector<std::string>{"one after -9999"});
    auto* one = static_cast<SmallScene*>(CDirector::GetCurrentScene().Get());
    frame.stage.Step();
    EXPECT_EQ(one->frames, 1);

    // Asking for the present scene succeeds without starting it again; an unknown number is
    // refused and changes nothing.
    EXPECT_TRUE(CDirector::ChangeScene(50)) << "the scene is there already";
    EXPECT_FALSE(CDirector::ChangeScene(99));
    EXPECT_EQ(CDirector::GetCurrentSceneID(), 50);

    EXPECT_TRUE(CDirector::ChangeScene(51));
    // From the moment a change is accepted there is no current scene, and a second request is
    // refused.
    EXPECT_FALSE(CDirector::GetCurrentScene());
    EXPECT_FALSE(CDirector::ChangeScene(52));
    frame.Settle();
    EXPECT_EQ(frame.Lines(), (std::vector<std::string>{"refused", "left one", "two after 50"}));
    // The director keeps a scene that it has left, so its count can still be read. It must not
    // have been updated during the change.
    EXPECT_EQ(one->frames, 1);
    EXPECT_FALSE(Object::FindRoot("/one"));
    EXPECT_TRUE(Object::FindRoot("/two"));
}

struct Waiter : Host {
    Async<> Restart() {
        // Without this wait the request would fall into the first change and be refused.
        co_await CDirector::ChangeEnded();
        Note("restart");
        CDirector::ChangeScene(52);
    }
};

// The first change has only been asked for when the waiter starts. Scene one is therefore complete
// before the restart is noted, and then leaves for scene three.
TEST(Director, WhatIsAskedForDuringAChangeWaitsForItsEnd) {
    Frame frame;
    Waiter waiter;
    waiter.RunWhileAlive(waiter.Restart());
    for (int i = 0; i < 8; ++i) frame.stage.Step();
    EXPECT_EQ(frame.Lines(), (std::vector<std::string>{"one after -9999", "restart", "refused", "left one", "three after 50"}));
}

TEST(Director, CanQuitInEachFrameOfAChange) {
    for (int frames = 0; frames < 5; ++frames) {
        Frame frame;
        frame.Settle();
        CDirector::ChangeScene(51);
        for (int i = 0; i < frames; ++i) frame.stage.Step();
        EXPECT_EQ(Stage::Failures(), 0);
    } // A fault in the quitting itself is a crash.
}

// Each letter makes a type of its own and so a singleton of its own. Dispose writes through
// farewells, which must be set before the stage ends.
template <char Name> struct Musician : engine::Singleton<Musician<Name>> {
    void Dispose() { *farewells += Name; }

    std::string* farewells = nullptr;
};

TEST(Director, DisposesOfSingletonsInTheirOrderUnlessASceneChanges) {
    for (bool duringChange : {false, true}) {
        std::string farewells;
        {
            // The string lies outside this block because the disposal happens when the frame is
            // destroyed. The order is that of registration, 2 and then 1, and 3 has been taken
            // out. In the middle of a change none is disposed of.
            Frame frame;
            frame.Settle();
            auto& first = Musician<'1'>::Instance();
            auto& second = Musician<'2'>::Instance();
            auto& third = Musician<'3'>::Instance();
            first.farewells = second.farewells = third.farewells = &farewells;
            EXPECT_TRUE(CDirector::RegisterDisposableSingleton(second));
            EXPECT_TRUE(CDirector::RegisterDisposableSingleton(first));
            EXPECT_TRUE(CDirector::RegisterDisposableSingleton(third));
            EXPECT_FALSE(CDirector::RegisterDisposableSingleton(second)) << "it is registered already";
            EXPECT_TRUE(CDirector::UnRegisterDisposableSingleton(third));
            EXPECT_FALSE(CDirector::UnRegisterDisposableSingleton(third));
            if (duringChange) CDirector::ChangeScene(51);
        }
        EXPECT_EQ(farewells, duringChange ? "" : "21");
    }
}

// Fading in sets the alpha to 0 at once, before any step. Both fades are still running after 14
// steps and over after 16, although the second has no group to change.
TEST(UIFader, TakesItsTimeEvenWhenTheGroupHasGone) {
    Stage stage;
    Ref<CUIFader> fader = Object::Create("Camera")->Add<CUIFader>();
    Ref<Object> screen = Object::Create("Screen");
    Ref<Group> group = screen->Add<Group>();
    Async<> in = fader->FadeCanvasGroup(group, true), out = fader->FadeCanvasGroup({}, false);
    in.Begin();
    out.Begin();
    EXPECT_EQ(group->GetAlpha(), 0);
    for (int i = 0; i < 14; ++i) stage.Step();
    EXPECT_FALSE(in.Ended());
    EXPECT_FALSE(out.Ended());
    stage.Step();
    stage.Step();
    EXPECT_TRUE(in.Ended());
    EXPECT_TRUE(out.Ended());
    EXPECT_EQ(group->GetAlpha(), 1);
}

} // namespace
