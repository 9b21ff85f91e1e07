// The evolution tab: the server names the materials and the price, and the card becomes its next stage.
#pragma once
#include "game/cards/packets.h"
#include "game/cards/tabs/card_tab_view.h"
#include "game/player/items/member_card_item.h"

namespace engine {
class Button;
}

namespace game {

class EvolutionSlot;

class CardEvolutionUI : public CardTabView {
    COMPONENT(CardEvolutionUI)
  public:
    // Stops a running evolution effect.
    void InitUI() { _runningFxCorutine.Stop(); }

    // The tab stays hidden until the server has named the card's requirements.
    void OpenUI(Ref<CMemberCardItem> card) override;
    void SetItemCount() override;
    void ClearData() override;
    void Release() override;
    Async<> OnBtnEvolution();

    // Returns whether the player has enough of a material.
    static bool CheckItemCount(const CheckItemsMCARD& material);

  private:
    void Initilize() override;
    void OnStoneBought();
    void OpenUI(SC_MANAGEMENT_CARD requirements);
    Async<> Send_CheckEvo();
    void ShowOnly(Ref<Object> part);
    void SetItem();
    void ShowHint(std::string_view key);
    bool CheckEvLevel();
    bool CheckEvItem();
    void ShowAffordability();
    Async<> Evolve();
    Async<> ActionFxEvolution(long newCardId, Abilities oldAbilities, Abilities newAbilities);

    Ref<Object> EvolutionItem; // the template of a slot
    float SlotOne_Slider_Width = 570, SlotTwoe_Slider_Width = 320;
    Ref<Object> _goNeedItem, _goBtnOn, _goMaxLevel, _goCanNotEvo;
    Ref<Button> _goBtnEvo;
    Ref<Text> _costValueOn, _costValueOff, _textNoCard;
    std::vector<Ref<EvolutionSlot>> _listEvSlot;
    std::optional<SC_MANAGEMENT_CARD> _checkData;
    Routine _runningFxCorutine;
};

} // namespace game
