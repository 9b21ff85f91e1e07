// Zooms its object with two fingers, and pans it with one finger or the mouse while it is zoomed.
#pragma once
#include "engine/core/component.h"
#include "engine/input/input.h"
#include <array>

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class BigScreenInputController : public Component {
    COMPONENT(BigScreenInputController)
  public:
    enum class State {
        WaitingForFirstTouch = 0,
        WaitingForSecondTouch = 1, // one finger, or the mouse, pans
        WaitingForMovement = 3,
        Zooming = 4,
        WaitingForRelease = 5, // the first finger was lost
    };
    enum class InputType { None, Mouse, Touch };

    // Switches multi-touch on, and resets.
    void Init();
    // Switches multi-touch off, for the whole game.
    void Release();
    // Gestures count only while this is true.
    void SetInputReady(bool isReady);
    // The reset button shows while the picture is zoomed. The background button is off during a pinch.
    void SetBackScale(Ref<Object> resetButton, Ref<Button> background);
    // Forgets the fingers. The present scale becomes the base of the next pinch.
    void ResetControlState();

    State GetControlState() const { return _state; }

    void SetControlState(State state) { _state = state; }

    InputType GetInputType() const { return _inputType; }

    int GetInputCount() const { return _inputCount; }

    // Returns where the first or second touch is, or the pressed mouse. Without input it is zero.
    Vec2 GetInputPosition(int index) const { return _inputType == InputType::Mouse ? _inputMousePos : _inputTouchPos.at(index); }

  private:
    struct TrackedFinger {
        int id = -1;
        Vec2 downPosition;
        long downFrame = 0;
        Vec2 position;
        bool isSeen = false;
    };

    void OnStart() override { Init(); }

    void OnDestroy() override { Release(); }

    void OnFrame() override;
    void InputUpdate();
    void UpdateTouchState();
    void State_WaitingForFirstMouse();
    void State_WaitingForFirstTouch();
    void State_WaitingForSecondTouch();
    void State_WaitingForMovement();
    void State_ZoomingCamera();
    void UpdateGesture();
    void UpdatePosition();
    void Track(int index, const Finger& touch);
    void See(int index, const Finger& touch);
    void SeeById(const Finger& touch);
    float Spread() const;
    float Scale() const;

    State _state = State::WaitingForFirstTouch;
    InputType _inputType = InputType::None;
    int _inputCount = 0;
    std::array<Vec2, 2> _inputTouchPos;
    Vec2 _inputMousePos;
    std::array<TrackedFinger, 2> fingers;
    Vec2 _oldPos; // of the object, when the drag began
    float _oldScale = 1;
    bool _onInputReady = false;
    Ref<Object> _goBackScale;
    Ref<Button> _btnBG;
};

} // namespace game
