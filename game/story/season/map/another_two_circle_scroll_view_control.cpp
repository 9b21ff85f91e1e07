/*
 * Lays the missions out on a wheel that is turned by sideways drags, and moves a background layer
 * with it. AddItem sets the geometry and places each row, and RotateMove then applies the current
 * angle to the rows' container and the background. The wheel turns from 0 towards negative angles,
 * down to GetMaxAngle. While a fast drag lasts, PreventTouch is active.
 */
#include "game/story/season/map/another_two_circle_scroll_view_control.h"
#include "engine/input/pointer.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/map/another_two_map_canvas_manager.h"
#include "game/ui/widgets/simple_container.h"

namespace game {

DESCRIBE(AnotherTwoCircleScrollViewControl, CircleScrollViewControl, FIELD(PreventTouch));

void AnotherTwoCircleScrollViewControl::Init() {
    CircleScrollViewControl::Init();
    PreventTouch->SetActive(false);
}

// The rows follow each other clockwise.
void AnotherTwoCircleScrollViewControl::AddItem(Ref<Object> row) {
    Radius = 580;
    Visible_Min_Angle = -74;
    Visible_Max_Angle = 66;
    ANGLE_PER_ROW = 40;
    SimpleContainer::AddItem(row);
    // The row's index is read from the list after SimpleContainer has taken the row in, so the
    // first row gets index 0.
    PlaceOnRim(*row, -AngleOfRow(int(ObjectList.size()) - 1));
}

void AnotherTwoCircleScrollViewControl::RotateMove() {
    constexpr Vec2 SlidePerDegree{0.2f, 0.4f};
    if (ObjectList.empty()) return;
    ContentContainer->SetAngles({0, 0, -currentAngle});
    // The position follows from the angle alone and so cannot drift: at -40 degrees the background
    // stands at (-8, -16).
    GameObjectHelperUtils::SetGameObjectLocalPosition2D(m_obj_MapMoveObj, SlidePerDegree.x * currentAngle, SlidePerDegree.y * currentAngle);
    ShowRowsInView(1);
}

// Up to four rows give 0, so the wheel has nowhere to turn; from five rows on the end is negative.
// The arc and the angle per row are those set in AddItem.
float AnotherTwoCircleScrollViewControl::GetMaxAngle() const {
    constexpr float RowsPastEnd = 1.5f;
    float count = float(ObjectList.size());
    return RowsInArc() + 1 >= count ? 0 : -ANGLE_PER_ROW * (count - (RowsInArc() - RowsPastEnd));
}

float AnotherTwoCircleScrollViewControl::GetFocusAngle(int openedStage) const {
    return FocusAngle(openedStage, AnotherTwoMissionManager::Instance().CurrentMapStageIndex, RowsInArc());
}

float AnotherTwoCircleScrollViewControl::DragDistance(Touch touch) const { return touch.moved.x; }

bool AnotherTwoCircleScrollViewControl::IsBottomMenuOpen() const { return AnotherTwoMainStreamMapCanvasManager::CheckMapBottomUI(false); }

// The far end need not lie on the grid, and is a place of rest all the same.
float AnotherTwoCircleScrollViewControl::Pull() const { return currentAngle == GetMaxAngle() ? 0 : CircleScrollViewControl::Pull(); }

void AnotherTwoCircleScrollViewControl::OnFrame() {
    constexpr float FastDrag = 10;
    CircleScrollViewControl::OnFrame();
    // Once active, PreventTouch stays so until release, even if the drag slows down.
    if (!pressed) PreventTouch->SetActive(false);
    else if (std::abs(DeltaY) > FastDrag) PreventTouch->SetActive(true);
}

} // namespace game
