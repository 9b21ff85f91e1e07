// One row of the sound table.
#pragma once
#include "game/media/sound_type.h"
#include <memory>
#include <string>

namespace game {

struct CSoundAttr {
    std::string ID; // An effect's id is the name of its SoundEffectType.
    SoundLocationType LocationType = SoundLocationType::NONE;
    SoundSubType SubType = SoundSubType::EFFECT;
    long SoundID = 0; // The resource id of its file.
    int Volume = 0; // A percentage of its category's volume.
    bool Loop = false;
    int LoopDelay = 0;
};

using SoundRecord = std::shared_ptr<const CSoundAttr>; // Null for a sound without a row.

} // namespace game
