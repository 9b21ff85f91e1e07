/*
 * Draws two small parts of the detail view: a tab button that swaps its on and off objects and its
 * text colour, and an ability row. The row's base number and its added amount are written by
 * separate calls, so ShowValue also clears an earlier increase.
 */
#include "game/cards/detail/detail_parts.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"

namespace game {

DESCRIBE(stCategoryTab, Component, FIELD(button, "."), FIELD(goOn, "On"), FIELD(goOff, "Off"), FIELD(name, "Text"),
         FIELD(goNew, "NewIcon"));
DESCRIBE(stCardAbility, Component, FIELD(ability, "02/Text"), FIELD(AddAbility, "03/Text"), FIELD(goTweenAddValue, "03"),
         FIELD(buffObj, "Buff"), FIELD(buffText, "Buff/Text"));

void stCategoryTab::SetSelected(bool isSelected) {
    goOn->SetActive(isSelected);
    goOff->SetActive(!isSelected);
    name->SetColor(StyleColor(isSelected ? "paper" : "card-text"));
}

void stCardAbility::ShowValue(int value) {
    ability->SetNumber(value);
    AddAbility->SetText("");
}

// Writes only the added amount and leaves the base number standing: from 50 to 80 gives "+ 30",
// while equal or falling values clear the text.
void stCardAbility::ShowIncrease(int from, int to) {
    AddAbility->SetText(from < to ? Format("+ {0}", CountTexts::GetThousandCommaText(to - from)) : "");
}

} // namespace game
