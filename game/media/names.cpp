/*
 * Lists the names of the sound enums, so that their values can be turned into text and back.
 */
#include "game/media/sound_effect_type.h"
#include "game/media/sound_type.h"

namespace game {

NAMES(SoundCategory, None, Background, Effect, Voice, Count);
NAMES(SoundSubType, NONE, EFFECT, BGM);
NAMES(SOUND_TYPE, BGM, FX, VOICE, SOUND_MAX);
NAMES(SoundLocationType, NONE, MAIN_LOBBY, MAIN_STREAM, MEMBER_SCENARIO, MAINSTREAM_MISSION, MOBILE, STYLING, LANDING_01, LANDING_02,
      ANOTHER_STORY_TOVIK, ANOTHER_STORY_BEXO, ANOTHER_STORY_PELUN, ANOTHER_STORY_DRAVO, ANOTHER_STORY_ELVO, ANOTHER_STORY_FENRO,
      ANOTHER_STORY_GAVRO, OST_017, OST_018, OST_020, OST_021, OST_022, ARCHIVE, CSoundManager);

// Written out because the effects come from the .def file that also makes the enum, which keeps
// names and values together. NONE is added by hand with its -1, and the empty entry ends the list.
const EnumName* NamesOf(SoundEffectType) {
    static constexpr EnumName names[] = {{"NONE", -1},
#define SOUND_EFFECT(name) {#name, long(name)},
#include "game/media/sound_effects.def"
#undef SOUND_EFFECT
                                         {}};
    return names;
}

} // namespace game
