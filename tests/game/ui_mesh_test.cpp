// The stand-in for a mesh in the UI, as it is drawn.
#include "engine/data/files.h"
#include "engine/device/window.h"
#include "engine/render/sprite.h"
#include "engine/scene/template.h"
#include "engine/ui/screen.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(MeshStandIn, RepeatsScrollsAndTintsItsSprite) {
    TempFolder content;
    Pixels halves{16, 1, std::vector<unsigned char>(16 * 4, 255)}; // Black on the left, white on the right.
    for (int x = 0; x < 8; ++x) std::fill_n(&halves.rgba[x * 4], 3, 0);
    WritePng(content.folder + "/halves.png", halves);
    WriteFile(content.folder + "/style.xml", *ReadFile("content/style.xml"));
    Window window{540, 960, true};
    Stage stage{{.content = content.folder, .width = 540, .height = 960, .draws = true}};
    Template::Read(
        R"(<MeshRendererToCanvasRenderer name="Mesh" sprite="halves" size="400 100" _Color="#FF0000" _Tiling="2 1" _Offset="0.5 0"/>)",
        "mesh")
        ->Copy();
    stage.Step();

    std::string seen;
    Pixels screen = Screen::Read();
    for (int x : {195, 245, 295, 345}) {
        // Row 480 is the middle of the screen. The colours fit a mesh from x 170 to 370 with tiles
        // 100 pixels wide: at 195 the place in the sprite is 0.25 + 0.5 = 0.75, the white half
        // tinted red; at 245 it is 1.25, wrapped to 0.25, the black half, which no tint changes.
        const unsigned char* pixel = &screen.rgba[(480 * 540 + x) * 4];
        seen += Print(Color(pixel[0], pixel[1], pixel[2], 255));
    }
    EXPECT_EQ(seen, "#FF0000FF#000000FF#FF0000FF#000000FF");
}

} // namespace
