/*
 * Turns a card, with any card widgets inside it, into one tappable tile with an ability panel and
 * a selection mark. Init hides both extras and wires the tile's own button, whose taps OnClick
 * passes to the owner's callback. SetCardStatusAtTouch adds a step: the tap opens the panel, and
 * the panel's button then leads to OnClick. The selection mark and the new icon are set as
 * opposites, so showing or hiding the panel sets both again.
 */
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/player/items/member_card_item.h"

namespace game {

DESCRIBE(CharacterCardThumItemUI, BaseCharacterCardUI, FIELD(_cardScale), FIELD(_goCardStat, "Ability", Optional),
         FIELD(_goSelectState, "Card/Select", Optional), FIELD(outlineEffect, "Fx_CardThumOutline01", Optional), FIELD(clickable));

void CharacterCardThumItemUI::Init() {
    // Owners may call this before waking does. Without the guard the later call would hide a panel
    // or mark shown in between.
    if (IsInit) return;
    if (_trsBase) _trsBase->SetScale(_cardScale);
    BaseCharacterCardUI::Init();
    SetActiveIfPresent(_goCardStat, false);
    SetActiveIfPresent(_goSelectState, false);
    // Comes before WireButton, so that the button states set there are the last ones.
    for (Ref<CharacterCardItemUI> inner : GetObject().AllInChildren<CharacterCardItemUI>(true)) inner->Init();
    WireButton();
}

// The whole widget is one button. Those of the cards inside it let their taps through.
void CharacterCardThumItemUI::WireButton() {
    Ref<Button> own = GetObject().Get<Button>();
    if (!own) return;
    for (Ref<Button> button : GetObject().AllInChildren<Button>(true)) button->SetEnabled(button == own);
    own->SetInteractable(true);
    own->Bind(this, &Self::OnClick);
    if (!_image) return;
    own->target = _image;
    _image->SetTouchable(true);
}

void CharacterCardThumItemUI::OnClick() {
    // Checked at the tap, so SetClickable takes effect without binding the button again.
    if (clickable) _onClick(_callbackData);
}

void CharacterCardThumItemUI::SetData(Ref<CMemberCardItem> card, CardClickCallback onClick) {
    BaseCharacterCardUI::SetData(card, onClick);
    if (auto stage = RepresentativeOf(*card)) SetCardFrame(*stage, false);
}

void CharacterCardThumItemUI::PlayEffect() { SetActiveIfPresent(outlineEffect, true); }

void CharacterCardThumItemUI::SetCardStat(int active, int manage, int idea, int design) {
    if (!_goCardStat) return;
    Abilities flags = {active, manage, idea, design};
    std::vector<int> order;
    for (int index = 0; index < AbilityCount; ++index)
        if (flags[index] == 1) order.push_back(index);
    // A single ability still fills two slots. Flags 0, 0, 1, 0 give {2}, which becomes {2, 0}, and
    // flags 1, 0, 0, 0 give {0, 1}. Without any flag the list stays empty and no slot changes.
    if (order.size() == 1) order.push_back(order.front() == 0 ? 1 : 0);
    for (size_t position = 0; position < order.size(); ++position) {
        Ref<Object> slot = _goCardStat->Find(Format("{0:D2}", position + 1));
        if (!slot) return;
        ShowAbility(*slot, order[position]);
    }
}

void CharacterCardThumItemUI::ShowAbility(Object& slot, int index) {
    bool isRaised = _tData->IsAbilityRaised(index);
    Ref<Object> plain = slot.Find("None");
    Ref<Object> raised = slot.Find("BuffOn");
    plain->SetActive(!isRaised);
    raised->SetActive(isRaised);
    (isRaised ? raised : plain)->InChildren<Text>(true)->SetNumber(_tData->GetAbilityBuffValue(index));
}

void CharacterCardThumItemUI::ShowCardStat() {
    SetStatActive(true);
    Ref<Button> button = _goCardStat ? _goCardStat->InChildren<Button>(true) : nullptr;
    if (!button) return;
    // WireButton turns off the buttons inside the widget, this one included.
    button->SetEnabled(true);
    button->Bind(this, &Self::OnClick);
}

void CharacterCardThumItemUI::HideCardStat() { SetStatActive(false); }

void CharacterCardThumItemUI::SetStatActive(bool active) {
    SetActiveIfPresent(_goCardStat, active);
    // Passes the current selection back in, so that the new icon is set to match it.
    SetSelectState(_goSelectState && _goSelectState->IsActiveSelf());
}

void CharacterCardThumItemUI::SetCardStatusAtTouch() {
    Ref<Button> button = GetObject().InChildren<Button>(true);
    if (!button) return;
    button->SetInteractable(true);
    button->Bind(this, &Self::ShowCardStat);
}

void CharacterCardThumItemUI::SetSelectState(bool isSelected) {
    SetActiveIfPresent(_goSelectState, isSelected);
    SetNewIcon(!isSelected);
}

void CharacterCardThumItemUI::SetAlphaValue(float alpha) { GetObject().GetOrAdd<Group>()->SetAlpha(alpha); }

void CharacterCardThumItemUI::ChangeImageSize(float y) {
    if (!_image) return;
    Object& picture = _image->GetObject();
    float width = picture.GetSize().x;
    // A picture 600 wide gets the scale 0.5. One of 300 or less keeps both its scale and its
    // position, so `y` is then unused.
    if (width <= ImageWidth) return;
    picture.SetScale({ImageWidth / width, ImageWidth / width, 1});
    picture.SetPosition({0, y, 0});
}

} // namespace game
