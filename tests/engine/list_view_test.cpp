// Long lists: the rows on show, their places, their lives and their rest.
#include "engine/ui/list_view.h"
#include "engine/input/mouse_pinch.h"
#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include "tests/engine/touch.h"

using namespace engine;

namespace {

// The tests read the life of a row object from these counters: fillings counts how often it was
// handed out for a row, recycled how often the list took it back, and running is 1 as long as its
// coroutine lives.
struct Line : Component { // of a list: tells what becomes of it
    COMPONENT(Line)
  public:
    int index = -1, fillings = 0, recycled = 0, running = 0;

    Async<> Run() {
        ScopedValue guard(running, 1, 0);
        // The wait is far longer than a test lasts, so running falls back to 0 only when the
        // coroutine is ended from outside and the guard is destroyed.
        co_await Seconds(1000);
    }

    void OnRecycle() override { ++recycled; }
};

DESCRIBE(Line, Component);

struct Reader : Component {
    COMPONENT(Reader)
  public:
    Ref<ListView> list;
    std::vector<float> heights;
    int nearest = -1, rested = -1, rests = 0, asked = 0;

    // Rows beyond the end of heights are 100 high, so a test that leaves heights empty sees ten
    // rows in a frame of 1000. A height of 0 stands for a row that has no object.
    float HeightOf(int row) const { return row < int(heights.size()) ? heights[row] : 100; }

    // Called by the list for each row it wants to show. The call is counted before the check for
    // height 0, so rows without an object count in asked, too.
    Component* RowAt(int row) {
        ++asked;
        if (HeightOf(row) == 0) return nullptr;
        // Rows 0, 10, 20 and so on use the other template, which makes the list keep apart objects
        // of two kinds when it reuses them.
        Line* line = list->Take<Line>(row % 10 ? "Row" : "Head");
        line->index = row;
        ++line->fillings;
        // Only the size along the axis is given. The 0 across it adds nothing to the stretched
        // anchors set in MakeList, so a row in a frame 600 wide is 600 wide.
        line->GetObject().SetSize(list->axis == Axis::Y ? Vec2{0, HeightOf(row)} : Vec2{HeightOf(row), 0});
        // Tied to being shown, the coroutine must end when the row leaves the list; the tests see
        // this in running.
        line->RunWhileShown(line->Run());
        return line;
    }

    void OnNearest(int row) { nearest = row; }

    void OnRested(int row) {
        rested = row;
        ++rests;
    }
};

DESCRIBE(Reader, Component);

// The reader is declared before the list because members are initialised in this order and
// MakeList already binds the reader.
struct Lists : Touching {
    Ref<Reader> reader = Object::Create("reader")->Add<Reader>();
    Ref<ListView> list = MakeList(Axis::Y, {600, 1000});

    // Builds a frame with a list, gives it two inactive templates and binds it to the current
    // reader. RowAt takes its objects from reader->list, so one reader serves one list at a time;
    // whoever wants a second list must put another reader in place first.
    Ref<ListView> MakeList(Axis axis, Vec2 size, Ref<Object> parent = {}) {
        Ref<Object> frame = Object::Create("list", parent);
        frame->SetSize(size);
        Ref<ListView> made = frame->Add<ListView>([axis](ListView& view) { view.axis = axis; });
        for (const char* name : {"Row", "Head"}) {
            Ref<Object> row = Object::Create(name, frame);
            row->SetActive(false);
            // Across the axis the anchors span the whole frame, so a row follows the frame's
            // width, or its height in a horizontal list.
            Placement p;
            (axis == Axis::Y ? p.anchorMin.x : p.anchorMin.y) = 0;
            (axis == Axis::Y ? p.anchorMax.x : p.anchorMax.y) = 1;
            p.size = axis == Axis::Y ? Vec2{0, 100} : Vec2{100, 0};
            row->Place(p);
            row->Add<Plate>();
            row->Add<Line>();
            made->templates.push_back(row);
        }
        made->Bind(reader.Get(), &Reader::RowAt);
        reader->list = made;
        return made;
    }

    // The frame stands in the middle of the world and is 1000 high, so its top is at 500: a row
    // whose upper edge is at 300 gives 200. With another frame height the 500 would not fit. A row
    // not on show gives a huge negative number, which no expected place comes near.
    float TopOf(int row) { // from the frame's top
        Ref<Object> shown = list->ShownRow(row);
        return shown ? 500 - (shown->ToWorld() * Vec2{0, shown->GetRect().Top()}).y : -1e9f;
    }

    // Starts at the first row's upper edge, which may lie above the frame, and walks down by
    // height and gap, comparing each row's object, index, size and place with the reader's
    // heights. It needs a vertical list, 600 wide, with at least one row on show.
    void ExpectWhole() { // every row in its place, none missing, none too many
        float at = TopOf(list->FirstShown());
        EXPECT_LE(at, 0.01f);
        for (int row = list->FirstShown(); row <= list->LastShown(); ++row) {
            // A row without an object takes up no gap either, so the walk passes over it without
            // moving on.
            if (reader->HeightOf(row) == 0) continue;
            ASSERT_TRUE(list->ShownRow(row)) << row;
            EXPECT_EQ(list->ShownRow(row)->Get<Line>()->index, row);
            EXPECT_EQ(list->ShownRow(row)->GetSize(), Vec2(600, reader->HeightOf(row)));
            EXPECT_NEAR(TopOf(row), at, 0.01f);
            at += reader->HeightOf(row) + list->gap;
        }
        // The rows must reach the frame's bottom, unless the list has no more of them.
        EXPECT_TRUE(at >= 1000 || list->LastShown() == list->GetCount() - 1);
    }
};

TEST_F(Lists, ShowTheRowsInTheFrameAndNoOthers) {
    list->SetCount(10000);
    EXPECT_EQ(list->FirstShown(), 0);
    EXPECT_EQ(list->LastShown(), 9);
    ExpectWhole();
    Ref<Line> second = list->ShownRow(1)->Get<Line>();
    EXPECT_EQ(second->running, 1);
    // The remaining 300 are three rows of 100, so row 1 has left at the top and its object is free
    // for another row.
    Drag({0, 0}, {0, 324}); // 24 of it before it counts as a drag
    EXPECT_GE(list->FirstShown(), 3);
    ExpectWhole();
    EXPECT_GE(second->recycled, 1);
    EXPECT_GE(second->fillings, 2) << "the row is taken again, with all that belongs to it";
    // The number of objects depends on what fits into the frame, not on the 10000 rows.
    EXPECT_LE(list->GetObject().FindDeep("Content")->ChildCount(), 13);
    {
        // The block ends the lift before the next ExpectWhole, which then checks the row back
        // among its neighbours.
        Ref<Object> row = list->ShownRow(5);
        Vec2 place = row->GetWorldPosition();
        Lifted lifted(row, Object::Create("guide"));
        list->Refresh();
        EXPECT_EQ(row->GetWorldPosition(), place) << "a row that a guide points at keeps its place";
    }
    ExpectWhole();
    // Four rows are 400 high and fit into the frame, so nothing is left to scroll and the offset
    // must return to zero.
    list->SetCount(4);
    EXPECT_EQ(list->FirstShown(), 0);
    EXPECT_EQ(list->LastShown(), 3);
    EXPECT_EQ(list->GetOffset(), Vec2());
    ExpectWhole();
    list->SetCount(0);
    EXPECT_TRUE(list->ShownRows().empty());
    EXPECT_EQ(list->FirstShown(), -1);
    // The object is still there to be asked, but its coroutine has ended with the row.
    EXPECT_EQ(second->running, 0);
}

TEST_F(Lists, TenThousandRowsOfManyHeightsKeepTheirPlaceWhenRowsResize) {
    // Every seventh row, beginning with row 3, has no object. The others are between 60.3 and
    // 359.3 high: row 1 gets 60 + 37 + 0.3 = 97.3. The fractions would reveal places that drift as
    // heights are summed up.
    for (int row = 0; row < 10000; ++row) reader->heights.push_back(row % 7 == 3 ? 0 : float(60 + row * 37 % 300) + 0.3f);
    list->gap = 8;
    list->SetCount(10000);
    ExpectWhole();
    // The jumps go forward, to the end, nearly to the start and far forward again, mostly over
    // rows whose heights the list has not yet asked for.
    for (int target : {5000, 9998, 18, 8000}) {
        list->MoveTo(target, 200);
        ExpectWhole();
        // Row 9999 has no object (9999 % 7 is 3), so 9998 is the last one to be seen. It is only
        // 86.3 high; with its top at 200 the frame would be empty below it, so the list stops with
        // the row's lower edge at 1000.
        if (target != 9998) EXPECT_NEAR(TopOf(target), 200, 0.01f);
        else EXPECT_NEAR(TopOf(target) + reader->HeightOf(target), 1000, 0.01f);
    }
    for (int i = 0; i < 200; ++i) { // back through rows never seen: what the finger holds stays below it
        Input::Down(0, {0, 400});
        // These 30 units exceed the 24 that a touch needs to become a drag. The place of the held
        // row is read only afterwards, so the following 400 count in full.
        Input::Move(0, {0, 370});
        stage.Step();
        int held = list->FirstShown() + 1;
        while (reader->HeightOf(held) == 0) ++held;
        float before = TopOf(held);
        Input::Move(0, {0, -30});
        stage.Step();
        // The 400 may push the held row out below the frame; then there is no place to compare.
        if (list->ShownRow(held)) EXPECT_NEAR(TopOf(held), before + 400, 0.01f) << i;
        ExpectWhole();

        int grown = list->FirstShown() + 2;
        while (reader->HeightOf(grown) == 0) ++grown;
        float first = TopOf(list->FirstShown());
        // The new height goes to the reader and to the object before Resized is called, since
        // ExpectWhole compares the two. The row lies below the first one, so the first must not
        // move at all.
        reader->heights[grown] += i % 2 ? -20 : 45;
        list->ShownRow(grown)->SetSize({0, reader->heights[grown]});
        list->Resized(grown);
        EXPECT_EQ(TopOf(list->FirstShown()), first);
        ExpectWhole();
        Input::Up(0, {0, -30});
        stage.Step();
        // Ends the glide that the release may leave behind, so the next round starts with a list
        // at rest.
        list->Stop();
    }
}

struct Story : Component { // rows as high as their content wishes, which depends on their width
    COMPONENT(Story)
  public:
    Ref<ListView> list;

    Component* RowAt(int) { return list->Take("Page"); }
};

DESCRIBE(Story, Component);

struct Wrapped : Widget {
    COMPONENT(Wrapped)
  public:
    // The content covers an area of 60000, like text that wraps: 100 high at a width of 600, 200
    // at 300, 50 at 1200. It has no wish for its width and says so by returning false.
    bool Measure(Axis axis, SizeHint& hint) override {
        if (axis == Axis::Y) hint.least = hint.preferred = 60000 / GetObject().GetSize().x;
        return axis == Axis::Y;
    }
};

DESCRIBE(Wrapped, Widget);

TEST_F(Lists, RowsAreAsHighAsTheirContentAlsoWhenTheFrameChanges) {
    Ref<Story> story = Object::Create("story")->Add<Story>();
    Ref<Object> page = Object::Create("Page", list->ObjectRef());
    page->SetActive(false);
    page->FillParent();
    Placement p = page->GetPlacement();
    // Both anchors at the top edge free the height from the frame's; the SizeFitter then sets it
    // from what Wrapped measures.
    p.anchorMin.y = p.anchorMax.y = 1;
    p.size.y = 0;
    page->Place(p);
    page->Add<Wrapped>();
    page->Add<SizeFitter>()->y = true;
    story->list = list;
    list->templates.push_back(page);
    list->Bind(story.Get(), &Story::RowAt);
    list->SetCount(50);
    EXPECT_EQ(list->LastShown(), 9);
    EXPECT_EQ(TopOf(9), 900);
    list->GetObject().SetSize({300, 1000});
    // At half the width the rows are 200 high, so row 4 begins at 4 * 200. Places are right at
    // once, while the set of rows on show is adapted in the next step.
    EXPECT_EQ(TopOf(4), 800) << "the next call has the new position already";
    stage.Step(0);
    EXPECT_EQ(list->LastShown(), 4);
    list->GetObject().SetSize({1200, 1000});
    stage.Step(0);
    EXPECT_EQ(list->LastShown(), 19);
    EXPECT_EQ(TopOf(19), 950);
    list->SlideTo(40, 0.3f, 100);
    Steps(20);
    // Fifty rows of 50 are 2500 high, so the offset ends at 1500. Row 40 begins at 2000 and
    // therefore stops at 500 instead of the 100 asked for.
    EXPECT_EQ(TopOf(40), 500) << "the list is held at its end";
}

TEST_F(Lists, TheirTemplatesAreWrittenInTheLayout) {
    Ref<Object> screen = Template::Read(R"(<Object name="screen"><ListView name="list" size="600 1000" gap="10">
        <Template name="Page" height="190"><Button name="buy" anchor="right" width="100" height="100"/></Template>
    </ListView></Object>)",
                                        "screen")
                             ->Copy();
    Ref<Story> story = screen->Add<Story>();
    // The fixture's list is replaced by the one from the layout, so that TopOf measures this one.
    list = story->list = screen->Find("list")->Get<ListView>();
    list->Bind(story.Get(), &Story::RowAt);
    list->SetCount(20);
    // Height and gap make 200 a row. Row 4 ends at 990, and row 5 would begin at 1000, just
    // outside.
    EXPECT_EQ(list->LastShown(), 4);
    EXPECT_EQ(TopOf(4), 800);
    EXPECT_EQ(list->ShownRow(4)->GetSize(), Vec2(600, 190));
    // The point is 100 below the frame's top and 50 from its right edge, which is inside the
    // button of row 0.
    EXPECT_EQ(Input::HitsAt({250, 400})[0]->GetName(), "buy");
}

TEST_F(Lists, CostNoMoreForTenThousandRowsThanForAHundred) {
    auto open = [&](int rows) { // asked for, not timed: a busy machine does not count
        // Each run starts from an empty list, so neither profits from rows the other has made. The
        // furthest offset is 7600, which a hundred rows, 10000 high, can still reach without being
        // held at the end.
        list->Reset();
        reader->asked = 0;
        list->SetCount(rows);
        for (int i = 0; i < 20; ++i) list->SetOffset({0, float(i * 400)});
        return reader->asked;
    };
    EXPECT_EQ(open(100), open(10000));
}

TEST_F(Lists, InertiaIsTheSameAtEveryFrameRateAndEndsAreElastic) {
    list->SetCount(10000);
    // The finger covers 300 in 0.1 seconds. The steps of length 0 let the list see touch and
    // release without time passing, and the glide lasts one second however many frames it is cut
    // into.
    auto fling = [&](int frames) {
        list->MoveTo(100);
        Input::Down(0, {0, -300});
        stage.Step(0);
        Input::Move(0, {0, 0});
        stage.Step(0.1);
        Input::Up(0, {0, 0});
        stage.Step(0);
        EXPECT_GT(list->GetVelocity().y, 2000);
        float from = list->GetOffset().y;
        for (int i = 0; i < frames; ++i) stage.Step(1.0 / frames);
        return list->GetOffset().y - from;
    };
    float slow = fling(10), fast = fling(120);
    EXPECT_GT(slow, 500);
    EXPECT_NEAR(slow, fast, 2);

    list->MoveTo(0);
    Input::Down(0, {0, 400});
    Input::Move(0, {0, 0});
    Input::Move(0, {0, -400});
    stage.Step();
    // The finger pulls 800 beyond the start, but the list follows only in part. Overscroll is
    // negative at this end.
    EXPECT_LT(list->Overscroll().y, -200) << "the pull is long enough for a refresh";
    EXPECT_GT(list->Overscroll().y, -800);
    Input::Up(0, {0, -400});
    Steps(60);
    EXPECT_EQ(list->GetOffset(), Vec2());
    list->scrollable = false;
    Drag({0, -400}, {0, 400});
    EXPECT_EQ(list->GetOffset(), Vec2());
}

TEST_F(Lists, ADragGoesToTheListWhoseAxisFits) {
    list->SetCount(100);
    Ref<ListView> outer = list;
    Ref<Reader> other = Object::Create("other")->Add<Reader>();
    // MakeList writes to and binds whatever reader holds. The swap gives the inner list its own
    // and leaves the outer list with the first.
    std::swap(reader, other);
    Ref<ListView> inner = MakeList(Axis::X, {600, 100}, outer->ShownRow(5));
    inner->SetCount(100);
    Vec2 at = inner->GetObject().GetWorldPosition();
    Drag(at, at + Vec2{-300, 10});
    EXPECT_TRUE(inner->GetOffset().x > 200);
    EXPECT_EQ(outer->GetOffset().y, 0);
    float before = inner->GetOffset().x;
    // The finger starts on the inner list again, but moves mostly up, so the outer list must take
    // the whole drag and the inner one must not move by the 10 sideways.
    Drag(at, at + Vec2{10, 300});
    EXPECT_EQ(inner->GetOffset().x, before);
    EXPECT_TRUE(outer->GetOffset().y > 200);
}

TEST_F(Lists, ComeToRestWithARowInTheMiddle) {
    list->snaps = true;
    reader->heights.assign(7, 600.f);
    // Bound before SetCount, so that the reports of the first layout are heard as well.
    list->nearest.Bind(reader.Get(), &Reader::OnNearest);
    list->rested.Bind(reader.Get(), &Reader::OnRested);
    list->SetCount(7);
    EXPECT_EQ(reader->nearest, 0);
    stage.Step();
    EXPECT_EQ(reader->rested, 0);
    EXPECT_EQ(reader->rests, 1) << "the list reports its rest after the first layout too";
    Drag({0, -300}, {0, 150});
    Steps(30);
    EXPECT_EQ(reader->rests, 2);
    EXPECT_EQ(reader->rested, reader->nearest);
    EXPECT_TRUE(reader->rested > 0);
    // A row of 600 in the middle of a frame of 1000 leaves 200 above it.
    EXPECT_NEAR(TopOf(reader->rested), 200, 0.01f);
    list->SnapTo(4);
    Steps(30);
    EXPECT_EQ(reader->rests, 3);
    EXPECT_EQ(reader->rested, 4);
    EXPECT_NEAR(TopOf(4), 200, 0.01f);
    // With true the list jumps instead of sliding, and the rest is reported within the call,
    // without a step.
    list->SnapTo(2, true);
    EXPECT_EQ(reader->rests, 4);
    EXPECT_EQ(reader->rested, 2);
    EXPECT_NEAR(TopOf(2), 200, 0.01f);
}

TEST_F(Lists, AFlickTurnsOnePageHoweverFastItIs) {
    list->snaps = true;
    list->flickSpeed = 50;
    reader->heights.assign(9, 1000.f);
    list->SetCount(9);
    list->SnapTo(3, true);

    struct Case {
        float distance;
        int framesOfRest, page;
    };

    // Each case starts on the page where the last one ended, first on 3. A quick 200 turns to 4,
    // although it is less than half a page; a quick 800 from 4 reaches 5 and no further; -200
    // leads back to 4. After nine frames of rest the speed is gone and only distance counts: 200
    // stays on 4, -700 passes the middle and goes to 3.
    for (auto [distance, framesOfRest, page] : {Case{200, 0, 4}, {800, 0, 5}, {-200, 0, 4}, {200, 9, 4}, {-700, 9, 3}}) {
        Drag({0, -distance / 2}, {0, distance / 2}, 2, framesOfRest);
        Steps(30);
        EXPECT_NEAR(TopOf(page), 0, 0.01f) << distance << " with a rest of " << framesOfRest;
    }
}

TEST_F(Lists, ANotchOfTheWheelTurnsOnePage) {
    list->snaps = true;
    reader->heights.assign(3, 1000.f);
    list->SetCount(3);
    stage.Step();
    // A positive notch leads towards the start. The first one at page 0 and the third negative one
    // at page 2 have nowhere to go and change nothing.
    for (auto [notches, page] : {std::pair{1, 0}, {-1, 1}, {-1, 2}, {-1, 2}, {1, 1}}) {
        Input::Wheel({0, 0}, float(notches));
        Steps(30);
        EXPECT_EQ(int(list->nearest), page) << notches;
    }
}

TEST_F(Lists, AHiddenOneIsFilledWhenItIsShownAndAResetOneStartsAnew) {
    list->SetActive(false);
    list->SetCount(100);
    EXPECT_TRUE(list->IsSetUp());
    EXPECT_EQ(reader->asked, 0);
    // The place is remembered while the list is hidden and applied as soon as it is shown, before
    // the next step.
    list->MoveTo(50, 300);
    list->SetActive(true);
    EXPECT_EQ(TopOf(50), 300);
    ExpectWhole();
    list->SetNormalizedOffset({0, 1});
    EXPECT_EQ(TopOf(99), 900);
    list->SetActive(false);
    list->SetCount(3);
    list->SetOffset({0, 100});
    EXPECT_TRUE(list->ShownRows().empty());
    list->SetActive(true);
    ExpectWhole();
    list->Reset();
    EXPECT_FALSE(list->IsSetUp());
    stage.Step();
    // The object that holds the rows is looked for only after a step, by which time its removal is
    // complete.
    EXPECT_FALSE(list->GetObject().Find("Content"));
    list->GetObject().SetSize({600, 300});
    list->SetCount(100);
    EXPECT_EQ(list->LastShown(), 2);
    list->GetObject().SetSize({600, 1000});
    stage.Step(0);
    EXPECT_EQ(list->LastShown(), 9);
    ExpectWhole();
}

struct TappedLists : Lists {
    TappedLists() {
        list->SetCount(1000);
        // Belongs to the list's own object, so it counts the taps that the list lets through. The
        // binding is tied to the reader's life.
        list->GetObject().Add<TapWatcher>()->tapped.Bind(reader.Get(), [this] { ++taps; });
        stage.Step();
    }

    int taps = 0;
};

TEST_F(TappedLists, AFingerStopsAGlidingListAndTapsNothing) {
    Drag({0, -300}, {0, 300}, 3, 0);
    Steps(2);
    // Without a glide the following tap would prove nothing about stopping one.
    ASSERT_GT(list->GetVelocity().y, 1000);
    Tap({0, 0});
    float stoppedAt = list->GetOffset().y;
    Steps(10);
    EXPECT_EQ(list->GetOffset().y, stoppedAt);
    EXPECT_EQ(taps, 0);
    Tap({0, 0});
    EXPECT_EQ(taps, 1) << "a list at rest takes taps again";
}

TEST_F(TappedLists, AFlickWithLongFramesGlidesToo) {
    constexpr double LongFrame = 0.13;
    Input::Down(0, {0, -300});
    stage.Step(LongFrame);
    for (float y : {-100.0f, 100.0f}) {
        Input::Move(0, {0, y});
        stage.Step(LongFrame);
    }
    // The last move and the release fall into one frame, so the speed must come from the frames
    // before: 200 in 0.13 seconds is about 1540 a second.
    Input::Move(0, {0, 300});
    Input::Up(0, {0, 300});
    stage.Step(LongFrame);
    EXPECT_GT(list->GetVelocity().y, 1000);
}

TEST_F(TappedLists, TheWheelMovesTheListUnderThePointer) {
    Input::Wheel({0, 0}, -2);
    // The frame reaches only 300 to the right, so this turn misses it. The 360 come from the first
    // two notches alone, 180 each.
    Input::Wheel({450, 0}, -2);
    Steps(10);
    EXPECT_FLOAT_EQ(list->GetOffset().y, 360);
}

TEST_F(TappedLists, AMousePinchIsTwoMirroredFingersThatTapNothing) {
    MousePinch pinch;
    pinch.Begin({60, 0});
    stage.Step();
    pinch.Move({70, 10});
    stage.Step();
    ASSERT_EQ(Input::Fingers().size(), 2u);
    // The second finger is the first one mirrored at the middle of the world. The first has moved
    // about 14, too little for a drag, so only the pinch keeps the touch from being a tap.
    EXPECT_EQ(Input::Fingers()[1].position, Vec2(-70, -10));
    pinch.End();
    stage.Step();
    EXPECT_EQ(taps, 0);
}

struct PricedRow : Component {
    COMPONENT(PricedRow)
  public:
    Ref<Text> price;
};

// The field is looked up by this path below the row's object. The template in the test has no such
// child.
DESCRIBE(PricedRow, Component, FIELD(price, "Box/Price"));

struct PriceList : Component {
    COMPONENT(PriceList)
  public:
    std::vector<std::string> logged;

    void OnLog(const LogLine& line) { logged.push_back(line.text); }

    Component* RowAt(int row) {
        auto* taken = GetObject().Get<ListView>()->Take<PricedRow>("Row");
        taken->price->SetNumber(row);
        return taken;
    }
};

DESCRIBE(PriceList, Component);

TEST(ListRows, AMissingChildIsNamedOnceWithFileFieldAndPath) {
    Stage stage({.content = "content"});
    Ref<Object> frame = Template::Read("<ListView size='600 1000'>\n<Template name='Row' height='100'/></ListView>", "shop.xml")->Copy();
    Ref<PriceList> shop = frame->Add<PriceList>();
    // The log is bound before the first row is made, so the message cannot be missed. Ten rows
    // come into view and three frames pass, yet only one line may be logged.
    Stage::Logged().Bind(shop.Get(), &PriceList::OnLog);
    frame->Get<ListView>()->Bind(shop.Get(), &PriceList::RowAt);
    frame->Get<ListView>()->SetCount(20);
    for (int i = 0; i < 3; ++i) stage.Step();
    EXPECT_EQ(shop->logged, std::vector<std::string>{"shop.xml:2: PricedRow.price: no Text at \"Box/Price\""});
}

} // namespace
