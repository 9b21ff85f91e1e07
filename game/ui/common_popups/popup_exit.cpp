/*
 * Binds the buttons of the exit question and holds back the films that run behind it. OnWake
 * switches them off and remembers them, and OnDestroy switches the same ones on again.
 */
#include "game/ui/common_popups/popup_exit.h"
#include "engine/media/media_player.h"
#include "engine/ui/button.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE Popup_Exit::Kind = POPUP_TYPE::EXIT_POPUP;
DESCRIBE(Popup_Exit, Popup, FIELD(exit, "Box/BtnArea/Btn1"), FIELD(stay, "Box/BtnArea/Btn2"), FIELD(close, "Box/Close"));

Ref<Popup_Exit> Popup_Exit::Shown() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    // Searches the error layer anew at each call, so there is no stored reference to keep up to
    // date.
    return canvas ? canvas->ErrorPopupLayer->InChildren<Popup_Exit>() : nullptr;
}

void Popup_Exit::ExitGame() { Stage::Quit(); }

void Popup_Exit::OnWake() {
    exit->Bind(this, [] { ExitGame(); });
    stay->Bind(this, [this] { Close(); });
    close->Bind(this, [this] { Close(); });
    for (Ref<MediaPlayer> film : Stage::FindAll<MediaPlayer>()) {
        // A film that was already off is not recorded, or closing the popup would turn it on.
        if (!film->IsEnabled()) continue;
        film->SetEnabled(false); // Pause would interfere with a screen that pauses or resumes its film meanwhile.
        heldFilms.push_back(film);
    }
}

void Popup_Exit::OnDestroy() {
    if (Stage::IsQuitting()) return;
    // A film may have been destroyed while the question was open.
    for (Ref<MediaPlayer> film : heldFilms)
        if (film) film->SetEnabled(true);
}

} // namespace game
