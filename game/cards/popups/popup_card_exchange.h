// Adds up what the picked copies yield, and exchanges them all in one request.
#pragma once
#include "game/cards/card_exchange_data.h"
#include "game/cards/packets.h"
#include "game/ui/popup/popup.h"
#include <span>

namespace engine {
class Button;
}

namespace game {

// A row whose children are item slots.
class ExchangeItemSlot : public Component {
    COMPONENT(ExchangeItemSlot)
  public:
    // Shows as many of the items as it has slots.
    void SetData(std::span<const Ref<CNormalItem>> items);
    // Shows the hearts. Without any, it hides the whole group that the row stands in.
    void SetDNAData(Ref<CNormalItem> hearts);
};

class PopupCardExchange : public Popup {
    POPUP(PopupCardExchange)
  public:
    void Init(const ExchangeSelection& list);

    // Only the two buttons close this popup.
    void OnBackKeyPress() override {}

  private:
    // By item id.
    using ItemTotals = std::map<long, CNormalItem>;

    void SetRewardItem(const ExchangeSelection& list);
    void AddYield(long itemId, int count);
    void SetRewardItemUI();
    Async<> Exchange();

    std::vector<Ref<ExchangeItemSlot>> _evSlot;
    Ref<ExchangeItemSlot> _lvSlot, _dnaSlot;
    Ref<Button> okButton, cancelButton;
    std::vector<CS_MANAGEMENT_BREAKLIST> _ServerList;
    ItemTotals _evItemList, _lvItemlist;
    CNormalItem _dna;
};

} // namespace game
