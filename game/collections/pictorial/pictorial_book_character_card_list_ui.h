// The grid of one member's cards in the book. Those that the player lacks are grey.
#pragma once
#include "game/cards/widgets/base_character_card_ui.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class ListView;
} // namespace engine

namespace game {

class PictorialBookCharacterCardListUI : public Component {
    COMPONENT(PictorialBookCharacterCardListUI)
  public:
    void Initialize(CardClickCallback onCardTapped);

    void Open() { SetActive(true); }

    void Close() { SetActive(false); }

    // The cards that were shown until now count as seen.
    void SetData(std::shared_ptr<MemberCollectData> member);
    // Marks the shown member's cards as seen.
    void UpdateReadCard();
    // Fills the grid again, from its first row.
    void SetListItemTotalCount();
    void Release();

  private:
    void OnFrame() override;
    Component* RowAt(int row);

    Ref<Object> _DecoTop;
    Ref<ListView> _loopListView;
    std::shared_ptr<MemberCollectData> _collectData;
    CardClickCallback onTapped;
};

} // namespace game
