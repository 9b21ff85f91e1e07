// A wheel of rows, turned by a finger: the stages of a chapter. It runs on, springs back at its ends and comes to rest.
#pragma once
#include "game/ui/widgets/simple_container.h"
#include <optional>

namespace engine {
struct Touch;
}

namespace game {

struct WheelTurn {
    float angle; // as it stands now
    float delta; // by which it has turned back
    float maxAngle; // its lower end; the upper one is 0
};

class CircleScrollViewControl : public SimpleContainer {
    COMPONENT(CircleScrollViewControl)
  public:
    void Init() override;
    void AddItem(Ref<Object> row) override;
    void RotateToMaxPosition(int openedStage); // so that this stage can be seen; nobody is told

    // The angle stays between GetMaxAngle, which is 0 or negative, and GetMinAngle.
    static constexpr float GetMinAngle() { return 0; }

    virtual float GetMaxAngle() const;
    virtual float GetFocusAngle(int openedStage) const;

    template <class C, class F> void AddToFunc(C* owner, F f) { Rotate_Object_Function_List.Bind(owner, f); } // told of each turn

    void RemoveFunc(const Host* owner) { Rotate_Object_Function_List.Unbind(owner); }

  protected:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDrag(Touch touch);
    bool HasCoverObject() const;

    float VisibleRows() const { return (Visible_Max_Angle - Visible_Min_Angle) / ANGLE_PER_ROW + 1; }

    virtual float Pull() const; // back into its limits, or to its next place of rest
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
    std::vector<Ref<Object>> CoverObjects; // while one is shown, the wheel can't be turned
    bool pressed = false;
    float moved = 0, DeltaY = 0, currentAngle = 0; // the finger since the last frame, and the speed

  private:
    void OnMouseWheel(float notches);
    // Returns this frame's turn toward the angle that the mouse wheel has asked for.
    float TurnToMouseTarget();

    std::optional<float> mouseTarget;
};

} // namespace game
