// Follows the fingers on a selected sticker: one moves it, and two scale and turn it. The engine reports a mouse as a finger.
#pragma once
#include "engine/input/input.h"
#include <optional>

namespace game {
using namespace engine;

class StickerGesture {
  public:
    enum class State { WaitingForFirstTouch, OneFinger, WaitingForMovement, Scaling, Over };

    // Says what a frame of a pinch does to the sticker.
    struct Pinch {
        float scale = 1;
        // The turn in this frame, in degrees counter-clockwise.
        float turn = 0;
    };

    // Returns the signed difference of two angles, between -pi and pi.
    static float DifferenceBetweenAngles(float angle1, float angle2);

    // Forgets the fingers. The next pinch scales from this scale.
    void ResetControlState(float scale);
    // Takes the touches of one frame, and returns the pinch that they make, if any.
    std::optional<Pinch> Step(const std::vector<Finger>& touches, float scale);

    State GetState() const { return _state; }

    // A new pinch forgets the last turning direction if it begins at least this many radians from where that direction began.
    float AngleThreshold = 0;

  private:
    struct Contact {
        int id = -1;
        Vec2 downPosition, position;
    };

    void State_WaitingForFirstTouch(const std::vector<Finger>& touches);
    void State_WaitingForSecondTouch(const std::vector<Finger>& touches);
    void State_WaitingForMovement(const std::vector<Finger>& touches);
    std::optional<Pinch> State_ScaleChange(const std::vector<Finger>& touches);
    float Spread() const;
    float CurrentAngle() const;
    void CheckForStart();
    void UpdateAngle();

    State _state = State::WaitingForFirstTouch;
    Contact first, second;
    float _oldScale = 1;
    // The angle at which the current turning direction began. It is empty before the first pinch.
    std::optional<float> startAngle;
    float previousAngle = 0, previousAngleSign = 0, RotationRadiansDelta = 0;
};

} // namespace game
