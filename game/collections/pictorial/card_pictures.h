// Where the book gets the full pictures of cards.
#pragma once
#include "engine/core/async.h"
#include "engine/render/sprite.h"

namespace game {
using namespace engine;

// Returns the picture, downloading it first if the device lacks it or its file is damaged. After a failure the sprite is null.
Async<Sprite> FetchCardPicture(long resourceId);

} // namespace game
