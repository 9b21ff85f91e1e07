// People in pictures breathe, blink and speak.
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/render/pictures.h"
#include "engine/ui/breathing.h"
#include "engine/ui/living_face.h"
#include "engine/ui/living_scene.h"
#include "tests/engine/pictures.h"
#include "tests/temp_folder.h"

using namespace engine;

namespace {

// Every pixel gets the same colour, so a test can tell which picture lies at a place by reading a
// single pixel there.
std::string Plain(int width, int height, Color color) {
    Pixels pixels{width, height, {}};
    for (int i = 0; i < width * height; ++i) pixels.rgba.insert(pixels.rgba.end(), {color.r, color.g, color.b, color.a});
    return ToPng(pixels);
}

// All of ann_face.png is Lid, so Lid at the eyes means that the blink part is drawn, and Lid at
// the mouth that the talk part is.
constexpr Color Skin = 0xFF0000, Lid = 0x00FF00, Mouth = 0x0000FF;
constexpr double LongestPause = 10; // Within so many seconds, everybody blinks and breathes in.

// The bare name Pictures would be ambiguous with engine::Pictures, hence the leading colons.
// TempFolder comes first, so the folder outlives the stage that reads from it.
struct LivingFigures : TempFolder, ::Pictures {
    LivingFigures() {
        WriteFile(folder + "/ann.png", Plain(100, 100, Skin));
        WriteFile(folder + "/ann_face.png", Plain(42, 10, Lid));
        // The last two numbers place a part in the picture, counted from its lower left corner.
        // The test shows 100 pixels as 200 units around the centre: blink at 40 80, sized 20 by
        // 10, covers x -20 to 20 and y 60 to 80, around the eyes at (0, 70).
        WriteFile(folder + "/ann_face.sheet", "blink 0 0 20 10 40 80\ntalk 22 0 20 10 40 20\n");
        WriteFile(folder + "/park.png", Plain(100, 200, Mouth));
        WriteFile(folder + "/park_figures.png", Plain(20, 40, Skin));
        WriteFile(folder + "/park_figures.sheet", "1 0 0 20 40 60 10\n");
        world->settings.content = folder;
    }

    // Returns whether this colour shows at the place within the time.
    bool Shows(Vec2 place, Color color) {
        // The stage stays at the frame where the colour was found, so a second call goes on from
        // there. That is how the test sees closed eyes open again.
        for (double time = 0; time < LongestPause; time += Time::RealFrame()) {
            stage.Step();
            if (At(place) == color) return true;
        }
        return false;
    }
};

TEST_F(LivingFigures, AFaceBlinksAndItsMouthMovesWhileItSpeaks) {
    Ref<Image> image = Add({-100, -100, 200, 200});
    image->SetSprite(engine::Pictures::Find("ann"));
    Ref<LivingFace> face = image->GetObject().Add<LivingFace>();
    Vec2 eyes{0, 70}, mouth{0, -50};
    EXPECT_TRUE(Shows(eyes, Lid));
    EXPECT_TRUE(Shows(eyes, Skin)) << "the eyes open again";
    EXPECT_FALSE(Shows(mouth, Lid)) << "a silent mouth rests";
    face->SetSpeaking(true);
    EXPECT_TRUE(Shows(mouth, Lid));
}

TEST_F(LivingFigures, AFigureBreathesFromItsFeet) {
    Ref<Image> image = Add({-100, -100, 200, 200}, Skin);
    image->GetObject().Add<Breathing>([](Breathing& breathing) { breathing.depth = .1f; });
    // The image ends at y 100, so Skin at 110 proves that it grew upwards. It would reach -104
    // only by growing downwards too.
    EXPECT_TRUE(Shows({0, 110}, Skin));
    EXPECT_FALSE(Shows({0, -104}, Skin)) << "the feet stay where they are";
    EXPECT_EQ(image->GetObject().GetSize(), (Vec2{200, 200})) << "the layout does not notice";
}

TEST_F(LivingFigures, ASceneShowsItsFiguresWhereTheyStand) {
    Ref<Image> image = Add({-100, -200, 200, 400});
    image->SetSprite(engine::Pictures::Find("park"));
    image->GetObject().Add<LivingScene>();
    stage.Step();
    stage.Step();
    EXPECT_EQ(At({40, -140}), Skin);
    EXPECT_EQ(At({-40, -140}), Mouth);
    image->GetObject().SetSize({400, 800});
    stage.Step();
    EXPECT_EQ(At({80, -280}), Skin) << "they follow the picture's size";
    image->SetSprite(engine::Pictures::Find("ann"));
    stage.Step();
    stage.Step();
    EXPECT_EQ(image->GetObject().ChildCount(), 0) << "another picture has other figures";
}

} // namespace
