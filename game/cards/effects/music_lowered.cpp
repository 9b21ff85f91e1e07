/*
 * Sets the background volume to 60% of the player's setting on construction and to the full
 * setting on destruction.
 */
#include "game/cards/effects/music_lowered.h"
#include "game/media/sound_manager.h"
#include "game/settings/option_parameter.h"

namespace game {

constexpr float LoweredShare = 0.6f;

static void SetMusicShare(float share) {
    CSoundManager::ControlVolume(SoundCategory::Background, share * float(COptionParameter::GetSoundVolume(SOUND_TYPE::BGM)));
}

MusicLowered::MusicLowered() : sounds(&CSoundManager::Instance()), options(&COptionParameter::Instance()) { SetMusicShare(LoweredShare); }

MusicLowered::~MusicLowered() {
    // The setting is read anew, so a change made meanwhile holds.
    if (sounds && options) SetMusicShare(1);
}

} // namespace game
