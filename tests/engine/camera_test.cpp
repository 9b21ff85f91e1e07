/*
 * Pictures are drawn and single points of them compared, to see what a camera does to the objects
 * it shows. A red square lies in the camera's scenery and a blue one outside it, so a change that
 * reaches too far shows up in blue.
 */
#include "engine/ui/camera.h"
#include "tests/engine/pictures.h"

using namespace engine;

namespace {

constexpr Color Red = 0xFF0000, Blue = 0x0000FF, Black = 0x000000;

struct Cameras : Pictures {
    Cameras() {
        scenery->FillParent();
        camera->shows = {scenery};
        Add({0, 0, 200, 200}, Red, scenery);
        Add({-300, 0, 200, 200}, Blue);
    }

    Ref<Object> scenery = Object::Create("scenery", root);
    Ref<Camera> camera = Object::Create("camera", root)->Add<Camera>();
};

TEST_F(Cameras, MovesOnlyWhatItShows) {
    // The camera looks from (200, 200), turned half round and at twice the scale, so the red
    // square, once at 0 to 200, fills 0 to 400. For the same reason the screen point (400, 400) is
    // the world's origin.
    camera->GetObject().SetPosition({200, 200});
    camera->GetObject().SetAngles({0, 0, 180});
    camera->size = Camera::NaturalSize / 2;
    stage.Step();
    EXPECT_EQ(At({380, 380}), Red);
    EXPECT_EQ(At({-50, -50}), Black);
    EXPECT_EQ(At({-200, 100}), Blue);
    EXPECT_LT(camera->ScreenToWorld({400, 400}).Length(), 0.01f);
}

TEST_F(Cameras, AFilterChangesWhatItsCameraShowsUntilItIsDisabled) {
    Ref<CameraFilter> filter = camera->GetObject().Add<CameraFilter>();
    stage.Step();
    // The filter turns colours to grey by default: red weighs .299 in brightness, and .299 of 255
    // is 76, or 4C.
    EXPECT_EQ(At({100, 100}), Color(0x4C4C4C));
    EXPECT_EQ(At({-200, 100}), Blue);
    filter->SetEnabled(false);
    stage.Step();
    EXPECT_EQ(At({100, 100}), Red);
}

TEST_F(Cameras, EveryFilterChangesALightGround) {
    constexpr Color Peach = 0xE0C0A0;
    Add({-500, -900, 1000, 800}, Peach, scenery);
    Ref<CameraFilter> filter = camera->GetObject().Add<CameraFilter>();
    for (FilterKind kind : {FilterKind::Sepia, FilterKind::OldTvScreen, FilterKind::OldTvTube, FilterKind::Bloom}) {
        // The kind is changed while the filter is off and takes effect as it is switched on again.
        filter->SetEnabled(false);
        stage.Step();
        filter->kind = kind;
        filter->SetEnabled(true);
        stage.Step();
        EXPECT_NE(At({0, -400}), Peach) << int(kind);
        EXPECT_GT(At({0, -400}).r, 128) << int(kind);
    }
}

TEST_F(Cameras, AMaskCanBeReadByItsGreyLevelAndReplaced) {
    // Both masks are fully opaque, so only the grey level can decide what is seen.
    auto plain = [](unsigned char level) { return Sprite::Of({1, 1, {level, level, level, 255}}); };
    Ref<Clip> clip = scenery->Add<Clip>([](Clip& made) { made.readsGrey = true; });
    clip->SetMask(plain(0));
    stage.Step();
    EXPECT_EQ(At({100, 100}), Black);
    clip->SetMask(plain(255));
    stage.Step();
    EXPECT_EQ(At({100, 100}), Red);
}

} // namespace
