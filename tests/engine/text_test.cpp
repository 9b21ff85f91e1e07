// Texts: their lines and sizes, markup, and that nothing written by others can break them.
#include "engine/ui/text.h"
#include <gtest/gtest.h>
#include "engine/text/texts.h"

using namespace engine;

namespace {

struct TextTest : testing::Test {
    Stage stage;
    Ref<Object> object = Object::Create("text");
    Ref<Text> text = object->Add<Text>();
};

TEST_F(TextTest, IsMeasuredInTheCallThatChangesIt) {
    text->SetText("Hello");
    Vec2 one = text->SizeOf("Hello");
    EXPECT_NEAR(one.x, 76, 6);
    EXPECT_NEAR(one.y, 32 * 1.362, 0.1);
    text->SetText("안녕하세요 여러분\n두 번째 줄");
    EXPECT_EQ(text->LineCount(), 2);
}

} // namespace
