// The sounds of taps, popups and animations, by name: CSoundManager::PlayEffect(SE_BTN_Touch).
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class SoundEffectType {
    NONE = -1,
#define SOUND_EFFECT(name) name,
#include "game/media/sound_effects.def"
#undef SOUND_EFFECT
};
const EnumName* NamesOf(SoundEffectType);

#define SOUND_EFFECT(name) using SoundEffectType::name;
#include "game/media/sound_effects.def"
#undef SOUND_EFFECT

} // namespace game
