// The screen against the size that something was made for. The program does not use it.
#pragma once
#include "engine/ui/screen.h"
#include "game/common/singleton.h"

namespace game::QoTools {
using namespace engine;

struct QoScreenUtil : Singleton<QoScreenUtil, Forgets::Nothing> {
    static Vec2 Ratio() { return Instance()._screenRatio; }

    // A base size is set in pixels, and read back as the ratio of the screen to it.
    static float BaseWidth() { return Ratio().x; }

    static float BaseHeight() { return Ratio().y; }

    static void SetBaseWidth(float width) { Instance()._screenRatio.x = Screen::Space().width * Screen::PixelsPerUnit() / width; }

    static void SetBaseHeight(float height) { Instance()._screenRatio.y = Screen::Space().height * Screen::PixelsPerUnit() / height; }

    static void ApplyScreen(int iBaseWidth, int iBaseHeight) {
        SetBaseWidth(float(iBaseWidth));
        SetBaseHeight(float(iBaseHeight));
    }

    Vec2 _screenRatio{1, 1};
};

// The size of what the screen shows, in world units.
struct QoOrthoViewPort {
    static float Width() { return Screen::Space().width * WorldUnits; }

    static float Height() { return Screen::Space().height * WorldUnits; }
};

} // namespace game::QoTools
