#include "game/ui/common_popups/popup_exit.h"
#include "engine/ui/button.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(Popup_Exit, Popup, FIELD(exit, "Box/BtnArea/Btn1"), FIELD(stay, "Box/BtnArea/Btn2"), FIELD(close, "Box/Close"));

Ref<Popup_Exit> Popup_Exit::Shown() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    return canvas ? canvas->ErrorPopupLayer->InChildren<Popup_Exit>() : nullptr;
}

void Popup_Exit::ExitGame() { Stage::Quit(); }

void Popup_Exit::OnWake() {
    exit->Bind(this, [] { ExitGame(); });
    stay->Bind(this, [this] { Close(); });
    close->Bind(this, [this] { Close(); });
}

} // namespace game
