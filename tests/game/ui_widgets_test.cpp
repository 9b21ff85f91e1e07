// The game's own widgets: wheel, tabs, one of several, typed texts, and what players may write.
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/screen.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/phone/type_writer_effect.h"
#include "game/player/state/player.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "game/ui/widgets/input_filters.h"
#include "game/ui/widgets/rect_transform_extensions.h"
#include "game/ui/widgets/select_item_control.h"
#include "game/ui/widgets/sell_slider.h"
#include "game/ui/widgets/tab_control.h"
#include "game/ui/widgets/tab_controller.h"
#include "game/ui/widgets/widget_steps.h"
#include <cmath>
#include <gtest/gtest.h>

using namespace game;

namespace {

// The stage is declared in the base fixture, so it is already running when the members of a
// derived fixture such as Wheel call Make, and it is destroyed after them.
struct Widgets : testing::Test {
    Stage stage{{.content = "content"}};

    Ref<Object> Make(std::string_view xml) { return Template::Read(xml, "test")->Copy(); }

    // Time moves only through stage.Step, so a test decides how much of an animation has passed.
    // The expected values below fit thirty steps a second. Zero or a negative count steps nothing.
    void Play(int frames) {
        while (frames-- > 0) stage.Step();
    }
};

struct Wheel : Widgets {
    Ref<CircleScrollViewControl> wheel = Make(R"(<Object name="Wheel" size="1000 1000"><CircleScrollViewControl/>
        <Image name="Ground"/><Object name="CopyItem" size="100 100"/><Object name="Content" size="0 0"/></Object>)")
                                             ->Get<CircleScrollViewControl>();
    // Written by the callback that AddRows binds. Tests set turns back to 0 to see whether the
    // wheel still reports movement after it has settled.
    float lastTurn = 0;
    int turns = 0;

    // Init comes first because a test may call this twice on one wheel: the later rows must
    // replace the earlier ones, not add to them.
    void AddRows(int rows) {
        wheel->Init();
        while (rows-- > 0) wheel->AddItem(wheel->CreateAndGetNewItem());
        wheel->AddToFunc(wheel.Get(), [this](const WheelTurn& turn) {
            lastTurn = turn.delta;
            ++turns;
        });
    }

    float Angle() const { return wheel->GetContainer()->GetPlacement().angles.z; }

    // Drags the wheel and lets go.
    void Drag(float y, int frames) {
        Input::Down(0, {0, 0});
        // Each move gets a step before the next one, so the wheel sees a path and not one jump:
        // Drag(900, 10) moves by 90 a step. The step after the loop lets the last position be
        // handled while the finger is still down, and the finger is lifted at that same position.
        for (int i = 1; i <= frames; ++i) {
            stage.Step();
            Input::Move(0, {0, y * float(i) / float(frames)});
        }
        stage.Step();
        Input::Up(0, {0, y});
    }
};

// The expected angles fit five degrees a row with six rows in view. Twenty rows give (20 - 6) * -5
// = -70 as the far end. Row 10 gives (10 - 5) * -5 = -25, row 2 is held at 0, and row 20 would
// give -75 but is held at -70.
TEST_F(Wheel, ItsRowsStandOnAnArc) {
    AddRows(20);
    EXPECT_FLOAT_EQ(wheel->GetMaxAngle(), -70);
    EXPECT_FLOAT_EQ(wheel->GetFocusAngle(2), 0);
    EXPECT_FLOAT_EQ(wheel->GetFocusAngle(10), -25);
    EXPECT_FLOAT_EQ(wheel->GetFocusAngle(20), -70);
    EXPECT_FLOAT_EQ(wheel->GetItemList()[1]->GetPlacement().angles.z, -15);
    // Positions count from 1 and the list from 0, so position 20 is item 19. Rows far outside the
    // view are switched off, which is why item 0 is inactive here.
    wheel->RotateToMaxPosition(20);
    EXPECT_FALSE(wheel->GetItemList()[0]->IsActive());
    EXPECT_TRUE(wheel->GetItemList()[19]->IsActive());
    // Six rows fit into the view and leave nothing to turn. The limit is 0 only if Init has
    // dropped the twenty rows from before.
    AddRows(6);
    EXPECT_FLOAT_EQ(wheel->GetMaxAngle(), 0);
}

TEST_F(Wheel, ItComesToRest) {
    AddRows(20);
    wheel->RotateToMaxPosition(10); // -25: between two places of rest
    Play(60);
    EXPECT_NEAR(Angle(), -30, 0.01f);
    // The count is cleared only after the wheel has settled, since the way from -25 to -30 does
    // report turns.
    turns = 0;
    Play(60);
    EXPECT_EQ(turns, 0) << "nobody is told of a wheel that rests";

    // The wheel is dragged beyond both of its ends.
    for (float way : {6000.f, -6000.f}) {
        Drag(way, 10);
        Play(200);
        EXPECT_NEAR(Angle(), way > 0 ? 0 : -70, 0.01f);
        turns = 0;
        Play(60);
        EXPECT_EQ(turns, 0);
    }
}

TEST_F(Wheel, AFingerTurnsItUnlessSomethingCoversIt) {
    AddRows(20);
    // Row 10 starts the wheel at -25, which leaves 25 degrees before the end at 0. The 10 degrees
    // asked for below are more than settling alone could give, as that moves the wheel by 5, and
    // the other way.
    wheel->RotateToMaxPosition(10);
    float before = Angle();
    Drag(900, 10);
    EXPECT_GT(Angle(), before + 10);
}

TEST_F(Wheel, ADragMayBeginOnARowThatWatchesPresses) {
    AddRows(20);
    wheel->RotateToMaxPosition(10);
    // The button lies over the point where Drag presses, so the press meets the button first. The
    // wheel must follow the finger all the same.
    Make(R"(<Button name="Row" size="200 200"><ButtonStateEvent mObjPress="Glow" mObjDisable="Glow" mText="Text"/>
        <Object name="Glow"/><Text name="Text"/></Button>)")
        ->SetParent(wheel->ObjectRef());
    float before = Angle();
    Drag(900, 10);
    EXPECT_GT(Angle(), before + 10);
}

TEST_F(Wheel, ACoveredDragIsDropped) {
    AddRows(20);
    wheel->RotateToMaxPosition(10);
    // During this tutorial step the wheel is covered. The step is held by a shared manager and not
    // by the fixture, so it is set back to 0 before the second drag, which must reach the wheel.
    TutorialManager::Instance().CurrentStep = TutorialSteps::FirstStory;
    Drag(900, 10);
    Play(60);
    TutorialManager::Instance().CurrentStep = 0;
    // A press that doesn't move, now with nothing in the way. Had the covered drag left any
    // movement behind, it would show here. The wheel must stay at -30, where it comes to rest by
    // itself from row 10.
    Drag(0, 3);
    EXPECT_NEAR(Angle(), -30, 0.01f);
}

TEST_F(Widgets, OneOfSeveralIsShown) {
    Ref<Object> object = Make(R"(<Object name="Group"><SelectItemControl Item_List="A|B|C" Button_List="1|2|3"/>
        <Object name="A"/><Object name="B"/><Object name="C"/><Button name="1"/><Button name="2"/><Button name="3"/></Object>)");
    Ref<SelectItemControl> group = object->Get<SelectItemControl>();
    EXPECT_EQ(group->GetActiveIndex(), 0);
    int told = 0;
    // Adding 1 + index makes a call with index 0 count too. The click on button 3 selects index 2
    // and adds 3.
    group->OnSelectFunc.Bind(group.Get(), [&told](int index) { told += 1 + index; });
    object->Find("3")->Get<Button>()->Click();
    EXPECT_EQ(group->GetActiveObject(), object->Find("C"));
    EXPECT_EQ(told, 3);
    // The flag decides what happens at the last item: false stays at index 2, true goes round to
    // index 0.
    group->SelectNext(false);
    EXPECT_EQ(group->CurrentIndex, 2);
    group->SelectNext(true);
    EXPECT_EQ(group->CurrentIndex, 0);
    group->DeselectAll();
    EXPECT_FALSE(group->GetActiveObject());
    // A new list replaces the one read from the attributes, and its first entry is shown at once,
    // even after DeselectAll.
    group->Init({object->Find("B"), object->Find("C")});
    EXPECT_EQ(group->GetActiveObject(), object->Find("B"));
}

TEST_F(Widgets, UnwantedTapsAreIgnoredForAMomentThatCanBeginAnew) {
    Ref<Object> button = Make(R"(<Button name="Buy" size="200 200"/>)");
    int bought = 0;
    button->Get<Button>()->Bind(button->Get<Button>().Get(), [&bought] { ++bought; });
    // Press and release fall into separate steps, and one more step follows so that the click has
    // been delivered before the test looks at the count.
    auto tapAfter = [this](double seconds) {
        stage.Step(seconds);
        Input::Down(0, {0, 0});
        stage.Step();
        Input::Up(0, {0, 0});
        stage.Step();
    };
    // The first tap comes 0.8 seconds after the first call but only 0.4 after the second, so it
    // counts only if the second call failed to start the wait anew. The next tap comes more than
    // 0.8 seconds after the second call and must go through.
    IgnoreTapsAtFirst(*button);
    stage.Step(0.4);
    IgnoreTapsAtFirst(*button);
    tapAfter(0.4);
    EXPECT_EQ(bought, 0) << "the first moment has ended, and the second has not";
    tapAfter(0.4);
    EXPECT_EQ(bought, 1);
}

TEST_F(Widgets, TabsKnowTheirNeighbours) {
    Ref<Object> object = Make(R"(<Object name="Tabs"><TabControl Container="." LeftButton="Left" RightButton="Right"
        HideNextPrevButton="true"/><SimpleContainer/><Button name="Left"/><Button name="Right"/><Object name="Content"/>
        <Button name="CopyItem"><TabButtonControl/><Image name="On" active="false"/><Image name="Off"/></Button></Object>)");
    Ref<TabControl> tabs = object->Get<TabControl>();
    Ref<Object> first = tabs->AddItem();
    for (int i = 0; i < 2; ++i) tabs->AddItem();
    int told = 0;
    // Bound before Init, so a report made during Init would be counted as well. Init and both taps
    // on the first tab may bring one report between them: selecting the selected tab again says
    // nothing.
    tabs->OnSelectFunc.Bind(tabs.Get(), [&told] { ++told; });
    tabs->Init();
    Play(2);
    first->Get<Button>()->Click();
    first->Get<Button>()->Click();
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(object->Find("Left")->IsActive());
    EXPECT_TRUE(object->Find("Right")->IsActive());
    // From index 0 the first two clicks lead to 1 and 2. The third finds no further tab, so the
    // index stays at 2 and the reports stop at 1 + 2 = 3.
    object->Find("Right")->Get<Button>()->Click();
    object->Find("Right")->Get<Button>()->Click();
    object->Find("Right")->Get<Button>()->Click();
    EXPECT_EQ(tabs->CurrentIndex, 2);
    EXPECT_EQ(told, 3);
    EXPECT_FALSE(object->Find("Right")->IsActive());
    EXPECT_TRUE(tabs->GetItemList()[2]->Find("On")->IsActive());
    EXPECT_FALSE(first->Find("On")->IsActive());
    // Initialize must leave Content without children, so the three tabs added above are gone
    // afterwards.
    tabs->Initialize();
    EXPECT_EQ(object->Find("Content")->ChildCount(), 0);
}

TEST_F(Widgets, ABarOfTabsTellsWhichIsSelected) {
    Ref<Object> object = Make(R"(<Object name="Bar"><TabController TabBtnList="A|B"/>
        <Button name="A"><TabBtn/><Object name="On"><Text name="Text"/></Object><Object name="Off"><Text name="Text"/></Object></Button>
        <Button name="B"><TabBtn/><Object name="On"><Text name="Text"/></Object><Object name="Off"><Text name="Text"/></Object></Button>
        </Object>)");
    Ref<TabController> bar = object->Get<TabController>();
    // There are two tabs and three names. The surplus name must be passed over without harm.
    bar->SetTabName({"Gold", "Gems", "one too many"});
    Play(1);
    EXPECT_EQ(bar->SelectedTabIndex, 0);
    bar->SelectTab(1);
    EXPECT_EQ(bar->SelectedTabIndex, 1);
    EXPECT_EQ(object->Find("B/On/Text")->Get<Text>()->GetText(), "Gems");
    EXPECT_FALSE(object->Find("A/On")->IsActive());
    // No step is made between these four clicks, so no time passes for the tabs. A's second click
    // falls into the pause begun by its first; were it accepted, the index would end at 0.
    object->Find("A")->Get<Button>()->Click();
    object->Find("B")->Get<Button>()->Click();
    EXPECT_EQ(bar->SelectedTabIndex, 1);
    object->Find("B")->Get<Button>()->Click();
    object->Find("A")->Get<Button>()->Click();
    EXPECT_EQ(bar->SelectedTabIndex, 1) << "a tab is dead for a moment after a tap";
    bar->SetUnUseTab(0);
    EXPECT_FALSE(bar->CheckTabActive(0));
}

TEST_F(Widgets, ATextIsTyped) {
    Ref<TypeWriterEffect> writer =
        Make(R"(<Text name="Text" size="300 100"><TypeWriterEffect mTypeSpeed="0.1"/></Text>)")->Get<TypeWriterEffect>();
    int letters = 0, ends = 0;
    writer->actTyping.Bind(writer.Get(), [&letters](int shown) { letters = shown; });
    writer->CallTypeEnd.Bind(writer.Get(), [&ends] { ++ends; });
    writer->SetType("Hello", true);
    // Eight steps are about 0.27 seconds, enough for two letters at 0.1 seconds each. The callback
    // is given the number of letters shown so far, not the letter just added.
    Play(8);
    EXPECT_EQ(letters, 2);
    // Stopping freezes the text at two letters and doesn't count as reaching the end, so
    // CallTypeEnd stays silent.
    writer->StopPlay();
    Play(30);
    EXPECT_EQ(letters, 2);
    EXPECT_EQ(ends, 0);
    writer->SetType("Hello", true);
    Play(30);
    EXPECT_EQ(letters, 5);
    EXPECT_EQ(ends, 1);
    // An empty text ends too, but not inside SetType: the end is reported in a later step, so a
    // caller can finish its own work first.
    writer->SetType("", true);
    EXPECT_EQ(ends, 1);
    Play(3);
    EXPECT_EQ(ends, 2);
}

TEST_F(Widgets, PlayersWriteTheGamesScripts) {
    PreventUnsupportLanguageScript* texts = Object::Create("texts")->Add<PreventUnsupportLanguageScript>().Get();
    // An accepted unit is returned unchanged and a refused one becomes 0. The loop also visits the
    // literal's closing zero, which satisfies both this check and the next.
    for (char16_t unit : u"a\u00E9\u0436\uAC00\u3042\u30A2\u4E2D\u0E01\u00B7\u2022@#\\ ")
        EXPECT_EQ(texts->OnValidateInput(u"", 0, unit), unit);
    // The last two units are the halves of one emoji. The method sees a single unit at a time, so
    // each half must be refused by itself.
    for (char16_t unit : u"\u00BF\u30FB\u20A9\u2019\xD83D\xDE00") EXPECT_EQ(texts->OnValidateInput(u"", 0, unit), 0) << int(unit);

    struct Case {
        const char *rules, *typed, *taken;
    };

    // Each rule lets through one thing more or sets a length. AllowDot keeps the dot but still
    // drops the comma, the nickname rule keeps eight of nine syllables, and MaxChar 20 stops at
    // the letter t. A hex escape takes in every hex digit that follows it, so no letter from a to
    // f may stand directly after one.
    for (auto [rules, typed, taken] : {
             Case{"", "Ann a.b,c\xF0\x9F\x98\x80!", "Annabc"},
             Case{R"(AllowDot="true")", "a.b,c", "a.bc"},
             Case{R"(AllowWhiteSpace="true")", "a b\xE2\x80\xA2", "a b\xE2\x80\xA2"},
             Case{R"(UseOnlyNickName="true")", "가나다라마바사아자", "가나다라마바사아"},
             Case{R"(MaxChar="20")", "abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrst"},
         }) {
        std::string xml = std::string(R"(<InputField name="Field" size="500 100" label="Text"><PreventUnsupportLanguageEmojiScript )") +
                          rules + R"(/><Text name="Text"/></InputField>)";
        // Every case gets a new field, so no text or rule carries over. The field needs the focus
        // before typing, and the step hands it the typed text.
        Ref<InputField> field = Make(xml)->Get<InputField>();
        field->Focus();
        Input::Type(typed);
        stage.Step();
        EXPECT_EQ(field->GetText(), taken) << rules;
    }
}

TEST_F(Widgets, ACountStaysWithinItsLimits) {
    Ref<Object> object = Make(R"(<Object name="Count"><SellSlider/><Slider name="Slider" whole="true"/><Button name="Minus"/>
        <Button name="Plus"/><Text name="MinText"/><Text name="MaxText"/></Object>)");
    Ref<SellSlider> count = object->Get<SellSlider>();
    count->SetSliderValue(0, 3);
    // Five taps are two more than the range from 0 to 3 allows, in both directions, so the value
    // has to stop at each limit.
    for (int taps = 0; taps < 5; ++taps) object->Find("Plus")->Get<Button>()->Click();
    EXPECT_EQ(count->SliderValue, 3);
    for (int taps = 0; taps < 5; ++taps) object->Find("Minus")->Get<Button>()->Click();
    EXPECT_EQ(count->SliderValue, 0);
    EXPECT_EQ(object->Find("MinText")->Get<Text>()->GetText(), "0");
}

TEST_F(Widgets, LooksFollowTheScreenAndThePlayer) {
    Screen::Resize(1080, 2340);
    // The scale matches the screen's height to width ratio divided by that of 1080 by 1920: 2340 /
    // 1920 = 1.219. The wider screen below would give 0.75, but the scale doesn't go under 1.
    EXPECT_NEAR(Make(R"(<Object name="Sky"><AutoReSize/></Object>)")->GetPlacement().scale.x, 1.219f, 0.001f);
    Screen::Resize(1536, 2048);
    EXPECT_FLOAT_EQ(Make(R"(<Object name="Sky"><AutoReSize/></Object>)")->GetPlacement().scale.x, 1);

    for (COPPA_STATUS status : {COPPA_STATUS::NOT_VIEW, COPPA_STATUS::ADULT}) {
        // The status is set before the object is made, because the object is checked straight
        // after Make, without a step.
        CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, status);
        EXPECT_EQ(Make(R"(<Object name="Adults"><CoppaButtonUIControl/></Object>)")->IsActive(), status == COPPA_STATUS::ADULT);
    }

    Ref<Object> list = Make(R"(<Object name="List"><ToggleScrollGradationImage scroll="Scroll" gradation="Shade"/>
        <ScrollView name="Scroll" size="100 200"><Object name="Content" anchor="top" height="200"/></ScrollView><Image name="Shade"/></Object>)");
    Ref<Image> shade = list->Find("Shade")->Get<Image>();
    Play(2);
    EXPECT_FALSE(shade->IsEnabled());
    // Content exactly as high as its view has nothing to scroll, so the shade is off at 200 and on
    // at 201.
    list->Find("Scroll/Content")->SetSize({0, 201});
    Play(2);
    EXPECT_TRUE(shade->IsEnabled());
}

TEST_F(Widgets, APageChangesInTheMidstOfItsEffect) {
    Ref<Object> page = Make(R"(<Object name="Page"><Object name="Fx" active="false"><FadeFXAnimationControl PreventTouch="Cover"/>
        <Animator><clips name="Fx_Play" length="1"/></Animator><Object name="Cover"/></Object></Object>)");
    Ref<FadeFXAnimationControl> fx = page->Find("Fx")->Get<FadeFXAnimationControl>();
    // Play returns a task that the test starts itself with Begin. With a clip of one second the
    // point 0.8 falls near step 24: 20 steps are too early, 26 are past it while the effect still
    // shows, and 34 are past the clip's end, when it is hidden.
    Async<> change = fx->Play(0.8f);
    change.Begin();
    Play(20);
    EXPECT_FALSE(change.Ended());
    Play(6);
    EXPECT_TRUE(change.Ended());
    EXPECT_TRUE(fx->GetObject().IsActive());
    Play(8);
    EXPECT_FALSE(fx->GetObject().IsActive());
}

TEST_F(Widgets, OnlyTheLastPlayOfAnEffectChangesThePage) {
    struct Page : Host {
        // The reference is taken by value, so the coroutine holds its own copy while it waits. The
        // line after the wait stands for the page change and must run only when the effect reaches
        // its point.
        Async<> Change(Ref<FadeFXAnimationControl> fx) {
            co_await fx->Play(0.8f);
            ++changes;
        }

        int changes = 0;
    } page;

    Ref<FadeFXAnimationControl> fx = Make(R"(<Object name="Fx" active="false"><FadeFXAnimationControl/>
        <Animator><clips name="Fx_Play" length="0.5"/></Animator></Object>)")
                                         ->Get<FadeFXAnimationControl>();
    page.RunWhileAlive(page.Change(fx));
    Play(5);
    page.RunWhileAlive(page.Change(fx));
    Play(30);
    EXPECT_EQ(page.changes, 1) << "the second play replaces the first";
    page.RunWhileAlive(page.Change(fx));
    Play(5);
    // Hiding the effect leaves the waiting task where it is, so the count keeps the 1 from the
    // earlier play.
    fx->SetDeactive();
    Play(30);
    EXPECT_EQ(page.changes, 1) << "an effect that was hidden never reaches its point";
}

TEST_F(Widgets, EdgesMoveAlone) {
    Ref<Object> box = Make(R"(<Object name="Outer" size="400 400"><Object name="Inner" inset="10 20 30 40"/></Object>)")->Find("Inner");
    // The inset runs top, right, bottom, left. With bottom 100 and right 0 the width is 400 - 40 -
    // 0 = 360 and the height 400 - 10 - 100 = 290. The centre lies half of the remaining left
    // inset to the right, at 20, which shows that the left edge hasn't moved.
    RectTransformExtensions::SetBottom(box, 100);
    RectTransformExtensions::SetRight(box, 0);
    EXPECT_EQ(box->GetSize(), Vec2(360, 290));
    EXPECT_FLOAT_EQ(box->GetPlacement().position.x, 20);
}

} // namespace
