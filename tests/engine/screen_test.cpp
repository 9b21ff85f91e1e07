// Looks at what comes out on the screen, and at how much was done for it.
#include "engine/ui/text.h"
#include "tests/engine/pictures.h"
#include <random>

using namespace engine;

namespace {

// Builds small trees of pictures, masks and texts, steps the stage so that a frame is drawn, and
// reads single pixels or the whole frame back. Places are in canvas units with the middle of the
// screen at zero and y pointing up. Other checks compare the counters of the screen's work before
// and after a step, which show whether too much was drawn even though the picture is right. A
// change shows only after a step, so the tests set up, step and look, in that order.
constexpr Color Red = 0xFF0000, Green = 0x00FF00, Blue = 0x0000FF, Black = 0x000000;

TEST_F(Pictures, TheTreesOrderIsTheDrawingOrderAndStillFramesAreNotDrawn) {
    Ref<Image> back = Add({-200, -200, 400, 400}, Red), front = Add({0, 0, 100, 100}, Blue);
    stage.Step();
    EXPECT_EQ(At({-100, -100}), Red);
    EXPECT_EQ(At({50, 50}), Blue);
    EXPECT_EQ(At({-300, 0}), Black);
    stage.Step();
    front->GetObject().SetPosition({50, 50}); // It stands there already.
    Object::Create("nothing to see", root);
    // It begins at x = 2000, while the canvas ends at 540. Like the two changes above, it alters
    // nothing that can be seen, so the count of frames stays at 1.
    Add({2000, 0, 100, 100}, Red);
    stage.Step();
    EXPECT_EQ(Screen::Work().frames, 1);
    back->GetObject().ToFront();
    // The front picture lies hidden behind the other when it turns green, and the new color must
    // still be there once the other one goes.
    front->SetColor(Green);
    stage.Step();
    EXPECT_EQ(At({50, 50}), Red);
    back->SetActive(false);
    stage.Step();
    EXPECT_EQ(At({50, 50}), Green);
    EXPECT_EQ(At({-100, -100}), Black);
    back->SetActive(true);
    // The object is active again but its picture is switched off, so it must stay unseen; three
    // kinds of change meet in one frame here.
    back->SetEnabled(false);
    root->GetOrAdd<Canvas>();
    front->GetObject().Destroy();
    stage.Step();
    EXPECT_EQ(At({50, 50}), Black);
}

TEST_F(Pictures, AMoveTakesAlongWhatIsBelowAndLeavesNothingBehind) {
    Ref<Object> group = Object::Create("group", root);
    Add({0, 0, 100, 100}, Red, group);
    Ref<Image> other = Add({-400, 0, 100, 100}, Blue);
    stage.Step();
    group->SetPosition({200, 0});
    stage.Step();
    EXPECT_EQ(At({50, 50}), Black);
    // The picture's middle is at 50 within the group, and the group stands at 200.
    EXPECT_EQ(At({250, 50}), Red);
    EXPECT_EQ(At({-350, 50}), Blue);
    group->SetScale({2, 2, 1});
    group->SetAngles({0, 0, 180});
    stage.Step();
    EXPECT_EQ(At({250, 50}), Black);
    // Half a turn and the double size carry the square from 0 to 100 over to 0 to 200 along x and
    // -200 to 0 along y. The place looked at is close to its far corner.
    EXPECT_EQ(At({10, -190}), Red);
    EXPECT_EQ(At({-350, 50}), Blue);
    // The group keeps its position relative to the parent: the other picture's middle at (-350,
    // 50), plus (200, 0) for the group and (50, 50) within it, gives (-100, 100).
    group->SetParent(other->ObjectRef());
    group->SetScale({1, 1, 1});
    group->SetAngles({});
    stage.Step();
    EXPECT_EQ(At({-350 + 250, 50 + 50}), Red);
    EXPECT_EQ(At({10, -190}), Black);
    Object::Create("another root")->SetPosition({1, 1});
    root->Destroy(); // No parent learns of the end of a root.
    stage.Step();
    EXPECT_EQ(At({-100, 100}), Black);
    EXPECT_EQ(At({-350, 50}), Black);
}

TEST_F(Pictures, GroupsFadeClipsCutAndCanvasesLieAboveOthers) {
    Ref<Object> group = Object::Create("group", root);
    group->Place({.size = {200, 200}});
    Ref<Image> red = Add({-200, -200, 400, 400}, Red, group);
    Add({0, 0, 300, 300}, Blue);
    Ref<Group> fade = group->Add<Group>();
    fade->SetAlpha(0.5f);
    stage.Step();
    // Half of 255 over black is 127.5, which may be rounded either way.
    EXPECT_NEAR(At({-150, -150}).r, 128, 1);
    fade->SetAlpha(1);
    // The group reaches from -100 to 100, and the inset moves its left edge to -50. So x = -75 is
    // cut off and -25 is not.
    Ref<Clip> clip = group->Add<Clip>([](Clip& clip) { clip.inset = {.left = 50}; });
    Ref<Canvas> canvas = group->Add<Canvas>([](Canvas& canvas) { canvas.order = 1; });
    stage.Step();
    EXPECT_EQ(At({-150, 0}), Black);
    EXPECT_EQ(At({-75, 0}), Black);
    EXPECT_EQ(At({-25, 0}), Red);
    // Blue was added later and would cover this place, but the group's canvas has the higher
    // order.
    EXPECT_EQ(At({50, 50}), Red);
    EXPECT_EQ(At({150, 150}), Blue);
    canvas->SetOrder(-1);
    clip->SetEnabled(false);
    red->SetGrey(1);
    stage.Step();
    EXPECT_EQ(At({50, 50}), Blue);
    // Pure red has no green at all, so any green here comes from the greying.
    EXPECT_NEAR(At({-150, -150}).g, 76, 1);
}

TEST_F(Pictures, AMaskTurnsWithItsObjectAndShowsNothingBesideIt) {
    Pixels half{8, 8, {}}; // Only its left half is opaque.
    for (int i = 0; i < 64; ++i) half.rgba.insert(half.rgba.end(), {255, 255, 255, static_cast<unsigned char>(i % 8 < 4 ? 255 : 0)});
    Ref<Object> holder = Object::Create("mask", root);
    holder->Place({.size = {200, 200}});
    holder->Add<Clip>([&](Clip& clip) { clip.mask = Sprite::Of(half); });
    Add({-300, -300, 600, 600}, Red, holder);
    stage.Step();
    EXPECT_EQ(At({-50, 50}), Red);
    EXPECT_EQ(At({50, 50}), Black);
    EXPECT_EQ(At({-150, 50}), Black);
    // A quarter turn clockwise brings the opaque left half to the top, so the places above and
    // below the middle differ now.
    holder->SetAngles({0, 0, -90});
    stage.Step();
    EXPECT_EQ(At({50, 50}), Red);
    EXPECT_EQ(At({50, -50}), Black);
    holder->SetAngles({0, 0, 45});
    stage.Step();
    // Turned back by 45 degrees, this place is near (-71, 57), in the opaque half. The next one is
    // near (-127, 0), beyond the mask, though it lies within the mask's upright square.
    EXPECT_EQ(At({-90, -10}), Red);
    EXPECT_EQ(At({-90, -90}), Black);
}

TEST_F(Pictures, AMaskKeepsTheSizeOfItsBorder) {
    constexpr int Side = 30, Corner = 10; // Its corners are transparent squares, which lie within the border.
    constexpr float Border = 12;
    auto isInCorner = [](int x) { return x < Corner || x >= Side - Corner; };
    Pixels cross{Side, Side, {}};
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            unsigned char alpha = isInCorner(x) && isInCorner(y) ? 0 : 255;
            cross.rgba.insert(cross.rgba.end(), {255, 255, 255, alpha});
        }
    Ref<Object> holder = Object::Create("mask", root);
    holder->Place({.size = {300, 100}});
    holder->Add<Clip>([&](Clip& clip) { clip.mask = Sprite::Of(cross, "", {Border, Border, Border, Border}); });
    Add({-150, -50, 300, 100}, Red, holder);
    stage.Step();
    for (float side : {-1.f, 1.f}) {
        // The holder ends at 150 and 50, and a corner of 10 units covers the last 10 each way.
        // This place is 4 from both edges, within the corner; the next two are 16 from one edge
        // and so outside it. Were the corner stretched with the holder, it would be 100 wide and
        // 33 high and would swallow them.
        EXPECT_EQ(At({side * 146, side * 46}), Black);
        EXPECT_EQ(At({side * 134, side * 46}), Red) << "the corner is stretched along x";
        EXPECT_EQ(At({side * 146, side * 34}), Red) << "the corner is stretched along y";
    }
    // Two borders of 12 need 24 units and find 12, so they are halved in both directions and the
    // corner is 5 wide. The first place is 2 from the left edge, within it; the second is 8 away
    // and would still be inside a corner of the full 10.
    holder->SetSize({300, 12}); // Half of the borders' height.
    stage.Step();
    EXPECT_EQ(At({-148, 4}), Black);
    EXPECT_EQ(At({-142, 4}), Red) << "the border does not shrink as a whole";
}

TEST_F(Pictures, AChangeDrawsAgainOnlyWhatChanged) {
    Ref<Image> fill = Add({-500, 0, 100, 100}, Red);
    Ref<Object> holder = Object::Create("text", root);
    holder->Place({.size = {400, 100}});
    Ref<Text> text = holder->Add<Text>([](Text& text) { text.text = "1"; });
    for (int i = 0; i < 30; ++i) { // grows, shrinks and grows again
        // The lengths run 0, 7, 14, 1, 8, 15, 2 and so on, so a text is often followed by a much
        // shorter one, whose frame has to clear the rest.
        text->SetText(std::string(i * 7 % 20, '8'));
        stage.Step();
    }
    EXPECT_EQ(At({-450, 50}), Red);
    text->SetText("");
    // A second change far from the text, in the same frame, must not keep the old digits from
    // being wiped away.
    fill->SetFill(0.5f);
    stage.Step();
    // Looks along the whole width of the text for remains of a digit.
    for (int x = -200; x < 200; x += 8) ASSERT_EQ(At({float(x), 0}), Black) << x;
}

TEST_F(Pictures, ChangesFarApartDoNotRedrawWhatLiesBetween) {
    Ref<Image> low = Add({-500, -900, 100, 100}, Red), high = Add({400, 800, 100, 100}, Red);
    stage.Step();
    double before = Screen::Work().screens;
    low->SetColor(Green);
    high->SetColor(Blue);
    stage.Step();
    // The two pictures cover about a hundredth of the canvas. One rectangle around both would
    // cover 1000 by 1800 of its 1080 by 1920 units, or 87 percent.
    EXPECT_LT(Screen::Work().screens - before, 0.05);
    EXPECT_EQ(At({-450, -850}), Green);
    EXPECT_EQ(At({450, 850}), Blue);
}

TEST_F(Pictures, WhatCannotBeSeenIsNotDrawn) {
    auto addLargePicture = [this](unsigned char shade) { // It has a texture, and so a draw call, of its own.
        Ref<Image> image = Add(Screen::Space());
        // The shade fills all four channels: 255 gives an opaque white, 128 a translucent one.
        image->sprite = Sprite::Of({600, 600, std::vector<unsigned char>(600 * 600 * 4, shade)});
        return image;
    };
    auto callsOfAFrame = [this] {
        long before = Screen::Work().calls;
        stage.Step();
        return Screen::Work().calls - before;
    };
    addLargePicture(255)->SetColor(Red);
    Ref<Image> cover = addLargePicture(255);
    addLargePicture(255)->SetAlpha(0);
    // The lowest picture is hidden by the opaque cover and the top one has no alpha, so only the
    // cover costs a call.
    EXPECT_EQ(callsOfAFrame(), 1);
    cover->SetColor(Blue.WithAlpha(0.5f));
    // Once the cover lets light through, the red one below has to be drawn as well.
    EXPECT_EQ(callsOfAFrame(), 2);
    EXPECT_NEAR(At({0, 0}).r, 127, 1);
    addLargePicture(128);
    EXPECT_EQ(callsOfAFrame(), 3) << "a translucent picture hides nothing";
}

TEST_F(Pictures, AChangeIsDrawnOnlyWhereNothingHidesIt) {
    constexpr int MaskSide = 64, Corner = 16;
    Pixels mask{MaskSide, MaskSide, std::vector<unsigned char>(MaskSide * MaskSide * 4, 255)};
    for (int y = 0; y < Corner; ++y)
        for (int x = 0; x < Corner; ++x) mask.rgba[(y * MaskSide + x) * 4 + 3] = 0; // Its upper left corner is cut off.

    Ref<Image> moving = Add({-50, -50, 100, 100}, Red);
    Ref<Object> holder = Object::Create("holder", root);
    holder->Place({.size = {800, 800}});
    Add({-400, -400, 800, 800}, Blue, holder);
    // Gives the share of the screen that was drawn for a single move, so nothing else may change
    // between two calls.
    auto screensFor = [&](Vec2 position) {
        double before = Screen::Work().screens;
        moving->GetObject().SetPosition(position);
        stage.Step();
        return Screen::Work().screens - before;
    };
    stage.Step();
    EXPECT_EQ(screensFor({100, 100}), 0) << "a hidden change is drawn";
    // The moving picture reaches from 350 to 450 here, and the blue one in front of it ends at
    // 400.
    EXPECT_GT(screensFor({400, 100}), 0) << "a change at the edge is not drawn";
    EXPECT_EQ(At({420, 100}), Red);
    // Brings the picture back behind the blue one, so that the tests with the mask start from a
    // hidden place.
    screensFor({0, 0});

    holder->Add<Clip>([&](Clip& clip) { clip.mask = Sprite::Of(mask); });
    stage.Step();
    EXPECT_EQ(screensFor({100, 100}), 0) << "a change behind the mask's opaque part is drawn";
    // A mask pixel covers 800 / 64 = 12.5 units, so the gap is 200 units wide, from -400 to -200
    // along x and from 200 to 400 along y. The picture fits into it completely.
    screensFor({-350, 350});
    EXPECT_EQ(At({-350, 350}), Red) << "a change behind the mask's gap is not drawn";
}

TEST_F(Pictures, TextsAreRasterisedAgainWhenOnlyTheScaleChanges) {
    Ref<Text> text = Add<Text>({-200, 0, 400, 100});
    text->SetText("Sharp");
    // The text is first drawn at a quarter of the size; if those letters were merely enlarged
    // afterwards, they would differ from the fresh copy's.
    Screen::Resize(Width / 4, Height / 4);
    stage.Step();
    Screen::Resize(Width, Height);
    stage.Step();
    Pixels resized = Screen::Read();
    // The copy is made at the final size and takes the place of the original, so the two frames
    // must be equal byte for byte.
    text->GetObject().Copy(root);
    text->SetActive(false);
    stage.Step();
    EXPECT_TRUE(resized.rgba == Screen::Read().rgba) << "it looks like a text made at this size";
}

// Whatever happens to a tree, the kept picture is that of a tree just made.
TEST_F(Pictures, NoChangeIsForgotten) {
    // With a fixed seed, a failing step can be played again.
    std::mt19937 random(11);
    auto pick = [&](int count) { return int(random() % count); };
    std::vector<Ref<Object>> all{root};
    for (int step = 0; step < 600; ++step) {
        // Destroying an object also ends what is below it, so several references may have become
        // empty at once.
        std::erase_if(all, [](Ref<Object> object) { return !object; });
        Ref<Object> object = all[pick(int(all.size()))], other = all[pick(int(all.size()))];
        // The root is never changed itself, and up to 30 objects the tree only grows; after that,
        // one of the 13 changes is drawn by lot.
        switch (object == root || all.size() < 30 ? 0 : pick(13)) {
            case 0:
                all.push_back(&Add({pick(400) - 200.f, pick(400) - 200.f, 50.f + pick(300), 50.f + pick(300)}, Color(pick(1 << 24)), other)
                                   ->GetObject());
                break;
            case 1: object->SetPosition({pick(400) - 200.f, pick(400) - 200.f}); break;
            case 2: object->SetActive(!object->IsActiveSelf()); break;
            case 3: object->ToFront(); break;
            case 4: object->SetParent(other); break;
            case 5: object->Get<Image>()->SetColor(Color(pick(1 << 24))); break;
            case 6: object->Destroy(); break;
            case 7: object->GetOrAdd<Group>()->SetAlpha(pick(3) / 2.f); break;
            case 8: object->GetOrAdd<Canvas>()->SetOrder(pick(3) - 1); break;
            case 9: object->GetOrAdd<Clip>()->SetEnabled(pick(2)); break;
            case 10: object->Get<Image>()->SetEnabled(pick(2)); break;
            case 11: object->SetSize({pick(300) + 1.f, pick(300) + 1.f}); break;
            case 12: object->SetAngles({0, 0, float(pick(4) * 90)}); break;
        }
        // Skips about one frame in three, so that several changes also meet in one.
        if (pick(3)) stage.Step();
        // Compares on each twentieth step, which makes 30 comparisons in all.
        if (step % 20) continue;
        stage.Step();
        Pixels kept = Screen::Read();
        // The copy has no history of changes, so its picture is the measure for the one that was
        // kept up to date. The root is hidden meanwhile, as the two would otherwise lie over each
        // other.
        Ref<Object> copy = root->Copy({});
        root->SetActive(false);
        stage.Step();
        ASSERT_TRUE(kept.rgba == Screen::Read().rgba) << step;
        copy->Destroy();
        root->SetActive(true);
    }
}

TEST_F(Pictures, TheCanvasFitsEveryScreenAndFindsItsWayBack) {
    struct Case {
        int width, height;
        Vec2 canvas;
    };

    // The canvas never gets smaller than 1080 by 1920: the tighter side keeps its size and the
    // other grows. At 500 by 1000 the width is tighter, so the height becomes 1000 * 1080 / 500 =
    // 2160.
    for (auto [width, height, canvas] : {Case{540, 960, {1080, 1920}}, {500, 1000, {1080, 2160}}, {1000, 500, {3840, 1920}}}) {
        Screen::Resize(width, height, {.top = 50});
        stage.Step();
        EXPECT_TRUE(root->GetSize() == canvas) << width;
        // The inset is given in pixels: at 540 by 960 a unit is half a pixel, and 50 pixels take
        // 100 units from the height.
        EXPECT_FLOAT_EQ(Screen::SafeSpace().height, canvas.y - 50 / Screen::PixelsPerUnit());
        EXPECT_LT(Screen::FromPixels({width / 2.f, height / 2.f}).Length(), 0.01f);
        // The canvas has its upper left corner at a negative x and a positive y, and the frame has
        // its first pixel there.
        EXPECT_LT(Screen::ToPixels({-canvas.x / 2, canvas.y / 2}).Length(), 0.01f);
        Pixels frame = Screen::Read();
        EXPECT_EQ(frame.width, width);
        EXPECT_EQ(frame.height, height);
    }
    root->Add<SafeArea>();
    // The size fits at once, without a step.
    EXPECT_FLOAT_EQ(root->GetSize().y, Screen::SafeSpace().height);
}

// Counts the pixels whose red is neither off nor full.
int PartlyRedPixels() {
    Pixels frame = Screen::Read();
    int count = 0;
    for (size_t i = 0; i < frame.rgba.size(); i += 4) count += frame.rgba[i] > 0 && frame.rgba[i] < 255;
    return count;
}

TEST_F(Pictures, OnlyTheOuterEdgesOfATurnedPictureAreSmooth) {
    constexpr float Border = 10;
    Ref<Image> image = Add({-100, -100, 200, 200}, Red);
    image->SetSprite(Sprite::Of({32, 32, std::vector<unsigned char>(32 * 32 * 4, 255)}, "", {Border, Border, Border, Border}));
    stage.Step();
    EXPECT_EQ(PartlyRedPixels(), 0) << "an upright picture is blurred";
    image->GetObject().SetAngles({0, 0, 30});
    stage.Step();
    constexpr int Perimeter = 400; // In pixels, of which each unit has half.
    // A smooth edge leaves about one partly red pixel or more for each pixel of its length. The
    // borders make four inner seams of 100 pixels each, which would add much to the count if they
    // were smoothed too.
    EXPECT_GT(PartlyRedPixels(), Perimeter * 3 / 4) << "the edges show steps";
    EXPECT_LT(PartlyRedPixels(), Perimeter * 2) << "the slices have edges of their own";
}

TEST_F(Pictures, ATurnedMaskHasSmoothEdges) {
    Ref<Object> holder = Object::Create("mask", root);
    holder->Place({.size = {200, 200}});
    holder->Add<Clip>([&](Clip& clip) { clip.mask = Sprite::Of({8, 8, std::vector<unsigned char>(8 * 8 * 4, 255)}); });
    // The picture reaches far beyond the mask on all sides, so the edges that are counted are the
    // mask's own.
    Add({-300, -300, 600, 600}, Red, holder);
    holder->SetAngles({0, 0, 30});
    stage.Step();
    EXPECT_GT(PartlyRedPixels(), 300);
}

} // namespace
