// Toasts and banners come one after another, and none is left over.
#include "engine/anim/animator.h"
#include "engine/anim/particles.h"
#include "engine/input/input.h"
#include "engine/ui/graphic.h"
#include "engine/ui/text.h"
#include "game/ui/feedback/fx_star_rating_control.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/widgets/input_filters.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Holds the objects that show the toast and the banner. They belong to the canvas and are reused
// for one text after another, so the cases look at what they say and not at whether they exist.
struct Lines : GameScreen {
    Ref<Object> toast = canvas->GetObject().FindDeep("Toast"), banner = canvas->GetObject().FindDeep("Contents");

    // An inactive line says nothing, so a single comparison checks both that the line is shown and
    // what it says.
    static std::string Said(Ref<Object> line) { return line->IsActive() ? line->InChildren<Text>()->GetText() : ""; }
};

TEST_F(Lines, ToastsWaitForEachOther) {
    Toast::MakeTextForContent("one");
    // An empty text must not take a turn: "two" is expected straight after "one".
    Toast::MakeTextForContent("");
    Toast::MakeTextForContent("two", MSG_TYPE::None, 2);
    Toast::MakeTextForContent("three");
    Play(1);
    EXPECT_EQ(Said(toast), "one");
    float middle = toast->GetWorldPosition().y;
    Play(1);
    EXPECT_EQ(Said(toast), "two");
    EXPECT_LT(toast->GetWorldPosition().y, middle);
    Toast::SetHideToast();
    EXPECT_EQ(Said(toast), "");
    // The end of "two" overlaps the start of "three" on the same object. A fade still running for
    // the old toast would lower the alpha of the new one, hence the check for exactly 1.
    Play(0.6);
    EXPECT_EQ(Said(toast), "three");
    EXPECT_FLOAT_EQ(toast->Get<Group>()->GetAlpha(), 1) << "the end of the one before does not reach it";
    Play(1.2);
    EXPECT_EQ(Said(toast), "");
}

TEST_F(Lines, AToastOutlivesTheChangeOfSceneThatFollowsIt) {
    Toast::MakeTextForContent("saved");
    // The toast is hidden before a frame has run, so it is still waiting its turn. Hiding must not
    // drop it from the queue.
    Toast::SetHideToast();
    Play(0.5);
    EXPECT_EQ(Said(toast), "saved");
}

TEST_F(Lines, BannersSlideInWaitAndGo) {
    Notifications::Show("one");
    Notifications::Show("two");
    Play(1.1);
    EXPECT_EQ(Said(banner), "one");
    EXPECT_FLOAT_EQ(banner->GetPlacement().position.y, -276);
    Play(4.2);
    EXPECT_EQ(Said(banner), "two");
    Notifications::ClearAll();
    EXPECT_FALSE(Notifications::IsShow());
    // No banner is open at this second call. If it left a mark for a banner to clear, the next one
    // would be swallowed.
    Notifications::ClearAll();
    Notifications::Show("three");
    Play(3);
    EXPECT_EQ(Said(banner), "three") << "clearing without a banner does not hold back the next";
}

TEST_F(Lines, ATapSendsABannerAwayAndRunsItsHandler) {
    struct Owner : Host {
        int taps = 0;
    } owner;

    Notifications::Show("tap me", {&owner, [&owner] { ++owner.taps; }});
    Play(1.5);
    Vec2 place = banner->ToWorld() * banner->GetRect().Center();
    Input::Down(0, place);
    Play(0.04);
    Input::Up(0, place);
    // The check comes about 2.6 s after the banner was shown. A banner left alone still stands
    // after 3 s, as the case above shows, so it is the tap that sent this one away.
    Play(1.1);
    EXPECT_EQ(owner.taps, 1);
    EXPECT_FALSE(Notifications::IsShow());
}

TEST_F(Lines, ScreensHoldBannersBackOrLoseThem) {
    Ref<Object> one = Object::Create("one"), other = Object::Create("other");
    one->Add<NotificationsWait>();
    other->Add<NotificationsWait>();
    Notifications::Show("later");
    one->SetActive(false);
    Play(0.5);
    EXPECT_FALSE(Notifications::IsShow()) << "the other screen still wants quiet";
    other->SetActive(false);
    Play(0.5);
    EXPECT_TRUE(Notifications::IsShow());
    Notifications::ClearAll();

    other->Add<NotificationsIgnore>();
    // The other screen now has both components. Destroying the first screen and detaching the wait
    // leaves just the one that ignores banners.
    other->SetActive(true);
    one->Destroy();
    other->Get<NotificationsWait>()->Detach();
    Notifications::Show("lost");
    // The banner must be lost and not merely held back. If it had been kept, it would come up
    // before "seen" once the screen is switched off.
    Play(5.1);
    other->SetActive(false);
    Notifications::Show("seen");
    Play(0.5);
    EXPECT_EQ(Said(banner), "seen");
}

TEST_F(Lines, ManyRefusedCharactersBringOneBanner) {
    Ref<PreventUnsupportLanguageScript> filter = Object::Create("field")->Add<PreventUnsupportLanguageScript>();
    // Three refusals come within one frame. If each brought a banner of its own, they would follow
    // one another and one would still be showing after the 6.1 s played below.
    for (char16_t unit : {u'\u2605', u'\u266A', u'\u2605'}) filter->OnValidateInput(u"", 0, unit);
    Play(1.1);
    EXPECT_TRUE(Notifications::IsShow());
    Play(5);
    EXPECT_FALSE(Notifications::IsShow());
}

TEST_F(Lines, ATouchSparklesOnceUntilItEnds) {
    Input::SetMultiTouch(true);
    Ref<Particles> sparkle = canvas->touchFxControllerObject->InChildren<Particles>();
    // Puts a finger down and returns where the sparkle is 0.1 s later. The finger stays down, so
    // the next call adds a second one.
    auto touch = [&](int finger, float x) {
        Input::Down(finger, {x, 0});
        Play(0.1);
        return sparkle->GetObject().GetWorldPosition().x;
    };
    EXPECT_FLOAT_EQ(touch(0, 100), 100);
    EXPECT_FLOAT_EQ(touch(1, 200), 100) << "the first finger is still there";
    for (int finger : {0, 1}) Input::Up(finger, {0, 0});
    Play(0.04);
    EXPECT_FLOAT_EQ(touch(0, 300), 300);
}

struct StarRating : GameScreen {
    // Counts the stars whose "On" picture has grown to more than 0.9 of its full scale, so a star
    // that is still growing does not count as lit.
    int LitStars() const {
        int lit = 0;
        for (Ref<Object> star : object->Find("Stars")->Children()) lit += star->Find("On")->GetPlacement().scale.x > 0.9f;
        return lit;
    }

    // This member must stay above the rating, which is taken from it: members are initialised in
    // the order of their declaration.
    Ref<Object> object = Template::Load("UI/Kit/StarRating")->Copy();
    Ref<FXStarRatingControl> rating = object->Get<FXStarRatingControl>();
};

TEST_F(StarRating, LightsUpToThreeStarsAndNoneForAnyOtherNumber) {
    // The numbers run one after another on the same object, so they also check that old stars go
    // out: 4 comes after 1 and has to leave none lit.
    for (auto [stars, lit] : {std::pair{3, 3}, {1, 1}, {4, 0}, {2, 2}, {0, 0}}) {
        rating->Play(stars);
        Play(1.2);
        EXPECT_EQ(LitStars(), lit) << stars;
    }
}

TEST_F(StarRating, ComesToRestAfterItsOpening) {
    rating->RunWhileAlive(rating->PlayNew());
    Play(0.3);
    // The opening still runs after 0.3 s, and by 0.8 s the animator has to have gone on to its
    // idle state.
    EXPECT_EQ(object->Get<Animator>()->State(), "Fx_Open01");
    Play(0.5);
    EXPECT_EQ(object->Get<Animator>()->State(), "Fx_Idle");
}

} // namespace
