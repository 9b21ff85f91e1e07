/*
 * Runs a small state machine once per frame while input is ready: InputUpdate tells touch from
 * mouse, the state methods follow two tracked fingers, UpdateGesture pans and UpdatePosition keeps
 * the object within its bounds. One finger or the mouse leads to WaitingForSecondTouch, where a
 * drag pans; a second finger leads through WaitingForMovement to Zooming. Pan and zoom are
 * computed from the values stored at the start of the gesture, not added up frame by frame. A
 * frame without fingers resets the state.
 */
#include "game/cards/fullscreen/big_screen_input_controller.h"
#include "engine/core/time.h"
#include "engine/input/cursor.h"
#include "engine/ui/button.h"
#include "game/app/system/sys_defines.h"
#include <cmath>

namespace game {

DESCRIBE(BigScreenInputController, Component);

// The change of the fingers' distance that begins a pinch.
constexpr float c_zoomEpsilon = 20;
constexpr float ZoomPerUnit = 0.005f;
constexpr float MaxZoom = 4;
constexpr float PanThreshold = 2;

void BigScreenInputController::Init() {
    Input::SetMultiTouch(true);
    ResetControlState();
}

void BigScreenInputController::Release() {
    if (!Stage::IsQuitting()) Input::SetMultiTouch(false);
    _onInputReady = false;
}

void BigScreenInputController::SetInputReady(bool isReady) {
    _onInputReady = isReady;
    ResetControlState();
}

void BigScreenInputController::SetBackScale(Ref<Object> resetButton, Ref<Button> background) {
    _goBackScale = resetButton;
    _btnBG = background;
    _goBackScale->SetActive(false);
}

void BigScreenInputController::ResetControlState() {
    _state = State::WaitingForFirstTouch;
    _inputType = InputType::None;
    _inputCount = 0;
    _inputMousePos = {};
    _inputTouchPos = {};
    // Ids, down positions and down frames return to their defaults, while the last position and
    // isSeen are carried over.
    for (TrackedFinger& finger : fingers) finger = {.position = finger.position, .isSeen = finger.isSeen};
    _oldPos = {};
    _oldScale = Scale();
    // A pinch may have switched the button off, and this is where it comes back on.
    if (_btnBG) _btnBG->SetInteractable(true);
}

float BigScreenInputController::Scale() const { return GetObject().GetPlacement().scale.x; }

void BigScreenInputController::OnFrame() {
    if (!_onInputReady) return;
    InputUpdate();
    if (_inputType == InputType::Touch) UpdateTouchState();
    if (_inputType == InputType::Mouse && _state == State::WaitingForFirstTouch) State_WaitingForFirstMouse();
    if (_state == State::WaitingForSecondTouch) UpdateGesture();
    UpdatePosition();
}

void BigScreenInputController::InputUpdate() {
    const std::vector<Finger>& touches = Input::Fingers();
    // This is also the way out of WaitingForRelease, which none of the state methods handles.
    if (touches.empty()) return ResetControlState();
    _inputCount = int(touches.size());
    // The engine reports the pressed left button as a single finger under the mouse pointer.
    if (_inputCount == 1 && Cursor::Position() == touches[0].position) {
        _inputType = InputType::Mouse;
        _inputMousePos = touches[0].position;
        return;
    }
    _inputType = InputType::Touch;
    _inputTouchPos[0] = touches[0].position;
    if (_inputCount == 2) _inputTouchPos[1] = touches[1].position;
}

// One frame may pass through several states.
void BigScreenInputController::UpdateTouchState() {
    // The order of the tests follows the states, so two fingers that land in the same frame get
    // from the first state to WaitingForMovement at once.
    if (_state == State::WaitingForFirstTouch) State_WaitingForFirstTouch();
    if (_state == State::WaitingForSecondTouch) State_WaitingForSecondTouch();
    if (_state == State::WaitingForMovement) State_WaitingForMovement();
    if (_state == State::Zooming) State_ZoomingCamera();
}

// The fingers.

void BigScreenInputController::Track(int index, const Finger& touch) {
    fingers[index].id = touch.id;
    fingers[index].downPosition = touch.position;
    fingers[index].downFrame = Time::FrameNumber();
}

void BigScreenInputController::See(int index, const Finger& touch) {
    fingers[index].position = touch.position;
    fingers[index].isSeen = true;
}

void BigScreenInputController::SeeById(const Finger& touch) {
    for (int index : {0, 1})
        if (touch.id == fingers[index].id) See(index, touch);
}

// Returns how much further apart the fingers are than when they came down.
float BigScreenInputController::Spread() const {
    return (fingers[1].position - fingers[0].position).Length() - (fingers[1].downPosition - fingers[0].downPosition).Length();
}

// The states.

void BigScreenInputController::State_WaitingForFirstMouse() {
    fingers[0].downPosition = _inputMousePos;
    _oldPos = GetObject().GetPlacement().position;
    // The mouse shares this state with a single finger, so UpdateGesture pans for both.
    // UpdateTouchState does not run for the mouse.
    _state = State::WaitingForSecondTouch;
}

void BigScreenInputController::State_WaitingForFirstTouch() {
    for (const Finger& touch : Input::Fingers()) {
        if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) continue;
        Track(0, touch);
        _oldPos = GetObject().GetPlacement().position;
        _state = State::WaitingForSecondTouch;
        return;
    }
}

void BigScreenInputController::State_WaitingForSecondTouch() {
    if (_inputCount < 2) return;
    for (const Finger& touch : Input::Fingers()) {
        if (touch.phase == Phase::Cancelled || touch.id == fingers[0].id) continue;
        Track(1, touch);
        _state = State::WaitingForMovement;
        return;
    }
}

void BigScreenInputController::State_WaitingForMovement() {
    for (const Finger& touch : Input::Fingers()) {
        if (touch.phase == Phase::Cancelled) continue;
        if (touch.phase != Phase::Began) {
            // Fingers that are already down count only if their id is tracked; others are ignored.
            SeeById(touch);
        } else if (touch.id == fingers[0].id && fingers[0].downFrame == Time::FrameNumber()) {
            See(0, touch);
        } else if (touch.id != fingers[0].id && touch.id != fingers[1].id) {
            fingers[1].id = touch.id;
            See(1, touch);
        }
    }
    // Without its first finger a pinch has no base, so it waits for a reset.
    if (!fingers[0].isSeen) {
        _state = State::WaitingForRelease;
    } else if (fingers[1].isSeen && std::abs(Spread()) > c_zoomEpsilon) {
        // The distance may grow or shrink: with a threshold of 20, a spread of 25 or of -25 begins
        // the pinch.
        _state = State::Zooming;
        if (_btnBG) _btnBG->SetInteractable(false);
    }
}

void BigScreenInputController::State_ZoomingCamera() {
    for (const Finger& touch : Input::Fingers()) SeeById(touch);
    if (!fingers[0].isSeen) {
        _state = State::WaitingForRelease;
    } else if (!fingers[1].isSeen) {
        // The finger that remains is tracked afresh in the next frame, with the object's position
        // at that time as the base of its drag.
        _state = State::WaitingForFirstTouch;
    } else {
        // From a base scale of 1, a spread of 220 gives 1 + (220 - 20) * 0.005 = 2. The result
        // stays between 1 and 4.
        float scale = Clamp(_oldScale + (Spread() - c_zoomEpsilon) * ZoomPerUnit, 1, MaxZoom);
        GetObject().SetScale({scale, scale, 1});
        if (_goBackScale) _goBackScale->SetActive(scale > 1);
    }
    // The marks are cleared so that the next frame counts only the fingers it reports itself.
    for (TrackedFinger& finger : fingers) finger.isSeen = false;
}

// The position.

void BigScreenInputController::UpdateGesture() {
    Vec2 offset = GetInputPosition(0) - fingers[0].downPosition;
    if (Scale() > 1 && offset.Length() > PanThreshold) GetObject().SetPosition(_oldPos + offset);
}

// The zoomed picture always covers the reference screen.
void BigScreenInputController::UpdatePosition() {
    // At scale 2 the margin is half the reference size on either side. At scale 1 it is zero,
    // which puts the picture back in the centre.
    Vec2 margin = Vec2{CSysDefines::ResolutionX, CSysDefines::ResolutionY} * ((Scale() - 1) / 2);
    Vec3 position = GetObject().GetPlacement().position;
    GetObject().SetPosition({Clamp(position.x, -margin.x, margin.x), Clamp(position.y, -margin.y, margin.y), 0});
}

} // namespace game
