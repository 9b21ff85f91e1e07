// The real title screen: how much of it a frame draws, and what large pictures and a film cost on top of it.
#include "engine/data/files.h"
#include "engine/device/process_memory.h"
#include "engine/device/window.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/launcher/title/member_panel_roller.h"
#include "tools/bench/bench.h"
#include <malloc.h>

using namespace engine;

namespace {

constexpr int Width = 1080, Height = 1920;
constexpr int WarmUpFrames = 60, MeasuredFrames = 31;
constexpr double BytesPerMegabyte = 1 << 20;

struct Title {
    Window window{Width, Height, true};
    Stage stage{{.content = BUILT_CONTENT "/builtin", .width = Width, .height = Height, .draws = true}};
    Ref<Object> screen = Template::Load("UI/LauncherUI/Title")->Copy();

    Title() {
        screen->InChildren<game::MemberPanelRoller>()->StartRolling();
        Ref<Object> prompt = screen->Find("Auth/Touch");
        prompt->SetActive(true);
        prompt->Get<Group>()->SetAlpha(1);
        prompt->InChildren<Text>()->SetText("Touch to start");
        for (int frame = 0; frame < WarmUpFrames || Stage::IsBusy(); ++frame) stage.Step();
    }

    // Returns the time of a frame in which the whole screen is drawn.
    double FullFrameTime() {
        return Median(MeasuredFrames, [this] {
            Screen::SetBackground(0x000000);
            return WholeFrameTime(stage);
        });
    }
};

} // namespace

static Ref<Image> AddFullScreenImage(Ref<Object> parent) {
    Ref<Object> object = Object::Create("picture", parent);
    object->FillParent();
    return object->Add<Image>();
}

static std::vector<std::string> CardFiles(size_t count) {
    std::vector<std::string> files = FilesBelow(BUILT_CONTENT "/packed/cards");
    std::erase_if(files, [](const std::string& file) { return file.find("/normal/") == file.npos; });
    files.resize(count);
    return files;
}

// The frames include one cross-fade between two pictures, which draws the whole screen.
static const Bench title("title", [] {
    constexpr int Frames = 150;
    Title title;
    double before = Screen::Work().screens, time = 0;
    for (int frame = 0; frame < Frames; ++frame) time += WholeFrameTime(title.stage);
    ReportFigure("title.area", (Screen::Work().screens - before) / Frames, "of the screen");
    ReportFigure("title.ms", time / Frames, "ms");
});

// 45 cards come, one a frame, and go again.
static const Bench pictures("pictures", [] {
    Title title;
    TimeStopped stopped; // No cross-fade begins, which would make a frame dearer.
    malloc_trim(0); // Free memory that the heap still holds would hide as much of the cards'.
    double frameBefore = title.FullFrameTime(), memoryBefore = ResidentMegabytes(), pixelMegabytes = 0, longest = 0;
    Ref<Object> cards = Object::Create("cards");
    cards->FillParent();
    for (const std::string& file : CardFiles(45)) {
        Pixels pixels = LoadPicture(file);
        pixelMegabytes += double(pixels.rgba.size()) / BytesPerMegabyte;
        AddFullScreenImage(cards)->SetSprite(Sprite::Of(std::move(pixels)));
        longest = std::max(longest, FrameTime(title.stage));
        Screen::Read(); // What it frees is used by the next texture, as in the game the memory of the last screen is.
    }
    ReportFigure("pictures.stall.ms", longest, "ms");
    ReportFigure("pictures.held.ratio", (ResidentMegabytes() - memoryBefore) / pixelMegabytes, "of their pixels");
    cards->Destroy();
    ReportFigure("pictures.after.ratio", title.FullFrameTime() / frameBefore, "times");
    ReportFigure("pictures.kept.mb", ResidentMegabytes() - memoryBefore, "MB");
});

// A new opaque picture in each frame: over the title and a fade that cannot be seen, against the same picture alone.
static const Bench film("film", [] {
    Title title;
    Ref<Image> picture = AddFullScreenImage({}), fade = AddFullScreenImage({});
    fade->SetColor(Color(0x000000).WithAlpha(0));
    auto play = [&] {
        picture->SetSprite(Sprite::Of({Width, Height, std::vector<unsigned char>(Width * Height * 4, 255), true}));
        return WholeFrameTime(title.stage);
    };
    auto playWithScreen = [&](bool isShown) {
        title.screen->SetActive(isShown);
        fade->SetActive(isShown);
        play(); // This frame also takes in the change of the tree.
        return play();
    };
    ReportFigure("film.ratio", Median(MeasuredFrames, [&] { return playWithScreen(true) / playWithScreen(false); }), "times");
    ReportFigure("film.ms", Median(MeasuredFrames, [&] { return playWithScreen(true); }), "ms");
});
