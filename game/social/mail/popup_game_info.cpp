/*
 * Shows a panel with a key's text and keeps the given action for its button, which runs it without
 * hiding the panel itself.
 */
#include "game/social/mail/popup_game_info.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(PopupGameInfo, Component, FIELD(text, "Text"), FIELD(button, "Button"));

void PopupGameInfo::Show(std::string_view key, std::function<void()> closeAction) {
    SetActive(true);
    text->SetText(GetString(key));
    onClose = std::move(closeAction);
    button->Bind(this, [this] { onClose(); });
}

} // namespace game
