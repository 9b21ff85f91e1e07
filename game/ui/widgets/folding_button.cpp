/*
 * Keeps one of two objects shown and the other hidden; it starts with More, and callers switch
 * between them.
 */
#include "game/ui/widgets/folding_button.h"
#include "engine/ui/button.h"

namespace game {

DESCRIBE(FoldingButton, Component, FIELD(Btn, "."), FIELD(More, "More"), FIELD(Close, "Close"));

void FoldingButton::ShowMore() {
    More->SetActive(true);
    Close->SetActive(false);
}

void FoldingButton::ShowClose() {
    More->SetActive(false);
    Close->SetActive(true);
}

} // namespace game
