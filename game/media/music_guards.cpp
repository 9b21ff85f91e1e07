/*
 * Raises a counter of the sound manager for a guard's lifetime, and lowers it again unless the
 * manager has gone first.
 */
#include "game/media/music_guards.h"
#include "game/media/sound_manager.h"

namespace game {

MusicLowered::MusicLowered() : sounds(&CSoundManager::Instance()) { sounds->CountMusicLowered(1); }

MusicLowered::~MusicLowered() {
    if (sounds) sounds->CountMusicLowered(-1);
}

MusicPaused::MusicPaused() : sounds(&CSoundManager::Instance()) { sounds->CountMusicPaused(1); }

MusicPaused::~MusicPaused() {
    if (sounds) sounds->CountMusicPaused(-1);
}

} // namespace game
