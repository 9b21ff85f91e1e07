// Pictures that the player downloads one by one: the full pictures of cards and photos.
#pragma once
#include "engine/render/sprite.h"

namespace game {
using namespace engine;

class CResourceData;

// Returns the picture, or null. The files of a damaged one are deleted, so that it counts as not downloaded from then on.
// Throws FileError.
Sprite ReadDownloadedPicture(const CResourceData& resource);

} // namespace game
