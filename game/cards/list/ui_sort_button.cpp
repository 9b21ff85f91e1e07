/*
 * Fills in one menu entry and reports its taps. InitUI has to run first, as it stores the index
 * and callback that OnClick uses. A tap checks this entry before the callback runs; nothing here
 * unchecks another.
 */
#include "game/cards/list/ui_sort_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(UISortButton, Component, FIELD(label, "MenuText"), FIELD(_goReddot, "IconNew"), FIELD(_goCheckIcon, "IconCheck"));

void UISortButton::InitUI(int index, std::string_view labelKey, ValueCallback<int> action) {
    _index = index;
    _onAction = action;
    label->SetText(GetString(labelKey));
    SetRedDot(false);
    SetCheckIcon(false);
    GetObject().Get<Button>()->Bind(this, &Self::OnClick);
}

const std::string& UISortButton::StringValue() const { return label->GetText(); }

void UISortButton::OnClick() {
    SetCheckIcon(true);
    _onAction(_index);
}

} // namespace game
