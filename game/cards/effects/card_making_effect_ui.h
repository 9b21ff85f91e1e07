// Presents a card that has just been crafted.
#pragma once
#include "engine/core/stage.h"
#include "game/cards/effects/card_effect_panel.h"

namespace game {

class CMemberCardItem;

class CardMakingEffectUI : public CardEffectPanel {
    COMPONENT(CardMakingEffectUI)
  public:
    // Returns null while the card screen is not loaded.
    static Ref<CardMakingEffectUI> Instance() { return Stage::Find<CardMakingEffectUI>(true); }

    void OpenUI(Ref<CMemberCardItem> card);
    // After a second copy, the player is shown once how to exchange it.
    void Close() override;

  private:
    Async<> Play();

    int _itemCount = 0;
};

} // namespace game
