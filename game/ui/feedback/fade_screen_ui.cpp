/*
 * Combines the stored colour with the given alpha and writes both to the image in one step.
 */
#include "game/ui/feedback/fade_screen_ui.h"
#include "engine/ui/image.h"

namespace game {

DESCRIBE(FadeScreenUI, Component, FIELD(_fadeImage, "FadeImage"));

void FadeScreenUI::SetFadeAlpha(float alpha) { _fadeImage->SetColor(_color.WithAlpha(alpha)); }

} // namespace game
