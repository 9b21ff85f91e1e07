// Looks at what comes out on the screen, and at how much was done for it.
#include "tests/engine/pictures.h"

using namespace engine;

namespace {

TEST_F(Pictures, LaterObjectsLieOnTopAndOnlyChangesAreDrawn) {
    Ref<Image> back = Add({-200, -200, 400, 400}, 0xFF0000), front = Add({0, 0, 100, 100}, 0x0000FF);
    stage.Step();
    EXPECT_EQ(At({-100, -100}), Color(0xFF0000));
    EXPECT_EQ(At({50, 50}), Color(0x0000FF));
    EXPECT_EQ(At({-300, 0}), Color(0x000000));
    stage.Step();
    EXPECT_EQ(Screen::Work().frames, 1);
    back->GetObject().ToFront();
    front->SetColor(0x00FF00);
    stage.Step();
    EXPECT_EQ(At({50, 50}), Color(0xFF0000));
    back->SetActive(false);
    stage.Step();
    EXPECT_EQ(At({50, 50}), Color(0x00FF00));
    EXPECT_EQ(Screen::Work().frames, 3);
}

} // namespace
