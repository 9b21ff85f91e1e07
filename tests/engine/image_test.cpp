// The kinds of images, and the pictures behind them.
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/input/input.h"
#include "engine/render/pictures.h"
#include "engine/render/shelf_packer.h"
#include "engine/ui/alpha_hit_test.h"
#include "tests/engine/pictures.h"
#include "tests/temp_folder.h"
#include <GLES3/gl3.h>
#include <filesystem>
#include <random>
#include <ranges>

using namespace engine;

namespace {

// Puts images on a stage, steps it so that a frame is drawn, and compares the colours read back at
// chosen points. The later tests need no such reading: they find and load pictures by path, pack
// rectangles into a square and read damaged files. Most pictures are made in memory by Tile and
// Quarters, so the expected colours can be told from the code.
struct Images : ::Pictures {};

Pixels Tile(int width, int height, Color color) {
    Pixels pixels{width, height, {}};
    for (int i = 0; i < width * height; ++i) pixels.rgba.insert(pixels.rgba.end(), {color.r, color.g, color.b, color.a});
    return pixels;
}

// The rows run from the top down while the stage's y runs up, so the first twenty rows are seen in
// the upper half. The last quarter is white with no opacity: if opacity were ignored, it would be
// read as 'r' and not as '.'.
Pixels Quarters() { // red, green / blue, nothing to see
    Pixels pixels = Tile(40, 40, 0xFF0000);
    for (int y = 0; y < 40; ++y)
        for (int x = 0; x < 40; ++x) {
            Color c = y < 20 ? (x < 20 ? Color(0xFF0000) : Color(0x00FF00)) : x < 20 ? Color(0x0000FF) : Color(255, 255, 255, 0);
            std::copy_n(&c.r, 4, &pixels.rgba[(y * 40 + x) * 4]);
        }
    return pixels;
}

TEST_F(Images, EachKindOfImageShowsItsPart) {
    Sprite sprite = Sprite::Of(Quarters(), "quarters", {10, 10, 10, 10});

    struct Case {
        const char* name;
        std::function<void(Image&)> set;
        // Each colour is expected at a place that is given as a part of the image's size.
        std::vector<std::pair<Vec2, char>> seen;
    };

    Case cases[] = {
        {"simple",
         [](Image& i) { i.kind = ImageKind::Simple; },
         {{{0.25f, 0.9f}, 'r'}, {{0.75f, 0.55f}, 'g'}, {{0.25f, 0.25f}, 'b'}, {{0.75f, 0.25f}, '.'}}},
        {"sliced", [](Image&) {}, {{{0.02f, 0.98f}, 'r'}, {{0.98f, 0.98f}, 'g'}, {{0.02f, 0.02f}, 'b'}, {{0.98f, 0.02f}, '.'}}},
        {"half from the left",
         [](Image& i) {
             i.kind = ImageKind::FilledX;
             i.fill = 0.5f;
         },
         {{{0.25f, 0.75f}, 'r'}, {{0.75f, 0.75f}, '.'}}},
        {"half from the top",
         [](Image& i) {
             i.kind = ImageKind::FilledY;
             i.fill = 0.5f;
             // The filling starts at the top here, so the red quarter stays and the blue one below
             // it goes.
             i.fromEnd = true;
         },
         {{{0.25f, 0.75f}, 'r'}, {{0.25f, 0.25f}, '.'}}},
        {"a quarter round",
         [](Image& i) {
             i.kind = ImageKind::FilledRound;
             // A quarter turn starts at the top and goes clockwise, which covers just the green
             // quarter.
             i.fill = 0.25f;
         },
         {{{0.75f, 0.75f}, 'g'}, {{0.25f, 0.75f}, '.'}, {{0.25f, 0.25f}, '.'}}},
        {"and back",
         [](Image& i) {
             i.kind = ImageKind::FilledRound;
             i.fill = 0.25f;
             // The turn goes the other way from the top, so the quarter it covers is the red one.
             i.fromEnd = true;
         },
         {{{0.75f, 0.75f}, '.'}, {{0.25f, 0.75f}, 'r'}}},
        {"half a half round",
         [](Image& i) {
             i.kind = ImageKind::FilledHalfRound;
             i.fill = 0.5f;
         },
         {{{0.25f, 0.75f}, 'r'}, {{0.75f, 0.75f}, '.'}}},
        {"tiled", [](Image& i) { i.kind = ImageKind::Tiled; }, {{{0.02f, 0.05f}, 'b'}, {{0.12f, 0.05f}, 'b'}, {{0.08f, 0.05f}, '.'}}},
        {"inside", [](Image& i) { i.fit = Fit::Inside; }, {{{0.2f, 0.75f}, '.'}, {{0.4f, 0.75f}, 'r'}, {{0.6f, 0.75f}, 'g'}}},
        {"cover", [](Image& i) { i.fit = Fit::Cover; }, {{{0.2f, 0.9f}, 'r'}, {{0.2f, 0.1f}, 'b'}, {{0.8f, 0.1f}, '.'}}},
        {"instead",
         [](Image& i) {
             i.kind = ImageKind::Simple;
             i.SetSpriteOverride(Sprite::Of(Tile(4, 4, 0x00FF00)));
         },
         {{{0.2f, 0.2f}, 'g'}}},
    };
    // The rectangle is twice as wide as it is high, and the picture is square. Inside, it is drawn
    // 200 wide from part 0.25 to 0.75, so 0.2 is empty; as a cover it is 400 high and loses its
    // top and bottom. Tiles repeat every 40 units: part 0.12 is 48 from the left, 8 into the
    // second tile, and so blue again.
    Rect where{-200, -100, 400, 200};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        Ref<Image> image = Add(where);
        image->sprite = sprite;
        one.set(*image);
        stage.Step();
        for (auto [part, letter] : one.seen) {
            Color c = At({where.x + part.x * where.width, where.y + part.y * where.height});
            EXPECT_EQ(c.r > 128 ? 'r' : c.g > 128 ? 'g' : c.b > 128 ? 'b' : '.', letter) << part.x << " " << part.y;
        }
        // An image left here would show through the transparent parts of the next case.
        image->GetObject().Destroy();
    }
}

TEST_F(Images, ArtHasNoDarkEdgesAndTouchesCountWhereItIsSeen) {
    Pixels disc = Tile(40, 40, 0xFFFFFF); // This becomes a white square with transparent black around it.
    // Only columns 10 to 29 keep their white, over the full height.
    for (int i = 0; i < 1600; ++i)
        if (i % 40 < 10 || i % 40 >= 30) std::fill_n(&disc.rgba[i * 4], 4, 0);
    // White on white hides the picture, so any darkening from the transparent black beside it
    // stands out at the edges.
    Screen::SetBackground(0xFFFFFF);
    Ref<Image> image = Add({-203, -201, 407, 403});
    image->sprite = Sprite::Of(disc);
    image->GetObject().Add<AlphaHitTest>();
    for (const char* source : {"the pixels", "the graphics card"}) {
        SCOPED_TRACE(source);
        // The 40 columns are spread over 407 units from -203 on. The point 0 falls into column 19,
        // which is white, and -160 into column 4, which is clear and lets the touch through.
        EXPECT_FALSE(Input::HitsAt({0, 0}).empty());
        EXPECT_TRUE(Input::HitsAt({-160, 0}).empty());
        stage.Step();
    }
    for (float x = -200; x < 200; x += 4) ASSERT_EQ(At({x, 0}), Color(0xFFFFFF)) << x;
}

TEST_F(Images, StandOnAsManyPagesAsTheyNeed) {
    Color colors[] = {0xFF0000, 0x00FF00, 0x0000FF, 0xFFFF00, 0x00FFFF};
    for (int i = 0; i < 5; ++i) { // one of them larger than a page
        int size = i == 2 ? 2500 : 1500;
        Add({i * 200.f - 500, 0, 180, 180})->sprite = Sprite::Of(Tile(size, size, colors[i]));
    }
    stage.Step();
    for (int i = 0; i < 5; ++i) EXPECT_EQ(At({i * 200.f - 400, 90}), colors[i]) << i;
}

TEST_F(Images, GiveTheirTexturesBackWhenTheyGo) {
    // OpenGL counts a name as a texture only once it has been bound. Names above 199 are not
    // looked at.
    auto textureCount = [] { return std::ranges::count_if(std::views::iota(1u, 200u), glIsTexture); };
    Add({-500, -500, 100, 100}, 0x00FF00);
    stage.Step();
    long before = textureCount();
    Ref<Object> cards = Object::Create("cards", root);
    for (int size : {1200, 900}) Add({0, 0, 100, 100}, {}, cards)->sprite = Sprite::Of(Tile(size, size, 0xFF0000));
    for (int i = 0; i < 30; ++i) Add({0, 0, 400, 400}, {}, cards)->sprite = Sprite::Of(Tile(450, 450, 0x0000FF));
    stage.Step();
    EXPECT_GE(textureCount(), before + 3) << "two large pictures, and more small ones than a page holds";
    EXPECT_EQ(At({50, 50}), Color(0x0000FF));
    cards->Destroy();
    // The textures need not go within Destroy itself; they have two frames for it.
    for (int frame = 0; frame < 2; ++frame) stage.Step();
    EXPECT_EQ(textureCount(), before);
}

TEST_F(Images, MissingOnesShareAFewPlaceholders) {
    // Inside this fixture the bare name Pictures means its base class, so the engine's has to be
    // named in full.
    for (int i = 0; i < 100; ++i) Add({0, 0, 100, 100})->sprite = engine::Pictures::Find("missing/" + std::to_string(i));
    stage.Step();
    EXPECT_LE(world->alive.pictures, 20);
}

TEST(BuiltInPictures, ComeFromTheContentFolderOrAreClearlyMissing) {
    std::string folder = testing::TempDir() + "pictures_test";
    WriteFile(folder + "/ui/icons.png", ToPng(Quarters()));
    // A line holds a name, x, y, width and height, then perhaps a border. The part "wide" starts
    // at 30 in a picture 40 wide, so its 999 is cut to 10; "broken" lacks numbers, and "outside"
    // starts beyond the edge.
    WriteFile(folder + "/ui/icons.sheet", "star 0 20 20 20\nwide 30 0 999 10 1 2 3 4\n. 0 0 40 40 5 5 5 5\nbroken 1\noutside 50 0 10 10\n");
    WriteFile(folder + "/ui/dense.png", ToPng(Quarters()));
    // The last number tells how many pixels make a unit: 40 pixels become a size of 20, and a
    // border of 10 becomes 5.
    WriteFile(folder + "/ui/dense.sheet", ". 0 0 40 40 10 10 10 10 2\n");
    Stage stage({.content = folder});
    EXPECT_EQ(engine::Pictures::Find("ui/dense").Size(), (Vec2{20, 20}));
    EXPECT_EQ(engine::Pictures::Find("ui/dense").Border(), (Edges{5, 5, 5, 5}));
    Sprite star = engine::Pictures::Find("ui/icons/star"), whole, missing;
    EXPECT_TRUE(Parse("ui/icons", whole));
    EXPECT_EQ(whole.Border(), (Edges{5, 5, 5, 5}));
    EXPECT_EQ(Print(whole), "ui/icons");
    EXPECT_EQ(star.Size(), (Vec2{20, 20}));
    EXPECT_EQ(engine::Pictures::AlphaAt(star, {0.5f, 0.5f}), 1);
    EXPECT_TRUE(engine::Pictures::Find("ui/icons/wide").Size() == (Vec2{10, 10}));
    EXPECT_TRUE(engine::Pictures::Find("ui/icons/star") == star);
    for (const char* path : {"ui/none", "ui/icons/none", "ui/icons/broken", "ui/icons/outside", "../pictures_test/ui/icons"}) {
        EXPECT_TRUE(Parse(path, missing)) << path;
        EXPECT_TRUE(missing) << path;
    }
    EXPECT_TRUE(Parse("", missing));
    EXPECT_FALSE(missing);

    struct Card : Host { // a picture that comes late goes to the one that asked for it
        Sprite late;

        // The path is taken by value, so the coroutine keeps its own copy; a reference to the
        // caller's temporary text would dangle after the first wait.
        Async<> Show(std::string path) { late = co_await engine::Pictures::Load(path); }
    } first, second;

    // Nothing here may keep the pictures in use, or the loads below might find them ready at once.
    star = whole = {};
    first.RunWhileAlive(first.Show("ui/icons/star"));
    second.RunWhileAlive(second.Show("ui/icons"));
    EXPECT_FALSE(first.late);
    while (Stage::IsBusy()) stage.Step(0);
    EXPECT_EQ(first.late.Size(), (Vec2{20, 20}));
    EXPECT_EQ(second.late.Size(), (Vec2{40, 40}));
    EXPECT_EQ(second.late.Border(), (Edges{5, 5, 5, 5}));
    first.RunWhileAlive(first.Show("ui/none"));
    EXPECT_EQ(Stage::Failures(), 1);
    std::filesystem::remove_all(folder);
}

TEST(BuiltInPictures, OneThatBreaksOffKeepsItsSizeAndShowsNothing) {
    TempFolder content;
    std::string png = ToPng(Quarters());
    // The search gives the start of the chunk's name, so 4 bytes of name and 8 of data remain. The
    // size stands in an earlier chunk and can still be read.
    WriteFile(content.folder + "/cut.png", png.substr(0, png.find("IDAT") + 12));
    Stage stage({.content = content.folder});
    Sprite cut = engine::Pictures::Find("cut");
    EXPECT_EQ(cut.Size(), (Vec2{40, 40}));
    EXPECT_EQ(engine::Pictures::AlphaAt(cut, {0.25f, 0.75f}), 0);
}

TEST(ShelfPacker, GiveTheirRoomBack) {
    ShelfPacker shelves(256);
    std::mt19937 random(7);
    for (int round = 0; round < 50; ++round) {
        std::vector<AtlasRect> taken;
        std::vector<bool> used(256 * 256);
        // 300 rectangles of about 930 units each are four times what the square holds, so refusals
        // are expected and passed over.
        for (int i = 0; i < 300; ++i) {
            auto spot = shelves.Allocate(1 + random() % 60, 1 + random() % 60);
            if (!spot) continue;
            taken.push_back(*spot);
            for (int y = spot->y; y < spot->y + spot->height; ++y)
                for (int x = spot->x; x < spot->x + spot->width; ++x) {
                    ASSERT_FALSE(used[y * 256 + x]);
                    used[y * 256 + x] = true;
                }
        }
        EXPECT_GT(std::count(used.begin(), used.end(), true), 256 * 256 / 2);
        std::shuffle(taken.begin(), taken.end(), random);
        for (const AtlasRect& spot : taken) shelves.Free(spot);
        // The whole square fits only if the freed pieces have been joined again. It is given back
        // below, so the next round starts empty.
        std::optional<AtlasRect> all = shelves.Allocate(256, 256);
        ASSERT_TRUE(all);
        shelves.Free(*all);
    }
}

TEST(PictureFiles, DamagedOnesAreRefused) {
    std::string jpg; // A grey picture of 8 x 8.
    for (const char* hex =
             "FFD8FFDB004300100B0C0E0C0A100E0D0E1211101318281A181616183123251D283A333D3C3933383740485C4E404457453738506D5157"
             "5F626768673E4D71797064785C656763FFC0000B080008000801011100FFC40014000100000000000000000000000000000004FFC40016"
             "1000030000000000000000000000000000000643FFDA0008010100003F001A6CCFFFD9";
         *hex; hex += 2)
        jpg += char(std::stoi(std::string(hex, 2), nullptr, 16));
    std::string png = ToPng(Quarters());
    EXPECT_EQ(ReadPicture(png).rgba, Quarters().rgba);
    EXPECT_EQ(ReadPicture(jpg).width, 8);
    std::mt19937 random(3);
    for (const std::string& good : {png, jpg}) {
        Pixels whole = ReadPicture(good);
        for (size_t size = 0; size < good.size(); ++size) {
            try {
                EXPECT_EQ(ReadPicture(good.substr(0, size)).rgba, whole.rgba) << size;
                EXPECT_GT(size, good.size() - 30) << "a cut file can be read only if no more than its end mark is missing";
            } catch (const PictureError&) {}
        }
        for (int i = 0; i < 2000; ++i) {
            std::string bad = good;
            for (int n = random() % 4 + 1; n--;) bad[random() % bad.size()] = char(random());
            try {
                Pixels pixels = ReadPicture(bad);
                // Damage may change the colours or the size, but the bytes must fit the size that
                // is told. The product is made in size_t, as an int could overflow.
                EXPECT_EQ(pixels.rgba.size(), size_t(pixels.width) * pixels.height * 4);
            } catch (const PictureError&) {}
        }
    }
}

} // namespace
