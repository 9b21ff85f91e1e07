/*
 * Switches the device's rotation settings when a view opens and puts earlier settings back when it
 * closes. The constructor copies the settings in force at that moment, and the copy is the
 * fallback for later restores. Each opening or closing call first asks GetRotaton whether the
 * location may rotate. The forms with a handler number also share a map of saved settings: the
 * opening call writes an entry and the closing call takes it out.
 */
#include "game/sdk/services/views/ui_view_rotation.h"
#include "engine/text/format.h"
#include "game/sdk/session/log.h"

namespace CorvaneS {

using namespace engine;

// A view always leaves rotation automatic; the four flags decide where it may turn.
static void RotateWithin(ScreenRotation allowed) {
    allowed.now = ScreenRotation::Auto;
    Device::Instance().rotation = allowed;
}

static void RotateFreely() {
    RotateWithin({.toLandscapeLeft = true, .toLandscapeRight = true, .toPortrait = true, .toPortraitUpsideDown = true});
}

static const char* OrientationName(const ScreenRotation& rotation) {
    switch (rotation.now) {
        case ScreenRotation::Portrait: return "Portrait";
        case ScreenRotation::PortraitUpsideDown: return "PortraitUpsideDown";
        case ScreenRotation::LandscapeLeft: return "LandscapeLeft";
        case ScreenRotation::LandscapeRight: return "LandscapeRight";
        case ScreenRotation::Auto: return "AutoRotation";
    }
    return "";
}

UIViewRotation::UIViewRotation() : gameOrientation(Device::Instance().rotation) {
    const OrientationData& game = gameOrientation;
    Log::Debug(
        Format("defaultOrientation : {0}, autorotateToLandscapeLeft : {1}, autorotateToLandscapeRight : {2}, "
               "autorotateToPortrait : {3}, autorotateToPortraitUpsideDown : {4}",
               OrientationName(game), game.toLandscapeLeft, game.toLandscapeRight, game.toPortrait, game.toPortraitUpsideDown));
}

// A location without an entry counts as false. The contains test comes first because at would
// throw for a missing key.
bool UIViewRotation::GetRotaton(int location) const { return rotationDic.contains(location) && rotationDic.at(location); }

void UIViewRotation::SetAutoRotation(int location) const {
    if (!GetRotaton(location)) return;
    Log::Debug(Format("SetAutoRotation : {0}", location));
    RotateFreely();
}

void UIViewRotation::SetAutoRotation(int location, int handlerNum) {
    if (!GetRotaton(location)) return;
    Log::Debug(Format("SetAutoRotation : {0}, {1}", location, handlerNum));
    // The save has to come before RotateFreely, which overwrites the device's settings and would
    // leave nothing of the earlier ones to keep.
    rotationDataDic[handlerNum] = Device::Instance().rotation;
    RotateFreely();
}

void UIViewRotation::SetGameRotation(int location) const {
    if (!GetRotaton(location)) return;
    Log::Debug(Format("SetGameRotation : {0}", location));
    RotateWithin(gameOrientation);
}

void UIViewRotation::SetGameRotation(int location, int handlerNum) {
    if (!GetRotaton(location)) return;
    Log::Debug(Format("SetGameRotation : {0}, {1}", location, handlerNum));
    // Extracting removes the entry, so saved settings are used once and the map does not grow with
    // each view. If nothing was saved under the number, the node is empty and the game's own
    // settings are used instead.
    auto saved = rotationDataDic.extract(handlerNum);
    RotateWithin(saved ? saved.mapped() : gameOrientation);
}

} // namespace CorvaneS
