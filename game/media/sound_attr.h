// One row of the sound table.
#pragma once
#include "game/media/sound_type.h"
#include <memory>
#include <string>

namespace game {

struct CSoundAttr {
    std::string ID; // of an effect: its name
    SoundLocationType LocationType = SoundLocationType::NONE;
    SoundSubType SubType = SoundSubType::EFFECT;
    long SoundID = 0; // of its file among the resources
    int Volume = 0; // in percent of its category's
    bool Loop = false;
    int LoopDelay = 0;
};

using SoundRecord = std::shared_ptr<const CSoundAttr>; // none: the sound stands in no table

} // namespace game
