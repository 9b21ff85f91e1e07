/*
 * Turns the touches of successive frames into scale and turn steps for a sticker. Step drives a
 * small state machine: it takes a first finger, then a second, waits until their distance has
 * changed enough, and from then on returns a Pinch for a frame in which both are found. The scale
 * comes from the whole spread since the fingers came down, whereas the turn is a difference
 * between frames. A frame without touches resets the machine.
 */
#include "game/collections/closet/editor/sticker_gesture.h"
#include <cmath>

namespace game {

// Two fingers must spread or close by more than this before they scale.
constexpr float c_zoomEpsilon = 5;
// A smaller turn, in radians, does not reverse the direction.
constexpr float minAngleDifferenceToChangeDirection = 0.15f;
constexpr float ScalePerUnit = 0.005f, MinScale = 0.6f, MaxScale = 3;

float StickerGesture::DifferenceBetweenAngles(float angle1, float angle2) {
    double difference = double(angle1) - angle2;
    // Sine and cosine drop whole turns, so the result takes the short way round: 3.0 and -3.0
    // differ by 6.0, which comes out as about -0.28.
    return float(std::atan2(std::sin(difference), std::cos(difference)));
}

void StickerGesture::ResetControlState(float scale) {
    _state = State::WaitingForFirstTouch;
    first = second = {};
    _oldScale = scale;
}

std::optional<StickerGesture::Pinch> StickerGesture::Step(const std::vector<Finger>& touches, float scale) {
    if (touches.empty()) ResetControlState(scale);
    // These tests are not exclusive, so one frame can pass through several states. Two fingers
    // that come down together reach WaitingForMovement at once, and the frame that starts Scaling
    // already returns a pinch.
    if (_state == State::WaitingForFirstTouch) State_WaitingForFirstTouch(touches);
    if (_state == State::OneFinger) State_WaitingForSecondTouch(touches);
    if (_state == State::WaitingForMovement) State_WaitingForMovement(touches);
    if (_state != State::Scaling) return {};
    std::optional<Pinch> pinch = State_ScaleChange(touches);
    if (pinch) UpdateAngle();
    return pinch;
}

void StickerGesture::State_WaitingForFirstTouch(const std::vector<Finger>& touches) {
    for (const Finger& touch : touches) {
        if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) continue;
        first = {touch.id, touch.position, touch.position};
        _state = State::OneFinger;
        return;
    }
}

void StickerGesture::State_WaitingForSecondTouch(const std::vector<Finger>& touches) {
    if (touches.size() < 2) return;
    for (const Finger& touch : touches) {
        if (touch.phase == Phase::Cancelled || touch.id == first.id) continue;
        second = {touch.id, touch.position, touch.position};
        _state = State::WaitingForMovement;
        return;
    }
}

// A further finger that comes down takes the second one's place.
void StickerGesture::State_WaitingForMovement(const std::vector<Finger>& touches) {
    bool gotFirst = false, gotSecond = false;
    for (const Finger& touch : touches) {
        if (touch.phase == Phase::Cancelled) continue;
        if (touch.id == first.id) {
            first.position = touch.position;
            gotFirst = true;
        } else if (touch.id == second.id || touch.phase == Phase::Began) {
            second.id = touch.id;
            second.position = touch.position;
            gotSecond = true;
        }
    }
    // Over has no handler: it lasts until a frame without touches, and fingers that are still down
    // do nothing.
    if (!gotFirst) _state = State::Over;
    if (!gotFirst || !gotSecond || std::fabs(Spread()) <= c_zoomEpsilon) return;
    _state = State::Scaling;
    CheckForStart();
}

// The turn is the one that was measured in the frame before.
std::optional<StickerGesture::Pinch> StickerGesture::State_ScaleChange(const std::vector<Finger>& touches) {
    auto follow = [&touches](Contact& contact) {
        bool isFound = false;
        for (const Finger& touch : touches) {
            if (touch.id != contact.id) continue;
            contact.position = touch.position;
            isFound = true;
        }
        return isFound;
    };
    if (!follow(first)) _state = State::Over;
    else if (!follow(second)) _state = State::WaitingForFirstTouch;
    if (_state != State::Scaling) return {};
    // With an old scale of 1, fingers that came down 200 apart and are now 260 apart give 1 + (60
    // - 5) * 0.005 = 1.275. Without the subtraction, an opening pinch would start with a jump.
    return Pinch{Clamp(_oldScale + (Spread() - c_zoomEpsilon) * ScalePerUnit, MinScale, MaxScale), RotationRadiansDelta / Degree};
}

// Returns how much further apart the fingers are than when they came down.
float StickerGesture::Spread() const {
    return (first.position - second.position).Length() - (first.downPosition - second.downPosition).Length();
}

float StickerGesture::CurrentAngle() const {
    Vec2 line = first.position - second.position;
    return std::atan2(line.y, line.x);
}

// Without a direction, the first measurement of a pinch only starts the turn.
void StickerGesture::CheckForStart() {
    RotationRadiansDelta = 0;
    float angle = CurrentAngle();
    if (!startAngle) {
        startAngle = angle;
        previousAngle = angle;
    } else if (std::fabs(DifferenceBetweenAngles(angle, *startAngle)) >= AngleThreshold) {
        // With a sign of 0, UpdateAngle takes its next change as a new direction and only stores
        // the angle. The difference between the last pinch's angle and this one's is then not
        // applied as a turn.
        previousAngleSign = 0;
    }
}

void StickerGesture::UpdateAngle() {
    RotationRadiansDelta = 0;
    float angle = CurrentAngle();
    float change = DifferenceBetweenAngles(angle, previousAngle);
    if (change == 0) return;
    float sign = change < 0 ? -1 : 1;
    bool isReversal = previousAngleSign != 0 && sign != previousAngleSign;
    // previousAngle stays as it is here, so that small steps back add up. From 0.50, an angle of
    // 0.40 is ignored, but 0.34 is 0.16 away and reverses the direction. That step gives no turn
    // yet; the next one does.
    if (isReversal && std::fabs(change) < minAngleDifferenceToChangeDirection) return;
    if (sign == previousAngleSign) RotationRadiansDelta = change;
    else startAngle = angle;
    previousAngleSign = sign;
    previousAngle = angle;
}

} // namespace game
