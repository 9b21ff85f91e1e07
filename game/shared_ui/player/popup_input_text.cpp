/*
 * Adds an input field to the standard popup. Init obtains the field, and the other methods go
 * straight to it, so Init has to run before them.
 */
#include "game/shared_ui/player/popup_input_text.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/player/state/player.h"
#include "game/ui/popup/popup_input_field.h"

namespace game {

DESCRIBE(PopupInputText, BasePopup);

void PopupInputText::Init() {
    input = InitPopupInpuyFleld();
    // The first button follows HasText, so it is disabled again when the player clears the field.
    input->HasText.Bind(this, [this](bool hasText) { m_ButtonLayOut->Btn1Enable(hasText); });
}

void PopupInputText::SetContentType(InputKind type) { input->GetField()->kind = type; }

void PopupInputText::SetMaxCharacter(int bytes) { input->SetMaxCharacter(bytes); }

void PopupInputText::SetPlaceholder() {
    const std::string& introduction = CPlayer::Instance().IntroduceMent;
    // Without an introduction the field keeps the placeholder it already has.
    if (!introduction.empty()) input->GetField()->placeholder->SetPlayerText(introduction);
}

const std::string& PopupInputText::GetSelectedInputText() const { return input->GetSelectedInputText(); }

} // namespace game
