/*
 * Cuts typed text to MAX_CHAR bytes, and records in HasText whether a text within the limit is
 * non-empty.
 */
#include "game/ui/popup/popup_input_field.h"
#include "engine/ui/input_field.h"

namespace game {

DESCRIBE(PopupInputFieldLayOut, Component, FIELD(inputText, "Field"), FIELD(MAX_CHAR));

void PopupInputFieldLayOut::OnWake() { inputText->typed.Bind(this, &Self::OnText); }

const std::string& PopupInputFieldLayOut::GetSelectedInputText() const { return inputText->GetText(); }

void PopupInputFieldLayOut::OnText(const std::string& text) {
    size_t end = size_t(MAX_CHAR);
    // A longer text also makes text[end] a valid read. With a limit of 30 and a three-byte
    // character at offsets 29 to 31, end steps back from 30 to 29 and the whole character goes.
    if (text.size() > end) {
        while (end && (text[end] & 0xC0) == 0x80) --end; // A cut inside a character would leave invalid UTF-8.
        return inputText->SetText(text.substr(0, end));
    }
    HasText = !text.empty();
}

} // namespace game
