/*
 * Builds one answer row from a template and switches its look. Create only copies the row and
 * stores its index, so the caller has to fill BrancheInfo before SetUI, which takes the text and
 * the hit count from it. IsSelected replaces that first look once an answer is decided.
 */
#include "game/phone/items/mobile_selected_item.h"
#include "engine/core/describe.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/text.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_string_manager.h"
#include "game/shared_ui/helpers/utility.h"

namespace game {

constexpr float MaxTextWidth = 800;

DESCRIBE(MobileSelectedItem, Component, FIELD(SelectText, "Text"), FIELD(NoneObj, "None"), FIELD(OFFObj, "Off"),
         FIELD(SelectedObj, "Selected"), FIELD(PastSelectedObj, "Past", Optional));

Ref<MobileSelectedItem> MobileSelectedItem::Create(Ref<Object> pattern, Ref<Object> parent, int index) {
    Ref<Object> row = pattern->Copy(parent, Format("Button{0}", index));
    row->SetActive(true);
    Ref<MobileSelectedItem> item = row->GetOrAdd<MobileSelectedItem>();
    item->itemIndex = index;
    return item;
}

void MobileSelectedItem::SetUI() {
    std::string text = WithoutChoiceColors(CMobileStringManager::GetString(BrancheInfo.Short));
    SelectText->SetColor(StyleColor("phone-text"));
    SelectText->SetText(Utility::SetEllipsisText(text, SelectText, MaxTextWidth, 0, true));
    NoneObj->SetActive(true);
    OFFObj->SetActive(false);
    if (PastSelectedObj) PastSelectedObj->SetActive(BrancheInfo.Hit > 0);
}

void MobileSelectedItem::IsSelected(bool isSelected) {
    // NoneObj belongs to the undecided look, so it goes off for both outcomes. Only SetUI brings
    // it back.
    NoneObj->SetActive(false);
    OFFObj->SetActive(!isSelected);
    SelectedObj->SetActive(isSelected);
    SelectText->SetColor(StyleColor(isSelected ? "paper" : "phone-text"));
}

} // namespace game
