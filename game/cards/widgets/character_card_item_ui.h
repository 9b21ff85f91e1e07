// The card of the card lists: with a gauge, a grey look, two ability badges and a counter for exchanging copies.
// Its layout is UI/CardManagement/New_CharacterCard.
#pragma once
#include "game/cards/widgets/base_character_card_ui.h"

namespace engine {
class Button;
class Slider;
} // namespace engine

namespace game {

class MemberCardAttributeValueControl;

class CharacterCardItemUI : public BaseCharacterCardUI {
    COMPONENT(CharacterCardItemUI)
  public:
    void Init() override;
    // Shows an owned card or a placeholder, with the picture of its representative stage.
    void SetData(Ref<CMemberCardItem> card, CardClickCallback onClick = {}) override;
    // Shows a card by its id. Level 0 hides the level.
    void SetData(long cardId, int level, bool isNew, CardClickCallback onClick = {});
    // Shows an entry of the collection book, grey if the player does not have it.
    void SetData(std::shared_ptr<const PictorialBook::CollectionData> entry, bool isNew, int currentNumber, int maxNumber,
                 CardClickCallback onClick);
    // Shows a card to be crafted, or its next stage if the player has evolved it.
    void SetMakingData(long cardId, CardClickCallback onClick);
    // Shows the picture, name and stars of a card id. An unknown id changes nothing.
    void SetCardInfo(long cardId);

    void ChangeColor(bool grey);
    void SetCardCover(bool on);
    // The cover and the level exclude each other.
    void SetCardCoverAndLevelObj(bool on);
    void SetStarEffect(bool on);

    void HideCardExpGauge();
    void SetCardExpGauge(long exp, long expMax);
    // Shows the pieces owned against those that crafting needs.
    void SetCardPiceGauge(int current, int needed);

    // Sets the counter. The first call wires the minus button, which reports each lower count to `onMinus`.
    void InitExchange(ValueCallback<int> onMinus, bool isSelected, int count);
    // Shows the counter. Unless `isInitial`, it also adds a copy if one is left.
    void OpenExchange(bool isInitial);
    void ExchangeRemove();

    void CloaseExchange() { ExChangeCount = 0; }

    // Returns how many copies can be given up. It may be negative.
    int MaxExchangeCount() const;

    void OnClickLongPress() { _onClick(_callbackData); }

  private:
    void ShowAbilityBadges();
    void ShowGauge(bool isAtLimit, long value, long maximum);
    void ShowExchangeCount();
    void WireExchange();
    Async<> LockListWhileHeld();
    void EndHold();

    std::vector<Ref<Image>> _grayImage;
    Ref<Object> _goSlider;
    Ref<Slider> _expSlider;
    Ref<Text> _expValue, _textMax;
    std::vector<Ref<MemberCardAttributeValueControl>> _statPanel;
    Ref<Object> exchangeDim;
    Ref<Button> minusButton;
    Ref<Object> _goMinus; // a layout that sets this wires its own minus button
    ValueCallback<int> _actMinus;
    Routine hold;
    bool IsInitExchage = false;
};

} // namespace game
