// The book's card page: the grid of the selected member's cards, and in its place the detail view of one card.
#pragma once
#include "engine/core/object.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace game {

class PictorialBookCharacterCardListUI;
class PictorialBookCollectInfoUI;
class PictorialBookDetailCardUI;
class PictorialBookSelectMemberUI;
struct CardClick;

class PictorialBookCharacterCardUI : public Component {
    COMPONENT(PictorialBookCharacterCardUI)
  public:
    // These name the views of the page.
    enum class OPEN_TYPE { MEMBER_SELECT, CARD_LIST, DETAIL_CARD, CARD_NAVI };

    void Initialize(Ref<PictorialBookSelectMemberUI> selection);
    // Shows the grid of the member of whom the most is collected.
    void Open();

    void Close() { SetActive(false); }

    void Release();
    // Marks the shown cards as seen, and returns to the book's main menu.
    void ActionBackEvent();

  private:
    void Open_CardList(std::shared_ptr<MemberCollectData> member);
    void Open_DetaillCard(CardClick click);
    void Close_DetailCard();

    Ref<PictorialBookSelectMemberUI> memberSelection;
    Ref<PictorialBookCollectInfoUI> _csCollectInfo;
    Ref<PictorialBookCharacterCardListUI> _csCardList;
    Ref<PictorialBookDetailCardUI> _csDetailCard;
};

} // namespace game
