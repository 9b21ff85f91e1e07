// Ten minutes of a game whose screens come and go: nothing of them may stay behind.
#include "engine/anim/clip_player.h"
#include "engine/anim/particles.h"
#include "engine/core/world.h"
#include "engine/media/audio_source.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "tests/engine/pictures.h"

using namespace engine;

namespace {

// Coins and Offer are shared by every shop the test opens. What a shop binds or awaits here has to
// go with the shop, or the handler and coroutine counts would grow with each visit.
struct Purse : Singleton<Purse> { // outlives every screen that watches it
    Value<int> Coins;
    Event<int> Offer;
};

struct Question : Component {
    COMPONENT(Question)
  public:
    Event<int> Answered;

    // Suspends until Answered is raised and hands its argument on, so the 1 raised in Ask is what
    // gets added to the purse.
    Async<int> Answer() {
        int answer = co_await Answered;
        co_return answer;
    }
};

DESCRIBE(Question, Component);

struct Shop : Component {
    COMPONENT(Shop)
  public:
    Ref<ListView> Wares;
    Ref<Text> Coins;
    Ref<Button> Buy;
    Ref<Image> Photo;
    int visit = 0;

    void OnStart() override {
        Wares->Bind(this, &Self::RowAt);
        Wares->SetCount(200);
        Purse::Instance().Coins.Bind(this, [this](int coins) { Coins->SetNumber(coins); });
        Buy->Bind(this, &Self::Ask);
        // Fills the picture with the number of the visit as its byte, so visits of one run differ
        // in their pixels. It reads visit, which must therefore be set before OnStart runs.
        Photo->SetSprite(Sprite::Of({64, 64, std::vector<unsigned char>(64 * 64 * 4, static_cast<unsigned char>(visit))}));
        FadeTo(GetObject(), 1, 0.3f);
        ScaleTo(Photo->GetObject(), {1.2f, 1.2f, 1}, 0.4f).Repeat(-1, Loop::ToAndFro);
        GetObject()
            .Add<AudioSource>([](AudioSource& source) {
                source.sound = Sound::Silence(5, "music");
                source.loop = true;
            })
            ->Play();
        // Both Haggles are still suspended when the shop is destroyed. One is tied to being shown
        // and the other to being alive, so closing has to end both kinds.
        RunWhileShown(Haggle());
        RunWhileAlive(Haggle()); // This offer never comes.
    }

    // Supplies the row the list asks for; "Ware" is the name of the template in the layout below.
    Component* RowAt(int row) {
        Button* ware = Wares->Take<Button>("Ware");
        ware->Find<Text>("Text")->SetText(std::to_string(row));
        ware->Bind(this, &Self::Ask);
        ware->RunWhileShown(Glow(ware));
        return ware;
    }

    // Has no end of its own: it lasts until the row is hidden or destroyed. The Ref is taken by
    // value, so the coroutine keeps its own across each wait.
    Async<> Glow(Ref<Button> ware) {
        for (;;) co_await ScaleTo(ware->GetObject(), {1, 1, 1}, 0.5f);
    }

    Async<> Haggle() {
        int price = co_await Purse::Instance().Offer;
        Purse::Instance().Coins += -price;
    }

    Async<> Ask() { // every second one is closed by somebody else
        Ref<Question> question = Object::Create("Question", &GetObject().Top())->Add<Question>();
        question->GetObject().Add<Image>();
        // On even visits the question fades for 0.2 seconds and then answers itself; on odd ones
        // it is gone before its answer is awaited.
        if (visit % 2) question->GetObject().Destroy();
        else FadeTo(question->GetObject(), 0, 0.2f).AtEnd(question.Get(), [question = question.Get()] { question->Answered(1); });
        Purse::Instance().Coins += co_await question->Answer();
        question->GetObject().Destroy();
    }
};

// These names equal those of the objects in the layout. The Shop tag sets none of the fields
// there, yet OnStart uses all four, so a renamed object needs its field renamed too.
DESCRIBE(Shop, Component, FIELD(Wares, "Wares"), FIELD(Coins, "Coins"), FIELD(Buy, "Buy"), FIELD(Photo, "Photo"));

// A row takes 120 and a gap of 8, so the list's height of 1000 shows about eight of the 200 rows.
const char* const shop = R"(<Object name="Shop" anchor="fill">
  <Shop/>
  <Image name="Photo" size="300 300" anchor="top"/>
  <Text name="Coins" style="title" anchor="top-right" width="400" height="80"/>
  <ListView name="Wares" size="900 1000" gap="8">
    <Template name="Ware" style="card" height="120"><Button/><Text name="Text" style="body"/></Template>
  </ListView>
  <Button name="Buy" style="primary" text="Buy" anchor="bottom" size="500 120"/>
  <Particles name="Confetti" rate="20"/>
  <ClipPlayer name="Sign" whenShown="true">
    <clips name="Swing" loops="true"><tracks property="Angles" keys="0: 0 0 0; 0.5: 0 0 20; 1: 0 0 0"/></clips>
  </ClipPlayer>
</Object>)";

TEST(Soak, NothingOfAClosedScreenStaysBehind) {
    // A visit takes three seconds, so these visits fill a minute.
    constexpr int Visits = 20, Steps = 15;
    Window window(270, 480, true);
    Stage stage({.content = "content", .width = 270, .height = 480, .draws = true});
    Ref<Template> layout = Template::Read(shop, "shop.xml");
    Ref<Object> root = Object::Create("root");
    root->FillParent();
    auto spend = [&](int minutes) {
        for (int visit = 0; visit < minutes * Visits; ++visit) {
            // The amounts start over every 20 visits, so later minutes show the same range as the
            // first.
            Purse::Instance().Coins = 1000 + visit % Visits;
            Ref<Shop> open = layout->Copy(root)->Get<Shop>();
            // Has to come before the first step, as the shop uses the number when it starts.
            open->visit = visit;
            // Fourteen steps here and one after closing make 15 of 0.2 seconds, which is three
            // seconds.
            for (int step = 1; step < Steps; ++step) {
                stage.Step(0.2);
                if (!root->Find("Question")) open->Buy->Click();
                // Each step scrolls past more than two rows of 128, so rows keep coming and going.
                open->Wares->SetOffset({0, step * 300.f});
            }
            open->GetObject().Destroy();
            stage.Step(0.2);
        }
        // Read after the last shop is closed and one more step has passed, so an open screen
        // doesn't count.
        return world->alive;
    };
    // The first minute is the measure, including whatever is made once and kept. Nine more minutes
    // may not raise any count.
    auto first = spend(1), last = spend(9);
    EXPECT_LE(last.targets, first.targets);
    EXPECT_LE(last.coroutines, first.coroutines);
    EXPECT_LE(last.handlers, first.handlers);
    EXPECT_LE(last.pictures, first.pictures);
    // A counter that stood at zero would pass the comparisons above without proving anything.
    EXPECT_TRUE(first.targets);
    EXPECT_TRUE(first.coroutines);
    EXPECT_TRUE(first.handlers);
    EXPECT_TRUE(first.pictures);
    EXPECT_EQ(Stage::Failures(), 0);
}

} // namespace
