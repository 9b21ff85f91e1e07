// Measures what a frame costs when nothing, a little or everything on the screen has changed.
#include "engine/ui/screen.h"
#include "engine/device/window.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "tools/bench/bench.h"
#include <GLES3/gl3.h>
#include <ctime>

using namespace engine;

// Provides two ways to time a frame, and benches that use them on crowded screens. FrameTime takes
// elapsed time and subtracts the drawing that Screen::Work() has counted, while WholeFrameTime
// takes processor time with the drawing included. Most benches here fill a Game with widgets and
// step its stage before they measure, so that building the widgets stays out of the figure. The
// last one uses OpenGL alone.
double FrameTime(Stage& stage) {
    // The counter has to be read before the step, and is, because the variables of one declaration
    // are initialised from left to right.
    double before = Screen::Work().seconds, all = Milliseconds([&stage] { stage.Step(); });
    double drawing = (Screen::Work().seconds - before) * 1000;
    glFinish(); // No drawing may slow the next frame.
    return all - drawing;
}

// std::clock counts the processor time of the whole process, its other threads included, but not
// time spent asleep. glFinish comes before the second reading so that drawing still under way is
// counted in this frame.
double WholeFrameTime(Stage& stage) {
    std::clock_t start = std::clock();
    stage.Step();
    glFinish();
    return double(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
}

namespace {

// Members are built in the order they stand in and destroyed in reverse, so the window is there
// before the stage and outlives it.
struct Game {
    static constexpr int Width = 1080, Height = 1920;
    Window window{Width, Height, true};
    Stage stage{{.width = Width, .height = Height, .draws = true}};
    Ref<Object> root = Object::Create("root");

    Game() { root->FillParent(); }

    template <class W, class F> Ref<W> Add(Ref<Object> parent, Rect where, F fill) {
        Ref<Object> object = Object::Create("widget", parent);
        // The rectangle is given by a corner, but the object is placed by its centre: {-540, -950,
        // 34, 17} has its centre at (-523, -941.5).
        object->Place({.position = where.Center(), .size = {where.width, where.height}});
        return object->Add<W>(fill);
    }

    double Frame() { return FrameTime(stage); }
};

} // namespace

static Sprite Disc(int size) {
    Pixels pixels{size, size, {}};
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Distances are taken from the middle of each pixel. For size 30 the corner pixel is
            // 14.5 off both ways, and 420.5 is not below 225, so it is transparent. The first
            // pixel of row 15 gives 210.5 and is opaque.
            float dx = x + 0.5f - size / 2.f, dy = y + 0.5f - size / 2.f;
            pixels.rgba.insert(pixels.rgba.end(),
                               {255, 255, 255, static_cast<unsigned char>(dx * dx + dy * dy < size * size / 4.f ? 255 : 0)});
        }
    return Sprite::Of(pixels);
}

// Fills the screen with 3000 small pictures and texts, and returns the texts.
static std::vector<Ref<Text>> AddCrowd(Game& game) {
    std::vector<Ref<Text>> texts;
    for (int i = 0; i < 3000; ++i) {
        // The grid has 30 columns and 100 rows, 36 by 19 apart. Widgets of 34 by 17 therefore
        // leave gaps of 2 and do not overlap.
        Rect where{i % 30 * 36.f - 540, i / 30 * 19.f - 950, 34, 17};
        // Odd numbers become pictures and even ones texts, so there are 1500 texts, and texts[k]
        // first shows 2k.
        if (i % 2) game.Add<Image>(game.root, where, [i](Image& image) { image.SetColor(0x202020 + i); });
        else
            texts.push_back(game.Add<Text>(game.root, where, [i](Text& text) {
                text.text = std::to_string(i);
                text.fontSize = 14;
            }));
    }
    for (int i = 0; i < 3; ++i) game.stage.Step();
    return texts;
}

static const Bench still("still", [] {
    Game game;
    AddCrowd(game);
    constexpr int Frames = 100;
    // The counters keep running, so their values are noted after the crowd is built and subtracted
    // below.
    long drawn = Screen::Work().frames, allocated = Allocations();
    for (int i = 0; i < Frames; ++i) game.stage.Step();
    ReportFigure("still.draws", double(Screen::Work().frames - drawn) / Frames, "draws");
    ReportFigure("still.allocations", double(Allocations() - allocated) / Frames, "allocations");
});

static const Bench textChange("text_change", [] {
    Game game;
    std::vector<Ref<Text>> texts = AddCrowd(game);
    int changes = 0;
    auto change = [&] {
        ++changes;
        // Steps of 7 reach another text at each change. With 1500 texts the index stays in range
        // up to change 214, which takes text 1498.
        return Milliseconds([&] { texts[changes * 7]->SetText(std::to_string(changes * 1237)); });
    };
    auto changeAnd = [&](double (*frameTime)(Stage&)) {
        // The change has a statement of its own because the operands of + may be evaluated in
        // either order, and the frame must come after it.
        double set = change();
        return set + frameTime(game.stage);
    };
    ReportFigure("text_change.ms", Median(100, [&] { return changeAnd(FrameTime); }), "ms");
    ReportFigure("text_change.whole.ms", Median(100, [&] { return changeAnd(WholeFrameTime); }), "ms");
});

static const Bench cells("cells", [] {
    Game game;
    Sprite discs[] = {Disc(30), Disc(60), Disc(90)};
    for (int i = 0; i < 100; ++i) {
        // Ten by ten cells, each with a background, three pictures of different sprites and two
        // texts, make 600 widgets for the draw calls to cover.
        Rect where{i % 10 * 108.f - 540, i / 10 * 190.f - 950, 100, 180};
        Ref<Object> cell = game.Add<Image>(game.root, where, [](Image& image) { image.SetColor(0x304050); })->GetObject().Find("");
        for (int part = 0; part < 3; ++part)
            game.Add<Image>(cell, {-30, part * 30.f, 60, 30}, [&](Image& image) { image.sprite = discs[part]; });
        for (int line = 0; line < 2; ++line)
            game.Add<Text>(cell, {-50, line * -30.f - 30, 100, 30}, [i](Text& text) {
                text.text = "Cell " + std::to_string(i);
                text.fontSize = 20;
            });
    }
    game.stage.Step();
    ReportFigure("cells.drawcalls", double(Screen::Work().calls) / double(Screen::Work().frames), "calls");
});

static const Bench sprites("sprites", [] {
    Game game;
    Sprite disc = Disc(32);
    std::vector<Ref<Object>> all;
    for (int i = 0; i < 10000; ++i) {
        // At 10.5 by 19 apart, pictures of 32 by 32 overlap their neighbours.
        Rect where{i % 100 * 10.5f - 530, i / 100 * 19.f - 950, 32, 32};
        all.push_back(&game.Add<Image>(game.root, where,
                                       [&](Image& image) {
                                           image.sprite = disc;
                                           image.SetColor(0x102030 + i * 77);
                                       })
                           ->GetObject());
    }
    game.stage.Step();
    float angle = 0;
    auto turnAnd = [&](double (*frameTime)(Stage&)) {
        // The angle grows with each call, so no frame finds the sprites already turned as asked.
        angle += 3;
        double set = Milliseconds([&] {
            for (Ref<Object> sprite : all) sprite->SetAngles({0, 0, angle});
        });
        return set + frameTime(game.stage);
    };
    ReportFigure("sprites.ms", Median(20, [&] { return turnAnd(WholeFrameTime); }), "ms");
    ReportFigure("sprites.update.ms", Median(20, [&] { return turnAnd(FrameTime); }), "ms");
});

// The machine's own speed at drawing, to which limits of processor time are relative. The engine has no part in it.
static const Bench screenFill("screen_fill", [] {
    constexpr int Width = Game::Width, Height = Game::Height;
    Window window(Width, Height, true);
    unsigned frames[2], images[2];
    glGenFramebuffers(2, frames);
    glGenRenderbuffers(2, images);
    for (int i = 0; i < 2; ++i) {
        glBindFramebuffer(GL_FRAMEBUFFER, frames[i]);
        glBindRenderbuffer(GL_RENDERBUFFER, images[i]);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, Width, Height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, images[i]);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // The loop leaves the second framebuffer bound for both reading and drawing. Only the reading
    // side moves to the first, so the blit goes from the first to the second.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frames[0]);
    auto fill = [] {
        std::clock_t start = std::clock();
        // The picture is enlarged, because a driver may copy one of the same size without drawing.
        glBlitFramebuffer(0, 0, Width / 2, Height / 2, 0, 0, Width, Height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
        glFinish();
        return double(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
    };
    ReportFigure("screen_fill.ms", Median(50, fill), "ms");
});
