// The screen against the size that something was made for.
#pragma once
#include "engine/core/stage.h"
#include "engine/ui/screen.h"

namespace game::QoTools {
using namespace engine;

struct QoScreenUtil : Singleton<QoScreenUtil> {
    static Vec2 Ratio() { return Instance()._screenRatio; }

    static void ApplyScreen(int iBaseWidth, int iBaseHeight) {
        Vec2 pixels{Screen::Space().width * Screen::PixelsPerUnit(), Screen::Space().height * Screen::PixelsPerUnit()};
        Instance()._screenRatio = {pixels.x / float(iBaseWidth), pixels.y / float(iBaseHeight)};
    }

    Vec2 _screenRatio{1, 1};
};

struct QoOrthoViewPort { // what the screen shows, in world units

    static float Width() { return Screen::Space().width * WorldUnits; }

    static float Height() { return Screen::Space().height * WorldUnits; }
};

} // namespace game::QoTools
