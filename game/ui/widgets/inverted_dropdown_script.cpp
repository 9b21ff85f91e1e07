/*
 * Pressing the button shows the list or hides it again, while owners can set the button's caption
 * and close the list themselves.
 */
#include "game/ui/widgets/inverted_dropdown_script.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/widgets/simple_scroll_script.h"

namespace game {

DESCRIBE(InvertedDropdownScript, Component, FIELD(ScrollScript), FIELD(ListButton));

void InvertedDropdownScript::OnStart() {
    // Uses the list's own active flag, so hidden parents do not affect the toggle.
    ListButton->Bind(this, [this] { ScrollScript->SetActive(!ScrollScript->GetObject().IsActiveSelf()); });
}

void InvertedDropdownScript::SetListButton(std::string_view text) { ListButton->GetObject().InChildren<Text>(true)->SetText(text); }

void InvertedDropdownScript::HideList() { ScrollScript->SetActive(false); }

} // namespace game
