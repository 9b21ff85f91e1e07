// The kinds of images, and the pictures behind them.
#include "engine/ui/text.h"
#include "tests/engine/pictures.h"

using namespace engine;

namespace {

TEST_F(Pictures, Demo) {
    Screen::SetBackground(0x203040);
    Pixels disc{64, 64, {}};
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x) {
            bool in = (x - 31.5f) * (x - 31.5f) + (y - 31.5f) * (y - 31.5f) < 31 * 31;
            disc.rgba.insert(disc.rgba.end(), {static_cast<unsigned char>(in ? 255 : 0), static_cast<unsigned char>(in ? 150 + y : 0),
                                               static_cast<unsigned char>(in ? x * 4 : 0), static_cast<unsigned char>(in ? 255 : 0)});
        }
    Sprite round = Sprite::Of(disc, "disc", {28, 28, 28, 28});
    int i = 0;
    for (ImageKind kind : {ImageKind::Simple, ImageKind::Sliced, ImageKind::FilledX, ImageKind::FilledY, ImageKind::FilledRound,
                           ImageKind::FilledHalfRound, ImageKind::Tiled})
        for (float fill : {1.f, 0.7f, 0.3f}) {
            Ref<Image> image = Add({-500.f + 340 * (i % 3), 800.f - 170 * (i / 3), 300, 150});
            image->sprite = round, image->kind = kind, image->fill = fill;
            image->bottomColor = i % 2 ? Color(0, 0, 0, 0) : Color(0x8080FF);
            image->fromEnd = fill < 0.5f;
            ++i;
        }
    Ref<Image> fit = Add({-500, -500, 300, 150}), cover = Add({-160, -500, 300, 150}), grey = Add({180, -500, 300, 150});
    for (Ref<Image> image : {fit, cover, grey}) image->sprite = round;
    fit->fit = Fit::Inside, cover->fit = Fit::Cover, grey->SetGrey(1);
    Ref<Object> text = Object::Create("text", root);
    text->Place({.position = {0, -600}, .size = {1000, 100}});
    text->Add<Text>([](Text& text) { text.text = "Hello 안녕하세요 World", text.fontSize = 64; });
    Ref<Object> missing = Object::Create("missing", root);
    missing->Place({.position = {0, -800}, .size = {200, 200}});
    missing->Add<Image>([](Image& image) { Parse("UI/none", image.sprite); });
    missing->SetAngles({0, 0, 30});
    for (int n = 0; n < 3; ++n) {
        Ref<Image> box = Add({n * 200.f - 100, -900, 180, 180}, 0x446688);
        Ref<Object> o = &box->GetObject();
        o->Add<Clip>([&](Clip& c) {
            if (n) c.mask = round;
            c.inset = {10, 10, 10, 10};
        });
        Ref<Image> in = Add({-100, -100, 200, 200}, 0xFF8844, o);
        if (n == 2) in->bottomColor = 0x22FF88, o->SetAngles({0, 0, 20});
    }
    stage.Step();
    WritePng("/tmp/shots/demo.png", Screen::Read());
}

} // namespace
