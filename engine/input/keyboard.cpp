/*
 * Queues key changes and applies them once a frame in Step, so a query's answer does not change
 * between steps. Key names are lowered both when stored and when asked. Step updates the held keys
 * first, because the axes are computed from them.
 */
#include "engine/input/keyboard.h"
#include "engine/data/words.h"
#include <utility>

namespace engine {

constexpr float AxisUnitsPerSecond = 3;

void Keyboard::Down(std::string_view key) { Instance().queuedChanges.push_back({ToLower(key), true}); }

void Keyboard::Up(std::string_view key) { Instance().queuedChanges.push_back({ToLower(key), false}); }

bool Keyboard::WentDown(std::string_view key) { return Instance().wentDown.contains(ToLower(key)); }

bool Keyboard::WentUp(std::string_view key) { return Instance().wentUp.contains(ToLower(key)); }

bool Keyboard::IsHeld(std::string_view key) { return Instance().held.contains(ToLower(key)); }

float Keyboard::RawAxis(std::string_view axis) {
    if (axis == "Horizontal") return float(IsHeld("right") - IsHeld("left"));
    return axis == "Vertical" ? float(IsHeld("up") - IsHeld("down")) : 0;
}

float Keyboard::SmoothAxis(std::string_view axis) {
    if (axis == "Horizontal") return Instance().horizontal;
    return axis == "Vertical" ? Instance().vertical : 0;
}

void Keyboard::Step() {
    wentDown.clear();
    wentUp.clear();
    for (const auto& [key, isDown] : std::exchange(queuedChanges, {})) {
        // Pressing a held key again, or releasing one that is not held, reports nothing.
        if (isDown && held.insert(key).second) wentDown.insert(key);
        if (!isDown && held.erase(key)) wentUp.insert(key);
    }
    // A frame of 0.1 seconds moves an axis by at most 0.3, and never past its target.
    float maxChange = AxisUnitsPerSecond * Time::RealFrame();
    horizontal += Clamp(RawAxis("Horizontal") - horizontal, -maxChange, maxChange);
    vertical += Clamp(RawAxis("Vertical") - vertical, -maxChange, maxChange);
}

} // namespace engine
