// Objects of which there is one.
#include "game/app/core/application_pause.h"
#include "game/app/core/singleton_for_game_object.h"
#include "game/app/core/singleton_mono.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Sets no IsMadeAgain, so once its object has been destroyed, Instance stays empty.
class Conductor : public SingletonMono<Conductor, Forgets::Nothing> {
    COMPONENT(Conductor)
};

class Soloist : public SingletonMono<Soloist, Forgets::Nothing> {
    COMPONENT(Soloist)
  public:
    // Lets Instance make a new object after the last one was destroyed, until the stage quits.
    static constexpr bool IsMadeAgain = true;
};

DESCRIBE(Conductor, Component);
DESCRIBE(Soloist, Component);

TEST(SingletonMono, IsFoundOrMadeAndStaysAlone) {
    Stage stage;
    Ref<Conductor> placed = Object::Create("Placed")->Add<Conductor>();
    EXPECT_EQ(Conductor::Instance(), placed);
    EXPECT_TRUE(placed->GetObject().IsKeptAlive());
    // A later copy gives way to the one already known, and it is gone after the next step.
    Ref<Conductor> copy = Object::Create("Copy")->Add<Conductor>();
    stage.Step();
    EXPECT_FALSE(copy);
    EXPECT_EQ(Conductor::Instance(), placed);

    placed->GetObject().Destroy();
    stage.Step();
    EXPECT_FALSE(Conductor::Instance()) << "who is destroyed does not come back";
}

// No object is placed, so Instance makes one and names it after the full type. After Quit it makes
// none, not even for this class.
TEST(SingletonMono, OfOneVisitIsMadeAgainForTheNext) {
    Stage stage;
    Ref<Soloist> first = Soloist::Instance();
    EXPECT_EQ(first->GetObject().GetName(), FullName(typeid(Soloist)));
    first->GetObject().Destroy();
    stage.Step();
    EXPECT_FALSE(first);
    Ref<Soloist> second = Soloist::Instance();
    EXPECT_TRUE(second);
    EXPECT_EQ(Soloist::Instance(), second);
    Stage::Quit();
    EXPECT_FALSE(Soloist::Instance());
}

class Jukebox : public Corvane::Utilities::SingletonForGameObject<Jukebox> {
    COMPONENT(Jukebox)
  public:
    // Goes up with Initialize and down with Terminate: 1 means begun and not ended, 0 that neither
    // has run.
    int plays = 0;

  private:
    void Initialize() override { ++plays; }

    void Terminate() override { --plays; }
};

DESCRIBE(Jukebox, Component);

TEST(SingletonForGameObject, IsTheFirstThatWakes) {
    Stage stage;
    EXPECT_FALSE(Jukebox::Instance());
    // It is switched off before it can wake, so it does not claim the place although it was
    // created first.
    Object::Create("Off")->Add<Jukebox>([](Jukebox& off) { off.SetEnabled(false); });
    Ref<Jukebox> first = Object::Create("First")->Add<Jukebox>(), second = Object::Create("Second")->Add<Jukebox>();
    EXPECT_EQ(Jukebox::Instance(), first);
    EXPECT_TRUE(first->GetObject().IsKeptAlive());
    // The second stays in the scene as a plain component: it is neither initialized nor kept
    // alive.
    EXPECT_FALSE(second->GetObject().IsKeptAlive());
    EXPECT_EQ(first->plays, 1);
    EXPECT_EQ(second->plays, 0);
}

// A host without an object, which keeps the pause messages in the order they arrive.
struct Listener : Host {
    void OnPause(bool paused) { told.push_back(paused); }

    std::vector<bool> told;
};

TEST(ApplicationPause, ReachesThoseWhoAreNoComponents) {
    Stage stage;
    Listener listener;
    Ref<Object> object = Object::Create("Object");
    OnApplicationPauseAsObservable(object)->Paused.Bind(&listener, &Listener::OnPause);
    // The object and any component on it lead to the same observer.
    EXPECT_EQ(OnApplicationPauseAsObservable(object), OnApplicationPauseAsObservable(object->All().front()));
    Stage::Pause(true);
    Stage::Pause(false);
    EXPECT_EQ(listener.told, (std::vector{true, false}));
    object->Destroy();
    stage.Step();
    EXPECT_FALSE(OnApplicationPauseAsObservable(object));
}

} // namespace
