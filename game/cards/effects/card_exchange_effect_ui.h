// Presents the items that an exchange has yielded.
#pragma once
#include "engine/core/stage.h"
#include "game/cards/effects/card_effect_panel.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class CMemberCardItem;
struct RewardDB;

// One item of the effect's rows.
class uiItemSlot : public Component {
    COMPONENT(uiItemSlot)
  public:
    Ref<Image> image;
    Ref<Text> count;
    Ref<Object> goTween;
};

class CardExchangeEffectUI : public CardEffectPanel {
    COMPONENT(CardExchangeEffectUI)
  public:
    // Returns null while the card screen is not loaded.
    static Ref<CardExchangeEffectUI> Instance() { return Stage::Find<CardExchangeEffectUI>(true); }

    void Initilize() override;
    // Without a card, as after exchanging many, the animation is skipped. It also ends the list's exchange mode.
    void OpenUI(Ref<CMemberCardItem> card, const RewardDB& reward);

  private:
    void SetCardData(Ref<CMemberCardItem> card);
    void SetChangeItem(const RewardDB& reward);
    void SetItemsActive(bool active);
    Async<> ActionFxEvolution(bool playsAnimation);

    Ref<Object> _goDecText;
    std::vector<Ref<Object>> _ItemSlotLayout; // the rows
    int usedRows = 0;
};

} // namespace game
