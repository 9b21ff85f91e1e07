// What brings people in pictures to life: overlays (see engine/ui/overlays.h), which the game lays over a picture.
//
// For a picture X of one person, X_face has "blink" with closed eyes and "talk" with a moving mouth.
// For a scene with the word `living`, X shows only the place. X_figures has the figures, from back to front, and X_figures/1_face the
// face of the first.
#pragma once
#include "tools/content/pictures.h"

namespace content {

// Returns whether the recipe shows one person whose face the game may move.
bool HasLivingFace(const Recipe& recipe);
// Returns whether the figures of the recipe are pictures of their own.
bool IsLivingScene(const Recipe& recipe);
// Returns the recipe without its figures.
Recipe PlaceOf(Recipe recipe);

// These make what belongs to the picture `output`, unless it is up to date. They throw ContentError.
void MakeFace(ContentBuilder& builder, const Pictures& pictures, const Recipe& recipe, const Path& output);
void MakeFigures(ContentBuilder& builder, const Pictures& pictures, const Recipe& recipe, const Path& output);

} // namespace content
