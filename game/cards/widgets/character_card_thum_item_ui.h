// The card of a mission's card selection: with a selection mark and a panel of its abilities.
// Its layout is UI/CardManagement/CharacterCardThum.
#pragma once
#include "engine/core/geometry.h"
#include "game/cards/widgets/base_character_card_ui.h"

namespace game {

class CharacterCardThumItemUI : public BaseCharacterCardUI {
    COMPONENT(CharacterCardThumItemUI)
  public:
    static constexpr float ImageWidth = 300;

    // Prepares the widget as waking does, for owners that fill it while it is still hidden.
    void Init() override;
    void SetData(Ref<CMemberCardItem> card, CardClickCallback onClick = {}) override;
    // Shows the outline effect, if the layout has one.
    void PlayEffect() override;

    // Fills the ability panel with the abilities whose flag is 1. A single one is joined by the first of the others.
    void SetCardStat(int active, int manage, int idea, int design);
    void ShowCardStat();
    void HideCardStat();
    // Makes a tap on the card show the ability panel.
    void SetCardStatusAtTouch();

    void SetSelectState(bool isSelected);

    void SetClickable(bool on) { clickable = on; }

    void SetAlphaValue(float alpha);
    // Scales a picture that is wider than ImageWidth down to it, and moves it to this height.
    void ChangeImageSize(float y);

  private:
    void OnWake() override { Init(); }

    void WireButton();
    void OnClick();
    void ShowAbility(Object& slot, int index);
    void SetStatActive(bool active);

    Vec3 _cardScale{1, 1, 1};
    Ref<Object> _goCardStat, _goSelectState, outlineEffect;
    bool clickable = true;
};

} // namespace game
