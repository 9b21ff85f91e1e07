// What kinds of sounds there are, and the places that have music of their own.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class SoundCategory { None = -1, Background = 0, Effect = 1, Voice = 2, Count = 3 };
const EnumName* NamesOf(SoundCategory);

enum class SoundSubType { NONE = -1, EFFECT = 0, BGM = 1 }; // The kind of a row of the sound table.
const EnumName* NamesOf(SoundSubType);

enum class SOUND_TYPE { BGM = 0, FX = 1, VOICE = 2, SOUND_MAX = 3 }; // The volume sliders of the options.
const EnumName* NamesOf(SOUND_TYPE);

enum class SoundLocationType {
    NONE = -1,
    MAIN_LOBBY = 1,
    MAIN_STREAM = 2,
    MEMBER_SCENARIO = 3,
    MAINSTREAM_MISSION = 4,
    MOBILE = 8,
    STYLING = 10,
    LANDING_01 = 11,
    LANDING_02 = 12,
    ANOTHER_STORY_TOVIK = 13,
    ANOTHER_STORY_BEXO = 14,
    ANOTHER_STORY_PELUN = 15,
    ANOTHER_STORY_DRAVO = 16,
    ANOTHER_STORY_ELVO = 17,
    ANOTHER_STORY_FENRO = 18,
    ANOTHER_STORY_GAVRO = 19,
    OST_017 = 21,
    OST_018 = 22,
    OST_020 = 23,
    OST_021 = 24,
    OST_022 = 25,
    ARCHIVE = 26,
    CSoundManager = 27,
};
const EnumName* NamesOf(SoundLocationType);

} // namespace game
