// A wheel of rows that a finger turns, such as the stages of a chapter. It coasts, springs back at its ends and settles on steps.
#pragma once
#include "game/ui/widgets/simple_container.h"
#include <optional>

namespace engine {
struct Touch;
}

namespace game {

struct WheelTurn {
    // All are in degrees. `delta` is the turn of this frame, by which the angle has decreased.
    float angle, delta;
    // The lower limit of the angle. The upper limit is 0.
    float maxAngle;
};

class CircleScrollViewControl : public SimpleContainer {
    COMPONENT(CircleScrollViewControl)
  public:
    void Init() override;
    void AddItem(Ref<Object> row) override;
    // Turns the wheel so that this stage can be seen, without calling the listeners.
    void RotateToMaxPosition(int openedStage);

    // The angle stays between GetMaxAngle, which is 0 or negative, and GetMinAngle.
    static constexpr float GetMinAngle() { return 0; }

    virtual float GetMaxAngle() const;
    virtual float GetFocusAngle(int openedStage) const;

    // Adds a listener, which takes a WheelTurn after each turn.
    template <class C, class F> void AddToFunc(C* owner, F f) { Rotate_Object_Function_List.Bind(owner, f); }

    void RemoveFunc(const Host* owner) { Rotate_Object_Function_List.Unbind(owner); }

  protected:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDrag(Touch touch);
    bool HasCoverObject() const;

    float VisibleRows() const { return (Visible_Max_Angle - Visible_Min_Angle) / ANGLE_PER_ROW + 1; }

    // Returns this frame's turn back to the limits, or to the next place of rest.
    virtual float Pull() const;
    virtual void RotateMove();
    // Returns how far the finger has moved along the wheel.
    virtual float DragDistance(Touch touch) const;
    virtual bool IsBottomMenuOpen() const;
    // Returns the angle that shows the stage after the one last played, or else the last open one.
    float FocusAngle(int openedStage, int lastPlayed, float rowsInView) const;
    // Puts the row on the rim at this angle, in degrees, and turns it with it.
    void PlaceOnRim(Object& row, float angle) const;
    // Hides the rows that are more than `margin` rows outside the visible arc.
    void ShowRowsInView(float margin);

    float AngleOfRow(int row) const { return Visible_Min_Angle + ANGLE_PER_ROW * float(row); }

    Event<WheelTurn> Rotate_Object_Function_List;

    float Visible_Min_Angle = -20, Visible_Max_Angle = 5, ANGLE_PER_ROW = 5, Radius = 1000;
    int MaxStageCount = 20;
    // While one of these is shown, the wheel cannot be turned.
    std::vector<Ref<Object>> CoverObjects;
    bool pressed = false;
    // The finger's movement since the last frame, and the speed of the wheel. Both are in pixels of a screen 1920 high.
    float moved = 0, DeltaY = 0;
    float currentAngle = 0;

  private:
    void OnMouseWheel(float notches);
    // Takes the speed from the finger, or slows the coasting wheel down. A cover ends both.
    void UpdateSpeed();
    // Returns the angle after this frame's turn.
    float NextAngle();
    float StopAtLimits(float next) const;
    // Returns this frame's turn toward the angle that the mouse wheel has asked for.
    float TurnToMouseTarget();

    std::optional<float> mouseTarget;
};

} // namespace game
