// Short ways to what many screens need, each kind in a file of its own.
#pragma once
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/file_helpers.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/time_texts.h"
#include "game/media/sound_lookups.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/helpers/conversions.h"

namespace game {

class Popup_Exit;

struct Utility : ObjectHelpers, CountTexts, TimeTexts, ResourceLookups, SoundLookups, CardImages, FileHelpers, Conversions {
    // Returns to the logo scene, and starts again from there.
    static void RestartGame();
    // Returns null if the popup is open already.
    static Ref<Popup_Exit> ShowExitPopup();
    static void Vibrate();
    // Sets 60 frames a second, or 30, and keeps the screen on.
    static void QualityControl(bool isHigh = true);

    // Returns the platform word in the names of content folders and lists.
    static constexpr const char* GetPlatform() { return "android"; }
};

} // namespace game
