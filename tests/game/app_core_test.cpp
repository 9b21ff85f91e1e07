// Objects of which there is one.
#include "game/app/core/singleton_for_game_object.h"
#include "game/app/core/singleton_mono.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

class Conductor : public SingletonMono<Conductor> {
    COMPONENT(Conductor)
};

DESCRIBE(Conductor, Component);

TEST(SingletonMono, IsFoundOrMadeAndStaysAlone) {
    Stage stage;
    Ref<Conductor> placed = Object::Create("Placed")->Add<Conductor>();
    EXPECT_EQ(Conductor::Instance(), placed);
    EXPECT_TRUE(placed->GetObject().IsKeptAlive());
    Ref<Conductor> copy = Object::Create("Copy")->Add<Conductor>();
    stage.Step();
    EXPECT_FALSE(copy);
    EXPECT_EQ(Conductor::Instance(), placed);

    placed->GetObject().Destroy();
    stage.Step();
    Ref<Conductor> made = Conductor::Instance();
    EXPECT_EQ(made->GetObject().GetName(), FullName(typeid(Conductor)));
    EXPECT_EQ(Conductor::Instance(), made);
    Stage::Quit();
    EXPECT_FALSE(Conductor::Instance());
}

class Jukebox : public Corvane::Utilities::SingletonForGameObject<Jukebox> {
    COMPONENT(Jukebox)
  public:
    int plays = 0;

  private:
    void Initialize() override { ++plays; }

    void Terminate() override { --plays; }
};

DESCRIBE(Jukebox, Component);

TEST(SingletonForGameObject, IsTheFirstThatWakes) {
    Stage stage;
    EXPECT_FALSE(Jukebox::Instance());
    Object::Create("Off")->Add<Jukebox>([](Jukebox& off) { off.SetEnabled(false); });
    Ref<Jukebox> first = Object::Create("First")->Add<Jukebox>(), second = Object::Create("Second")->Add<Jukebox>();
    EXPECT_EQ(Jukebox::Instance(), first);
    EXPECT_TRUE(first->GetObject().IsKeptAlive());
    EXPECT_FALSE(second->GetObject().IsKeptAlive());
    EXPECT_EQ(first->plays, 1);
    EXPECT_EQ(second->plays, 0);
}

} // namespace
