/*
 * Sets the music's volume as a share of the player's chosen level, and pauses it by counting
 * guards.
 */
#include "game/settings/music_volume.h"
#include "engine/core/stage.h"
#include "game/media/sound_manager.h"
#include "game/settings/option_parameter.h"

namespace game {

constexpr float LoweredShare = 0.6f;

// With a chosen level of 0.5, the lowered share gives 0.3.
static void SetMusicShare(float share) {
    CSoundManager::ControlVolume(SoundCategory::Background, share * float(COptionParameter::GetSoundVolume(SOUND_TYPE::BGM)));
}

void LowerMusic() { SetMusicShare(LoweredShare); }

void RestoreMusic() { SetMusicShare(1); }

MusicLowered::MusicLowered() : sounds(&CSoundManager::Instance()), options(&COptionParameter::Instance()) { LowerMusic(); }

MusicLowered::~MusicLowered() {
    // A Ref is null once its manager is gone, and then there is nothing to restore.
    if (sounds && options) RestoreMusic();
}

namespace {

struct MusicPauses : Singleton<MusicPauses> {
    int count = 0;
};

} // namespace

bool MusicPaused::IsInForce() { return MusicPauses::Instance().count > 0; }

MusicPaused::MusicPaused() {
    ++MusicPauses::Instance().count;
    CSoundManager::PauseBGMSound(true);
}

MusicPaused::~MusicPaused() {
    if (Stage::IsQuitting()) return;
    --MusicPauses::Instance().count;
    // With two guards alive, the first to end leaves a count of 1 and the music stays paused.
    if (!IsInForce()) CSoundManager::PauseBGMSound(false);
}

} // namespace game
