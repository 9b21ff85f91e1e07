// The wheel of the second season's map. It is turned sideways, has four missions in view, and slides a background layer along.
#pragma once
#include "game/story/map/wheel/circle_scroll_view_control.h"

namespace game {

class AnotherTwoCircleScrollViewControl : public CircleScrollViewControl {
    COMPONENT(AnotherTwoCircleScrollViewControl)
  public:
    void Init() override;
    void AddItem(Ref<Object> row) override;
    float GetMaxAngle() const override;
    float GetFocusAngle(int openedStage) const override;

    void SetMapMoveObj(Ref<Object> background) { m_obj_MapMoveObj = background; }

  private:
    void OnFrame() override;
    float DragDistance(Touch touch) const override;
    bool IsBottomMenuOpen() const override;
    float Pull() const override;
    void RotateMove() override;

    float RowsInArc() const { return (Visible_Max_Angle - Visible_Min_Angle) / ANGLE_PER_ROW; }

    Ref<Object> PreventTouch, m_obj_MapMoveObj;
};

} // namespace game
