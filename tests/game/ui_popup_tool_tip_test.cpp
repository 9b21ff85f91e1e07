// Tooltips show while a finger rests on their icon.
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// The icon is 200 wide and centred at (-500, 900), so it covers -600 to -400 across and 800 to
// 1000 up. The finger at (-490, 890) therefore rests on it, close to the screen's edge.
struct ToolTips : GameScreen {
    Ref<Object> icon =
        Template::Read(R"(<Button name="Icon" color="#FFFFFF" size="200 200" pos="-500 900"><EventToolTip/></Button>)", "icon")->Copy();

    ToolTips() {
        icon->Get<EventToolTip>()->SetTextInfo("what it is", "its name");
        stage.Step();
    }

    static Ref<Popup> Tip() { return CPopupManager::FindShowPopup(POPUP_TYPE::TOOLTIP); }
};

TEST_F(ToolTips, ComeAfterHalfASecondAndGoWithTheFinger) {
    // The finger lifts after 0.4 s, and the check comes 0.7 s after the touch. The delay would
    // have passed by then, so lifting the finger must have cancelled it.
    Input::Down(0, {-490, 890});
    Play(0.4);
    Input::Up(0, {-490, 890});
    Play(0.3);
    EXPECT_FALSE(Tip());

    Input::Down(0, {-490, 890});
    Play(0.8);
    ASSERT_TRUE(Tip());
    EXPECT_EQ(Tip()->Find<Text>("Box/Texts/Info")->GetText(), "what it is");
    Object& box = *Tip()->GetObject().Find("Box");
    Vec2 low = box.ToWorld() * Vec2{box.GetRect().x, box.GetRect().y},
         high = box.ToWorld() * Vec2{box.GetRect().Right(), box.GetRect().Top()};
    Rect room = Screen::SafeSpace();
    EXPECT_TRUE(room.Contains(low));
    EXPECT_TRUE(room.Contains(high)) << "the whole tooltip is on the screen";
    EXPECT_LT(high.y, 890) << "it stands below the finger, since there is no room above";
    Input::Up(0, {-490, 890});
    Play(0.2);
    EXPECT_FALSE(Tip());
}

TEST_F(ToolTips, DoNotComeWhileTheFingerDrags) {
    Input::Down(0, {-490, 890});
    Play(0.1);
    // At 850 the finger is still on the icon, so it is the movement that keeps the tooltip away,
    // not leaving the icon.
    Input::Move(0, {-490, 850});
    Play(0.8);
    EXPECT_FALSE(Tip());
}

TEST_F(ToolTips, GoWithTheirIcon) {
    Input::Down(0, {-490, 890});
    Play(0.8);
    EXPECT_TRUE(Tip());
    // The finger is never lifted here, so the tooltip has to notice by itself that its icon is
    // gone.
    icon->Destroy();
    Play(0.2);
    EXPECT_FALSE(Tip());
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(ToolTips, AnIconWithoutAMeaningHasNone) {
    icon->Get<EventToolTip>()->ClearData();
    Input::Down(0, {-490, 890});
    Play(0.8);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(ToolTips, CanStandAtTheCornerOfAnItem) {
    Input::Down(0, {-490, 890});
    Play(0.8);
    icon->SetScale({1, 1, 1}); // It was pressed.
    Tip()->GetObject().Get<PopupToolTip>()->SetPositionToItem(icon, PopupToolTip::IsLeftPosition(icon));
    // This is the icon's upper right corner: its centre (-500, 900) plus half its size, 100 each
    // way. The scale was reset above because any other would move the corner.
    EXPECT_EQ(Tip()->GetObject().GetWorldPosition(), Vec2(-400, 1000));
}

} // namespace
